/*
 * Describes the minimize, maximize and close messages, each of which takes a record without fields
 * and carries no value back.
 */
import { emptyRecordSchema, nothingSchema } from "./pieces";

export const windowMinimizeRequestSchema = emptyRecordSchema;
export const windowMinimizeResponseSchema = nothingSchema;

export const windowMaximizeRequestSchema = emptyRecordSchema;
export const windowMaximizeResponseSchema = nothingSchema;

export const windowCloseRequestSchema = emptyRecordSchema;
export const windowCloseResponseSchema = nothingSchema;
