/*
 * Describes the request that copies text, which may be empty, and its answer without a value.
 */
import { z } from "zod";
import { nothingSchema } from "./pieces";

export const clipboardCopyTextRequestSchema = z.object({ text: z.string() });
export const clipboardCopyTextResponseSchema = nothingSchema;
