import { z } from "zod";
import { verificationCodeValueSchema } from "~/client/api/session/start-address";
import type { AuthMethod } from "~/client/base/session";
import type { TextKey } from "~/client/i18n/catalogue";

/** How users prove who they are: with their password, or with a code that is mailed to them. */
export type StepUpMethod = "password" | "code";

/** The method to begin with. Whoever signs in with Google may not remember a password. */
export function stepUpMethodFor(
  hasPassword: boolean | undefined,
  authMethod: AuthMethod | null,
): StepUpMethod {
  return hasPassword === false || authMethod === "google" ? "code" : "password";
}

export const mailedCodeLength = 6;

export const mailedCodeSchema = z.object({
  code: z
    .string()
    .trim()
    .refine(
      (code) => verificationCodeValueSchema.safeParse(code).success,
      "settings:data.code.incomplete" satisfies TextKey,
    ),
});
