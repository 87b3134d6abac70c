import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";

export const SUPPORT_CODE_LENGTH = 6;

/** The code that a user reads out to the support. */
export const supportCodeSchema = z.object({
  code: z
    .string()
    .trim()
    .regex(/^\d{6}$/, "admin:exports.codeIncomplete" satisfies TextKey),
});
