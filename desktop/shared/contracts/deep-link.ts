/*
 * Describes a push that carries a listed route with its token, and the two requests by which a
 * page reports itself ready or no longer ready.
 */
import { z } from "zod";
import { nothingSchema } from "./pieces";

/**
 * A route missing from this list fails the push schema.
 */
const deepLinkRoutes = ["/auth/reset-password"] as const;

export const deepLinkReceivedPushSchema = z.object({
  route: z.enum(deepLinkRoutes),
  token: z.string().min(1).max(512),
});
export type DeepLink = z.infer<typeof deepLinkReceivedPushSchema>;

export const deepLinkReadyRequestSchema = nothingSchema;
export const deepLinkReadyResponseSchema = nothingSchema;

export const deepLinkUnreadyRequestSchema = nothingSchema;
export const deepLinkUnreadyResponseSchema = nothingSchema;
