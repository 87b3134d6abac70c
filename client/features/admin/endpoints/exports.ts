/*
 * Declares the requests with which staff export the data of an account, for support or for a legal
 * case, then look the export up and get the address of its file. The two creations are exported as
 * bare fetch functions instead of hooks, so the caller awaits them and handles the outcome itself.
 * Support and legal exports have separate paths for creating, looking up and downloading, so an id
 * has to be used with the functions of its own kind.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";
import { dashboardPath } from "./dashboard";

const EXPORTS_STALE_MS = 30_000;
export const EXPORT_REASON_MAX = 500;
export const LEGAL_CASE_REFERENCE_MAX = 200;

const exportSchema = z.object({
  id: z.string(),
  kind: z.enum(["support", "legal"]),
  status: z.string(),
  expires_at: z.string().nullish(),
  size_bytes: z.number().nullish(),
  requested_at: z.string(),
  ready_at: z.string().nullish(),
  reason: z.string().nullish(),
  account_email: z.string().nullish(),
  requested_by_email: z.string().nullish(),
});
export type AdminExport = z.infer<typeof exportSchema>;

const legalExportsPath = "/v1/admin/legal-exports";

/**
 * Holds at most one export of each kind, with null where there is none. Whether a legal one is
 * allowed is told by the service and not worked out here.
 */
export const { path: accountExportsPath, useQuery: useAccountExportsQuery } = defineQuery({
  path: (accountId: string) => apiPath`/v1/admin/accounts/${accountId}/exports`,
  answer: z.object({
    support: exportSchema.nullable(),
    legal: exportSchema.nullable(),
    legal_allowed: z.boolean(),
  }),
  staleTime: EXPORTS_STALE_MS,
});

export const { useQuery: useLegalCaseExportsQuery } = defineQuery({
  path: legalExportsPath,
  answer: answerList(exportSchema),
  staleTime: EXPORTS_STALE_MS,
});

/** How staff prove who they are. */
interface StaffProof {
  accountId: string;
  password: string;
  mfa_code: string;
}

type SupportExportRequest = StaffProof & { support_code: string; reason: string };

export const { fetch: createSupportExport } = defineMutation({
  name: "createSupportExport",
  path: ({ accountId }: SupportExportRequest) => apiPath`/v1/admin/accounts/${accountId}/exports`,
  // Takes accountId out, as it is already in the path, and sends the rest: the password, the
  // second factor, the support code and the reason.
  body: ({ accountId, ...body }) => body,
  answer: exportSchema,
  refreshes: [dashboardPath],
});

type LegalExportRequest = StaffProof & { case_reference: string };

export const { fetch: createLegalCaseExport } = defineMutation({
  name: "createLegalCaseExport",
  path: ({ accountId }: LegalExportRequest) => apiPath`/v1/admin/accounts/${accountId}/legal-exports`,
  body: ({ accountId, ...body }) => body,
  answer: exportSchema,
  refreshes: [legalExportsPath, dashboardPath],
});

/**
 * Looks up one export by its id when called. Only the fetch function is exported, so no component
 * subscribes to it.
 */
export const { fetch: getAdminExport } = defineQuery({
  path: (id: string) => apiPath`/v1/admin/exports/${id}`,
  answer: exportSchema,
});

export const { fetch: getLegalCaseExport } = defineQuery({
  path: (id: string) => apiPath`/v1/admin/legal-exports/${id}`,
  answer: exportSchema,
});

/**
 * These only build an address; nothing is requested until somebody uses it.
 */
export const adminExportDownloadPath = (id: string) => apiPath`/v1/admin/exports/${id}/download`;
export const legalCaseDownloadPath = (id: string) => apiPath`/v1/admin/legal-exports/${id}/download`;
