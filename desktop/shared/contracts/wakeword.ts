/*
 * Describes a focus request without a returned value and a microphone permission request answered
 * with yes or no.
 */
import { z } from "zod";
import { emptyRecordSchema, nothingSchema } from "./pieces";

export const wakewordFocusRequestSchema = emptyRecordSchema;
export const wakewordFocusResponseSchema = nothingSchema;

export const wakewordRequestMicPermissionRequestSchema = emptyRecordSchema;
export const wakewordRequestMicPermissionResponseSchema = z.object({
  granted: z.boolean(),
});
