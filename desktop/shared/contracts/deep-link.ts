import { z } from "zod";
import { nothingSchema } from "./pieces";

const DEEP_LINK_ROUTES = ["/auth/reset-password"] as const;

export const deepLinkReceivedPushSchema = z.object({
  route: z.enum(DEEP_LINK_ROUTES),
  token: z.string().min(1).max(512),
});
export type DeepLink = z.infer<typeof deepLinkReceivedPushSchema>;

export const deepLinkReadyRequestSchema = nothingSchema;
export const deepLinkReadyResponseSchema = nothingSchema;

export const deepLinkUnreadyRequestSchema = nothingSchema;
export const deepLinkUnreadyResponseSchema = nothingSchema;
