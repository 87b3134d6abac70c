/*
 * Checks the way of a contact through the form: contactToValues fills the fields,
 * contactFormSchema checks and trims them, and contactSaveBody picks what is sent. Birthdays are
 * tested apart from that, once for reading and writing back and once for validity. The save cases
 * share one stored contact, and nothing is rendered.
 */
import { expect, test } from "vitest";
import { type Birthday, isValidBirthday, parseBirthday, serializeBirthday } from "./birthday";
import { contactFormSchema, contactSaveBody, contactToValues } from "./contact-values";

/**
 * It has a null label, a leap day without a year, and a language, "pt", that contactLanguages
 * doesn't offer.
 */
const contact = {
  id: "1",
  name: "Joana Almeida",
  note: "tile maker",
  identities: [
    { kind: "email", value: "joana@almeida-tiles.example", label: "studio" },
    { kind: "website", value: "almeida-tiles.example", label: null },
  ],
  keep_in_touch: null,
  birthday: "--02-29",
  language: "pt",
  last_in_touch: null,
  facts: [],
  vip: false,
  by: null,
};

/**
 * The change is spread over the values before parsing, so each case passes through the schema as a
 * real save does.
 */
const saved = (change: object = {}) =>
  contactSaveBody(contact, contactFormSchema.parse({ ...contactToValues(contact), ...change }));

test("an unchanged card sends nothing that would change the record, not even a kind that is unknown here", () => {
  expect(saved()).toEqual({
    name: contact.name,
    note: contact.note,
    identities: [contact.identities[0], { ...contact.identities[1], label: "" }],
  });
});

test("what was emptied is cleared, and a new card leaves out what nobody chose", () => {
  const birthday = { day: "", month: "", year: "" };
  expect(saved({ birthday, language: "auto", keep_in_touch: "monthly" })).toMatchObject({
    birthday: null,
    language: null,
    keep_in_touch: "monthly",
  });
  // Without a contact the comparison is with the defaults, so "off", an empty birthday and "auto"
  // are left out, and " Marc " arrives trimmed.
  const values = contactFormSchema.parse({ ...contactToValues(undefined), name: " Marc " });
  expect(contactSaveBody(undefined, values)).toEqual({ name: "Marc", note: "", identities: [] });
});

test.each<[string, Birthday]>([
  [" 1985-03-07 ", { day: "7", month: "3", year: "1985" }],
  ["--12-01", { day: "1", month: "12", year: "" }],
  ["12-01", { day: "1", month: "12", year: "" }],
  ["1985-3-7", { day: "", month: "", year: "" }],
])("the birthday %s is read and written back", (stored, birthday) => {
  expect(parseBirthday(stored)).toEqual(birthday);
  // Compares parsed values and not strings, since " 1985-03-07 " with its spaces need not come
  // back letter for letter.
  expect(parseBirthday(serializeBirthday(birthday))).toEqual(birthday);
});

test.each<[string, string, string, boolean]>([
  ["", "", "", true],
  ["29", "2", "", true],
  ["29", "2", "2024", true],
  ["29", "2", "2023", false],
  ["31", "4", "", false],
  ["", "", "1985", false],
  ["7", "3", "985", false],
  ["7", "3", "1899", false],
  ["7", "3", "2026", true],
  ["7", "3", "2027", false],
])("a birthday of day %j, month %j, year %j", (day, month, year, isValid) => {
  // The current year is passed in, so the result doesn't depend on the date of the run: 2026
  // itself passes and 2027 doesn't.
  expect(isValidBirthday({ day, month, year }, 2026)).toBe(isValid);
});
