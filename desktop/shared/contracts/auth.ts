import { z } from "zod";
import { emptyRecordSchema, nonEmptyTextSchema, nothingSchema } from "./pieces";

export const AUTH_METHODS = ["password", "google"] as const;

/**
 * The stored credential. A method that this build does not know reads as
 * absent, so a record written by a newer build keeps its tokens.
 */
export const authSessionSchema = z.object({
  token: nonEmptyTextSchema,
  refreshToken: nonEmptyTextSchema,
  method: z.enum(AUTH_METHODS).optional().catch(undefined),
});
export type AuthSession = z.infer<typeof authSessionSchema>;

export const authGetSessionRequestSchema = emptyRecordSchema;
export const authGetSessionResponseSchema = authSessionSchema.nullable();

export const authSetSessionRequestSchema = authSessionSchema;
export const authSetSessionResponseSchema = nothingSchema;

export const authClearSessionRequestSchema = emptyRecordSchema;
export const authClearSessionResponseSchema = nothingSchema;

export const authEncryptionStatusRequestSchema = emptyRecordSchema;
export const authEncryptionStatusResponseSchema = z.object({
  available: z.boolean(),
});
