/*
 * Checks the field rules and the cross-field password rule of the account form schemas by the text
 * keys they report. The table runs single field schemas, and the last test runs the whole
 * invitation sign-up, both through messagesOf.
 */
import { expect, it } from "vitest";
import type { z } from "zod";
import {
  displayNameSchema,
  inviteSignUpSchema,
  newPasswordSchema,
  profileCompletionSchema,
  verificationCodeSchema,
} from "./account-forms";

/** The first message of each field that fails. */
function messagesOf(schema: z.ZodType, value: unknown) {
  const issues = schema.safeParse(value).error?.issues ?? [];
  // Object.fromEntries keeps the last entry of a key, so reversing lets the first issue of each
  // path win. A field's own schema fails at the empty path, which gives the key "".
  return Object.fromEntries(issues.toReversed().map(({ path, message }) => [path.join("."), message]));
}

// Passwords keep their spaces, so "  123456" counts as 8 characters, while names and codes are
// trimmed before they are measured.
it.each([
  [newPasswordSchema, "1234567", "auth:validation.passwordMin"],
  [newPasswordSchema, "  123456", undefined],
  [newPasswordSchema, "x".repeat(257), "auth:validation.passwordMax"],
  [displayNameSchema.shape.displayName, "  ", "auth:validation.nameRequired"],
  [displayNameSchema.shape.displayName, ` ${"x".repeat(100)} `, undefined],
  [displayNameSchema.shape.displayName, "x".repeat(101), "auth:validation.nameTooLong"],
  [verificationCodeSchema.shape.code, " 123456 ", undefined],
  [verificationCodeSchema.shape.code, "12345a", "auth:validation.verificationCodeInvalid"],
  [profileCompletionSchema.shape.timezone, "Asia/Dubai", undefined],
  [profileCompletionSchema.shape.timezone, "Atlantis/Centre", "auth:validation.timezoneUnknown"],
])("checks a field: %#", (schema, value, message) => {
  expect(messagesOf(schema, value)[""]).toBe(message);
});

const signUp = {
  inviteCode: " abcd-efgh ",
  email: " maya@example.com ",
  password: "quiet-harbour",
  confirmPassword: "quiet-harbour",
  acceptedTerms: true,
};

it("compares the passwords of a sign-up once its fields are in order", () => {
  const differing = { ...signUp, confirmPassword: "quiet-harbor" };
  expect(inviteSignUpSchema.parse(signUp).email).toBe("maya@example.com");
  expect(messagesOf(inviteSignUpSchema, differing)).toEqual({
    confirmPassword: "auth:validation.passwordsMismatch",
  });
  // The passwords still differ here, but that isn't reported while other fields fail. "ABCD1234"
  // has eight characters, but the pattern takes only letters.
  expect(
    messagesOf(inviteSignUpSchema, { ...differing, inviteCode: "ABCD1234", acceptedTerms: false }),
  ).toEqual({
    inviteCode: "auth:validation.inviteInvalid",
    acceptedTerms: "auth:validation.termsRequired",
  });
});
