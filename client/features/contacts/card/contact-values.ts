/*
 * Translates between a stored contact and what the form holds, in both directions. contactToValues
 * fills gaps with defaults so that each field has a value, contactFormSchema trims and checks what
 * was entered, and contactSaveBody turns the result into a request body. To tell what changed, the
 * last one runs the stored contact through contactToValues again, so a new default affects both
 * filling and saving.
 */
import { z } from "zod";
import { KeepInTouchRhythm } from "~/client/api/value-sets";
import type { TextKey } from "~/client/i18n/catalogue";
import type { ContactDraft } from "../contact-card-store";
import type { Contact, ContactBody } from "../contacts-api";
import { isValidBirthday, parseBirthday, serializeBirthday } from "./birthday";

/**
 * The inputs use this limit and the three below as maxLength. The schema checks the first three
 * again after trimming; a fact isn't part of the schema.
 */
export const contactNameMaxLength = 80;
export const contactNoteMaxLength = 200;
export const contactIdentityMaxLength = 120;
export const contactFactMaxLength = 300;

/**
 * These are the codes on offer, not the ones allowed: the schema takes any non-empty language, so
 * a stored "pt" survives a save.
 */
export const contactLanguages: readonly string[] = ["en", "ar", "ru", "hi", "ur", "fr"];
/** ORVIK writes to them as they write. */
export const contactLanguageAuto = "auto";

type Validation = Extract<TextKey, `memory:contacts.validation.${string}`>;
/**
 * The cast goes past the compiler's check that the name exists in the catalogue, so a new name
 * must be matched by hand.
 */
const validationKey = (name: string) => `memory:contacts.validation.${name}` as Validation;

/** A kind or a label that isn't edited here goes back as it came. */
const identitySchema = z.object({
  kind: z.string(),
  value: z
    .string()
    .trim()
    .min(1, validationKey("identityRequired"))
    .max(contactIdentityMaxLength, validationKey("identityTooLong")),
  label: z.string().trim(),
});

/**
 * Parsing returns trimmed text, and lengths count after the trim, so a name of spaces is refused
 * as missing. The current year is read anew at each check.
 */
export const contactFormSchema = z.object({
  name: z
    .string()
    .trim()
    .min(1, validationKey("nameRequired"))
    .max(contactNameMaxLength, validationKey("nameTooLong")),
  note: z.string().trim().max(contactNoteMaxLength, validationKey("noteTooLong")),
  identities: z.array(identitySchema),
  keep_in_touch: KeepInTouchRhythm,
  birthday: z
    .object({ day: z.string(), month: z.string(), year: z.string() })
    .refine((birthday) => isValidBirthday(birthday, new Date().getFullYear()), {
      error: "memory:contacts.birthday.invalid" satisfies TextKey,
    }),
  language: z.string().min(1),
});

/** What the card's fields hold. */
export type ContactValues = z.infer<typeof contactFormSchema>;

export const contactToValues = (
  contact: Contact | undefined,
  draft?: ContactDraft | null,
): ContactValues => ({
  name: contact?.name ?? draft?.name ?? "",
  note: contact?.note ?? "",
  identities: (contact?.identities ?? draft?.identities ?? []).map(({ label, ...way }) => ({
    ...way,
    label: label ?? "",
  })),
  keep_in_touch: contact?.keep_in_touch ?? "off",
  birthday: parseBirthday(contact?.birthday),
  language: contact?.language || contactLanguageAuto,
});

/** What is saved. Rhythm, birthday and language go along only when they change. */
export function contactSaveBody(contact: Contact | undefined, values: ContactValues): ContactBody {
  const { name, note, identities, keep_in_touch, birthday, language } = values;
  const before = contactToValues(contact);
  // Birthdays are compared in written form, after both have been through the parser. A stored
  // "12-01" thus equals "--12-01" and isn't sent, and one that can't be parsed stays as stored
  // while the field is left empty. An emptied birthday goes out as null, and so does a language
  // set back to "auto".
  return {
    name,
    note,
    identities,
    ...(keep_in_touch !== before.keep_in_touch && { keep_in_touch }),
    ...(serializeBirthday(birthday) !== serializeBirthday(before.birthday) && {
      birthday: serializeBirthday(birthday),
    }),
    ...(language !== before.language && { language: language === contactLanguageAuto ? null : language }),
  };
}
