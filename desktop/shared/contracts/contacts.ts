/*
 * Describes the export of contacts as one vCard text with a count of zero or more.
 */
import { z } from "zod";
import { emptyRecordSchema } from "./pieces";

/**
 * Counts UTF-16 code units, not bytes: at most 67,108,864.
 */
const MAX_VCARD_TEXT_LENGTH = 64 * 1024 * 1024;

export const contactsExportVcardsRequestSchema = emptyRecordSchema;
export const contactsExportVcardsResponseSchema = z.object({
  vcard: z.string().max(MAX_VCARD_TEXT_LENGTH),
  count: z.int().nonnegative(),
});
