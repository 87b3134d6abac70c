/*
 * Describes each endpoint once, as path, method and answer shape, and leaves the sending to the
 * shared helpers. The export calls meet in one cached status under `/v1/me/exports`: starting,
 * confirming or deleting an export names that path in `refreshes`, so the status is read anew. The
 * step-up declarations aren't called here but handed to a sender, as `deleteAccount` does with
 * `accountDeletion`.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "./endpoint";
import { apiPath } from "./path";
import { defineStepUp } from "./step-up";

/*
 * Deleting the account, exporting its data and proving who one is to the support. What needs a fresh proof is
 * sent with `stepUpRequest`.
 */

/** The user's password or a mailed code, and a second factor where it is on. */
export interface AccountProof {
  /**
   * All three are optional, so the type also accepts an empty proof; whether it suffices shows
   * only in the service's answer.
   */
  password?: string;
  code?: string;
  mfa_code?: string;
}

type NoFields = Record<never, never>;

/**
 * `deleteAccount` sends this one, and also finds out what happened when the answer gets lost.
 */
export const accountDeletion = defineStepUp<AccountProof>({
  name: "deleteAccount",
  method: "DELETE",
  path: "/v1/me",
  answer: z.unknown(),
});

export const deletionCode = defineStepUp<NoFields>({
  name: "requestDeletionCode",
  path: "/v1/me/deletion-code",
  answer: z.unknown(),
});

export const exportCode = defineStepUp<NoFields>({
  name: "requestExportCode",
  path: "/v1/me/exports/code",
  answer: z.unknown(),
});

export const exportStart = defineStepUp<AccountProof>({
  name: "startExport",
  path: "/v1/me/exports",
  answer: z.unknown(),
  refreshes: ["/v1/me/exports"],
});

const supportCodeSchema = z.object({ code: z.string(), expires_at: z.string() });
export const supportCode = defineStepUp<NoFields, z.infer<typeof supportCodeSchema>>({
  name: "requestSupportCode",
  path: "/v1/me/support-code",
  answer: supportCodeSchema,
});

/**
 * `nullish` lets a time or size be null or absent, so readers have to handle both.
 */
const exportSchema = z.object({
  id: z.string(),
  requested_at: z.string(),
  confirmed_at: z.string().nullish(),
  ready_at: z.string().nullish(),
  expires_at: z.string().nullish(),
  size_bytes: z.number().nullish(),
});

/**
 * `state` is any string, so an unfamiliar state still passes, while a missing `can_request` fails
 * the whole read with a 502 `ApiError`.
 */
const exportStatusSchema = z.object({
  state: z.string(),
  can_request: z.boolean(),
  next_allowed_at: z.string().nullish(),
  export: exportSchema.nullish(),
});
export type DataExportStatus = z.infer<typeof exportStatusSchema>;

export const {
  fetch: getDataExportStatus,
  queryOptions: dataExportStatusOptions,
  useQuery: useDataExportStatus,
} = defineQuery({
  path: "/v1/me/exports",
  staleTime: 30_000,
  answer: exportStatusSchema,
});

export const { fetch: confirmDataExport } = defineMutation({
  name: "confirmDataExport",
  path: "/v1/me/exports/confirm",
  // Picks out the token, so that further properties of the caller's object don't go out.
  body: ({ token }: { token: string }) => ({ token }),
  answer: z.unknown(),
  refreshes: ["/v1/me/exports"],
});

/**
 * Only builds the path and requests nothing. The identifier is encoded: "a/b" becomes "a%2Fb" and
 * stays one segment.
 */
export const exportDownloadPath = (exportId: string): string => apiPath`/v1/me/exports/${exportId}/download`;

export const { fetch: deleteExport } = defineMutation({
  name: "deleteExport",
  method: "DELETE",
  path: ({ exportId }: { exportId: string }) => apiPath`/v1/me/exports/${exportId}`,
  answer: z.unknown(),
  refreshes: ["/v1/me/exports"],
});
