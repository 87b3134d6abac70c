import { z } from "zod";
import { recordWith } from "~/client/api/cached-records";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";

const path = "/v1/renewals";

const renewalSchema = z.object({
  id: z.string().min(1),
  /** See `renewalKindOf`. It is written back as it came. */
  kind: z.string().catch("other"),
  /** How its owner calls it. */
  label: z
    .string()
    .nullish()
    .transform((label) => label || null),
  /** A date such as "2026-10-14". */
  expires_on: z.string(),
  /** Less than none once it has run out. */
  days_left: z.int(),
  /** Where it was found. */
  source: z.string().catch(""),
  by: z.object({ name: z.string() }).nullish().catch(null),
});
export type Renewal = z.infer<typeof renewalSchema>;

/** The documents that the user is reminded of before they run out. */
const renewals = defineQuery({
  path: ({ status }: { status: "active" }) => [path, { status }] as const,
  answer: answerList(renewalSchema),
  staleTime: 60_000,
});
export const { useQuery: useRenewals, queryOptions: renewalsOptions } = renewals;

export interface RenewalBody {
  kind: string;
  expires_on: string;
  label: string;
}

/** The feed's cards remind of them. */
const changesRenewals = { answer: z.unknown(), refreshes: [path, "/v1/proposals"] };

export const { useMutation: useCreateRenewal } = defineMutation({
  name: "createRenewal",
  path,
  body: (renewal: RenewalBody) => renewal,
  twins: async ({ kind, expires_on, label }, options) =>
    (await renewals.fetch({ status: "active" }, options))
      .filter((one) => one.kind === kind && one.expires_on === expires_on && (one.label ?? "") === label)
      .map((one) => [one.id, one]),
  ...changesRenewals,
});

export const renewalBody = ({ kind, expires_on, label }: Renewal): RenewalBody => ({
  kind,
  expires_on,
  label: label ?? "",
});

interface RenewalChange {
  renewal: Renewal;
  changes: Partial<RenewalBody>;
}

/** The days that are left are counted by the service, so another date only moves that number. */
const daysLeftBy = (expiry: string, { days_left, expires_on }: Renewal) =>
  days_left + (Date.parse(expiry) - Date.parse(expires_on)) / 86_400_000;

export const { useMutation: useUpdateRenewal } = defineMutation({
  name: "updateRenewal",
  method: "PATCH",
  path: ({ renewal }: RenewalChange) => apiPath`/v1/renewals/${renewal.id}`,
  wholeBody: async ({ renewal: { id }, changes }, options) => ({
    ...renewalBody(recordWith({ id }, await renewals.fetch({ status: "active" }, options))),
    ...changes,
  }),
  shows: ({ renewal, changes }) => ({
    path,
    id: renewal.id,
    change: {
      ...changes,
      ...(changes.expires_on && { days_left: daysLeftBy(changes.expires_on, renewal) }),
    },
  }),
  ...changesRenewals,
});

export const { useMutation: useDeleteRenewal } = defineMutation({
  name: "deleteRenewal",
  method: "DELETE",
  path: (id: string) => apiPath`/v1/renewals/${id}`,
  shows: (id) => ({ path, id, change: null }),
  ...changesRenewals,
});
