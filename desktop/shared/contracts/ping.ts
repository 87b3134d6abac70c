/*
 * Describes a ping with a number and its answer. The bare import of `pieces` runs its zod
 * configuration before these schemas are built.
 */
import { z } from "zod";
import "./pieces";

export const pingRequestSchema = z.object({ ts: z.number() });
export const pingResponseSchema = z.object({
  pong: z.literal(true),
  ts: z.number(),
});
