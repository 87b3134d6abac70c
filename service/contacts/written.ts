/*
 * Checks what a client sends about a contact before it is stored. Texts are trimmed before they
 * are measured, so a name of spaces fails, and unknown keys are refused.
 */
import { z } from "zod";
import { contactKinds, rhythms } from "./store";

/**
 * A label that is blank after trimming counts as none.
 */
export const writtenIdentity = z.strictObject({
  kind: z.enum(contactKinds),
  value: z.string().trim().min(1).max(120),
  label: z
    .string()
    .trim()
    .max(200)
    .optional()
    .transform((label) => label || undefined),
});

/** What is written of somebody, by hand or from an address book. */
export const writtenContact = z.strictObject({
  name: z.string().trim().min(1).max(80),
  note: z.string().trim().max(200),
  identities: z.array(writtenIdentity),
  keep_in_touch: z.enum(rhythms).optional(),
  birthday: z
    .string()
    .regex(/^(\d{4}|-)-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])$/)
    .nullish(),
  language: z
    .string()
    .regex(/^[a-z]{2,3}(-\w+)*$/)
    .nullish(),
});
