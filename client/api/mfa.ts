import { z } from "zod";
import type { RefreshTokenBody } from "./auth";
import { defineMutation, defineQuery } from "./endpoint";
import { publicCookieRequest, requiredAuthRequest } from "./session/presets";

export const mfaStatusSchema = z.object({
  enabled: z.boolean(),
  recovery_codes_left: z.number().nullish(),
  session_mfa: z.boolean().nullish(),
  reauth_required: z.boolean().nullish(),
});

export const {
  fetch: getMfaStatus,
  queryKey: mfaStatusQueryKey,
  queryOptions: mfaStatusQueryOptions,
  useQuery: useMfaStatus,
} = defineQuery({ path: "/v1/auth/mfa", answer: mfaStatusSchema });

export const { fetch: authMfaTotpStart } = defineMutation({
  name: "mfaTotpStart",
  path: "/v1/auth/mfa/totp",
  answer: z.object({ otpauth_uri: z.string(), secret: z.string() }),
});

interface CodeBody {
  code: string;
}

/** Each proof by code exists twice: with the refresh token in the body, and with the session cookie. */
const codePost = <Answer>(name: string, path: string, answer: z.ZodType<Answer>) => ({
  body: defineMutation({
    name,
    path: `/v1/auth${path}`,
    body: (body: CodeBody & RefreshTokenBody) => body,
    answer,
    request: requiredAuthRequest,
  }).fetch,
  cookie: defineMutation({
    name,
    path: `/v1/auth/web${path}`,
    body: (body: CodeBody) => body,
    answer,
    request: publicCookieRequest,
  }).fetch,
});

const recoveryCodesSchema = z.looseObject({ recovery_codes: z.array(z.string()) });

export const { body: authMfaTotpConfirm, cookie: authWebMfaTotpConfirm } = codePost(
  "mfaTotpConfirm",
  "/mfa/totp/confirm",
  recoveryCodesSchema,
);
export const { body: authMfaDisable, cookie: authWebMfaDisable } = codePost(
  "mfaDisable",
  "/mfa/disable",
  z.unknown(),
);
export const { body: authMfaRecoveryCodes, cookie: authWebMfaRecoveryCodes } = codePost(
  "mfaRecoveryCodes",
  "/mfa/recovery-codes",
  recoveryCodesSchema,
);
