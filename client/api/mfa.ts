import { z } from "zod";
import { defineMutation, defineQuery } from "./endpoint";
import { defineStepUp, stepUpRequest, stepUpWithRefresh } from "./step-up";

const mfaStatusSchema = z.object({
  enabled: z.boolean(),
  recovery_codes_left: z.number().nullish(),
  session_mfa: z.boolean().nullish(),
  reauth_required: z.boolean().nullish(),
});

export type MfaStatus = z.infer<typeof mfaStatusSchema>;

export const {
  fetch: getMfaStatus,
  queryOptions: mfaStatusOptions,
  useQuery: useMfaStatus,
} = defineQuery({
  path: "/v1/auth/mfa",
  answer: mfaStatusSchema,
});

/** Begins the set-up of an authenticator; it counts once a code of it is confirmed. */
export const { fetch: startTotpEnrolment } = defineMutation({
  name: "mfaTotpStart",
  path: "/v1/auth/mfa/totp",
  answer: z.object({ otpauth_uri: z.string(), secret: z.string() }),
});

interface CodeProof {
  code: string;
}

const recoveryCodesSchema = z.looseObject({ recovery_codes: z.array(z.string()) });
type RecoveryCodes = z.infer<typeof recoveryCodesSchema>;

const totpConfirm = defineStepUp<CodeProof, RecoveryCodes>({
  name: "mfaTotpConfirm",
  path: "/v1/auth/mfa/totp/confirm",
  answer: recoveryCodesSchema,
});
const disable = defineStepUp<CodeProof>({
  name: "mfaDisable",
  path: "/v1/auth/mfa/disable",
  answer: z.unknown(),
  refreshes: ["/v1/auth/mfa"],
});
const recoveryCodes = defineStepUp<CodeProof, RecoveryCodes>({
  name: "mfaRecoveryCodes",
  path: "/v1/auth/mfa/recovery-codes",
  answer: recoveryCodesSchema,
  refreshes: ["/v1/auth/mfa"],
});

/** Turns two-factor sign-in on, which replaces the session, and gives the recovery codes. */
export async function confirmTotpEnrolment(code: string): Promise<string[]> {
  const { recovery_codes } = await stepUpWithRefresh(totpConfirm, { code });
  return recovery_codes;
}

export async function turnOffTwoFactor(code: string): Promise<void> {
  await stepUpWithRefresh(disable, { code });
}

/** Gives new recovery codes in place of the old ones. The session stays. */
export async function renewRecoveryCodes(code: string): Promise<string[]> {
  const { recovery_codes } = await stepUpRequest(recoveryCodes, { code });
  return recovery_codes;
}
