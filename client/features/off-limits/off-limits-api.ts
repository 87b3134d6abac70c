import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList, listOf } from "~/client/api/valid-items";
import { MESSENGER_SOURCES } from "~/client/shared/chats/chats-api";

export const offLimitsPath = "/v1/off-limits";

const OFF_LIMITS_STALE_TIME_MS = 60_000;

const mailboxSourceSchema = z.enum(["gmail", "outlook"]);
export type MailboxSource = z.infer<typeof mailboxSourceSchema>;

const named = { value: z.string(), name: z.string().catch("") };

/** What can be off-limits: a chat, a label or folder, somebody who writes mails, or everybody at a domain. */
const targetSchema = z.discriminatedUnion("kind", [
  z.object({ kind: z.literal("chat"), source: z.enum(MESSENGER_SOURCES).catch("telegram"), ...named }),
  z.object({ kind: z.literal("label"), source: mailboxSourceSchema.catch("gmail"), ...named }),
  z.object({ kind: z.literal("sender"), ...named }),
  z.object({ kind: z.literal("domain"), ...named }),
]);
export type OffLimitsTarget = z.infer<typeof targetSchema>;

const entrySchema = targetSchema.and(z.object({ id: z.string().min(1), created_at: z.string().catch("") }));
export type OffLimitsEntry = z.infer<typeof entrySchema>;

/** What ORVIK must never read. Only its owner may ask for it. */
export const {
  useQuery: useOffLimitsList,
  queryKey: offLimitsQueryKey,
  queryOptions: offLimitsOptions,
} = defineQuery({
  path: offLimitsPath,
  answer: answerList(entrySchema),
  staleTime: OFF_LIMITS_STALE_TIME_MS,
});

export const { fetch: createOffLimits } = defineMutation({
  name: "createOffLimits",
  path: offLimitsPath,
  body: (target: OffLimitsTarget) => target,
  answer: entrySchema,
});

export const { useMutation: useDeleteOffLimits } = defineMutation({
  name: "deleteOffLimits",
  method: "DELETE",
  path: (id: string) => apiPath`/v1/off-limits/${id}`,
  answer: z.unknown(),
  shows: (id) => ({ path: offLimitsPath, id, change: null }),
});

const mailboxSchema = z.object({
  source: mailboxSourceSchema,
  account: z.string().nullish().catch(null),
  /** "error" when the service couldn't read the mailbox just now. */
  status: z.string().catch(""),
  labels: listOf(z.object({ id: z.string().min(1), name: z.string().catch("") })),
});
export type Mailbox = z.infer<typeof mailboxSchema>;

/** The labels and folders that the owner has made, by mailbox. */
export const { useQuery: useOffLimitsLabels } = defineQuery({
  path: "/v1/off-limits/labels",
  answer: answerList(mailboxSchema),
  staleTime: OFF_LIMITS_STALE_TIME_MS,
});

/** How many mails the inbox has from an address or a domain. */
export const { useQuery: useOffLimitsMailCount } = defineQuery({
  path: ({ kind, value }: Pick<OffLimitsTarget, "kind" | "value">) =>
    ["/v1/off-limits/mail-count", { kind, value }] as const,
  answer: z.object({ count: z.number() }),
  staleTime: OFF_LIMITS_STALE_TIME_MS,
});
