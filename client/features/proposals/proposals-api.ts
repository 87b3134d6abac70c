import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { ApiError, isUnanswered } from "~/client/api/errors";
import { fileNameSchema } from "~/client/api/file-name";
import { apiPath } from "~/client/api/path";
import type { ScopedRequestOptions } from "~/client/api/request-options";
import { answerList, listOf } from "~/client/api/valid-items";
import { whenRead, whenRenewed } from "~/client/base/query-cache";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { type PreSendFinding, parsePreSendFindings } from "~/client/shared/pre-send/finding-schema";

/** Every list of proposals lies here. */
export const proposalsPath = "/v1/proposals";

/* What a card carries. A field that is missing, null or of another type is absent and takes nothing along. */

const text = z.string().optional().catch(undefined);
const flag = z.boolean().optional().catch(undefined);
const anything = z.unknown().optional();
const person = z
  .object({ name: z.string().min(1) })
  .optional()
  .catch(undefined);

const draftFileSchema = z.object({
  id: z.string(),
  filename: fileNameSchema,
  mime: z.string(),
  size_bytes: z.number(),
});
export type DraftFile = z.infer<typeof draftFileSchema>;

export const draftEventSchema = z.object({
  title: text,
  /** An instant, or a bare date of an event that takes whole days. Such an event ends on the day after its last. */
  start: text,
  end: text,
  all_day: flag,
  location: text,
  description: text,
  provider: text,
  event_id: text,
});
export type DraftEvent = z.infer<typeof draftEventSchema>;

const proposalActionSchema = z.object({
  kind: z.string().catch(""),
  /** The button's text, in the user's language. */
  label: text,
  /** Through what a reply goes: one of the draft channels. */
  channel: text,
  /** The message that is answered; of a messenger the chat's id, a colon and the message's. */
  reply_to: text,
  /** What an "ask" puts into the chat's composer. */
  prompt: text,
  /** What an "open" opens. It comes from strangers. */
  url: text,
  to: text,
  cc: text,
  bcc: text,
  subject: text,
  body: text,
  attachments: listOf(draftFileSchema),
  event: draftEventSchema.optional().catch(undefined),
  /** What the check before sending holds against the draft. */
  findings: anything.transform((findings): PreSendFinding[] => parsePreSendFindings(findings)),
  /** The text of a task, and when it is due: a date or an instant. */
  text,
  at: text,
});
export type ProposalAction = z.infer<typeof proposalActionSchema>;

const unreadableAction = proposalActionSchema.parse({});

const proposalStates = ["new", "accepted", "done", "snoozed", "dismissed", "expired"] as const;
export type ProposalState = (typeof proposalStates)[number];

export const proposalSchema = z.object({
  id: z.string().min(1),
  kind: text,
  state: z.enum(proposalStates).optional().catch(undefined),
  /** Done cards are completed, whatever their state; all others wait. */
  completed: z.boolean().catch(false),
  /** How it ended, as in "accepted:task". */
  feedback: text,
  undoable: z.boolean().catch(false),
  title: text,
  /** Why the card exists. */
  reason: text,
  source: text,
  origin: text,
  urgency: text,
  created_at: text,
  /** The circle's member who acted on it or changed it last. */
  by: person,
  /** The circle's member who prepared it for the owner. The assistant prepared all others. */
  prepared_by: person,
  draft_edited_by: person,
  /** In the order of their buttons. Requests name an action by its place, so an unreadable one keeps its own. */
  actions: z.array(proposalActionSchema.catch(unreadableAction)).catch([]),
  /** Each kind of card reads its own part. Texts and addresses in it come from strangers. */
  evidence: z.record(z.string(), z.unknown()).catch({}),
});
/** A card that the assistant, or a member of the circle, prepared for the user. */
export type Proposal = z.infer<typeof proposalSchema>;

/* Kinds that code names */

export const CIRCLE_DRAFT_KIND = "circle_draft";
export const EXPLAINED_KIND = "explained";
export const BILL_KIND = "bill";
export const HOLIDAY_CLASH_KIND = "holiday_clash";
export const meetingPrepKind = "meeting_prep";
export const leaveByKind = "leave_by";
export const backToBackKind = "back_to_back";
export const RENEWAL_STAGES = [
  "renewal_found",
  "renewal_60",
  "renewal_30",
  "renewal_7",
  "renewal_expired",
] as const;

export const MAIL_DRAFT_CHANNELS = ["gmail", "outlook"] as const;
export const MESSAGE_DRAFT_CHANNELS = ["telegram", "whatsapp"] as const;
export const EVENT_DRAFT_ACTION_KINDS = ["calendar_create", "calendar_update"] as const;

/* Lists */

interface ProposalFilter {
  /** What waits for the user, and what was finished lately. */
  state?: "recent";
  /** What the member who is signed in prepared for the circle's owner. */
  prepared_by?: "me";
}

export const {
  fetch: readProposals,
  queryOptions: proposalsQueryOptions,
  useQuery: useProposals,
} = defineQuery({
  path: (filter: ProposalFilter) => [proposalsPath, { ...filter }] as const,
  answer: answerList(proposalSchema),
});

const RECENT_PROPOSALS_STALE_MS = 30_000;
const RECENT_PROPOSALS_REFETCH_MS = 60_000;

/** The cards of the space that the page is in. */
export function useRecentProposals() {
  const enabled = useCircleCapability("needsYou.view");
  return useProposals(
    { state: "recent" },
    {
      query: {
        enabled,
        staleTime: RECENT_PROPOSALS_STALE_MS,
        refetchInterval: RECENT_PROPOSALS_REFETCH_MS,
      },
    },
  );
}

/** Both in the service's order. */
export function splitProposals(list: readonly Proposal[]) {
  return {
    waiting: list.filter(({ completed }) => !completed),
    done: list.filter(({ completed }) => completed),
  };
}

/** What a circle's member prepared is only ever decided one by one. */
export const clearableProposalIds = (waiting: readonly Proposal[]): string[] =>
  waiting.filter(({ prepared_by }) => !prepared_by).map(({ id }) => id);

/**
 * Ends every change of a card once the lists have been read anew. Where its answer was lost, that has to succeed, so
 * that nobody sends a second time what may have gone out.
 */
export const whenProposalsAreRead = (_: unknown, error: Error | null): Promise<void> =>
  isUnanswered(error) ? whenRenewed(proposalsPath) : whenRead(proposalsPath);

/* Decisions */

export const SNOOZE_PRESETS = ["1h", "3h", "tonight", "tomorrow", "next_week"] as const;
export type SnoozePreset = (typeof SNOOZE_PRESETS)[number];

export const DISMISS_REASONS = ["not_relevant", "already_done", "wrong_person"] as const;
export type DismissReason = (typeof DISMISS_REASONS)[number];
/** Goes with a note. */
export const DISMISS_REASON_OTHER = "other";
export const DISMISS_NOTE_MAX = 500;

/** What the user changed of a reply, or the new expiry date of a renewal. */
export type AcceptEdits = { subject: string; body: string } | { at: string };

interface AcceptData {
  /** The action's place among the card's actions. */
  action: number;
  edits?: AcceptEdits | undefined;
  /** What was held against the draft and the user has read. */
  findings_seen?: readonly string[] | undefined;
}

/** An empty body takes back what the user prepared. */
type DismissData =
  { reason: DismissReason } | { reason: typeof DISMISS_REASON_OTHER; note: string } | Record<string, never>;

export type SnoozeData = { preset: SnoozePreset } | { until: string };

export interface OfProposal<Data> {
  proposalId: string;
  data: Data;
}

interface Acceptance extends OfProposal<AcceptData> {
  /** What would be sent, or written into a calendar, as the user was shown it. */
  shown?: ProposalAction | undefined;
}

/** Only what the user was shown may go out, and a draft may have changed since. */
async function expectAsShown({ proposalId, data, shown }: Acceptance, options: ScopedRequestOptions) {
  const cards = await readProposals({ state: "recent" }, options);
  const card = cards.find(({ id }) => id === proposalId);
  const content = (action: ProposalAction | undefined) => JSON.stringify({ ...action, ...data.edits });
  if (card && content(card.actions[data.action]) !== content(shown)) {
    throw new ApiError(0, "Not as shown", null, { code: "draft_changed" });
  }
}

export const { useMutation: useAcceptProposal } = defineMutation({
  name: "acceptProposal",
  path: ({ proposalId }: Acceptance) => apiPath`/v1/proposals/${proposalId}/accept`,
  async wholeBody(acceptance, options) {
    if (acceptance.shown) await expectAsShown(acceptance, options);
    return acceptance.data;
  },
  answer: z.object({ outcome: text }).catch({}),
  refreshes: [proposalsPath, "/v1/tasks", "/v1/me/preferences"],
});

export const { useMutation: useDismissProposal } = defineMutation({
  name: "dismissProposal",
  path: ({ proposalId }: OfProposal<DismissData>) => apiPath`/v1/proposals/${proposalId}/dismiss`,
  body: ({ data }) => data,
  answer: z.unknown(),
  refreshes: [proposalsPath],
});

export const { useMutation: useSnoozeProposal } = defineMutation({
  name: "snoozeProposal",
  path: ({ proposalId }: OfProposal<SnoozeData>) => apiPath`/v1/proposals/${proposalId}/snooze`,
  body: ({ data }) => data,
  answer: z.unknown(),
  refreshes: [proposalsPath],
});

export const { useMutation: useUndoProposal } = defineMutation({
  name: "undoProposal",
  path: ({ proposalId }: { proposalId: string }) => apiPath`/v1/proposals/${proposalId}/undo`,
  answer: z.unknown(),
  refreshes: [proposalsPath, "/v1/tasks", "/v1/me/preferences"],
});

export const { useMutation: useClearProposals } = defineMutation({
  name: "clearProposals",
  path: "/v1/proposals/clear",
  body: ({ data }: { data: { ids: readonly string[] } }) => data,
  answer: z.object({ cleared: z.array(z.string()) }),
  refreshes: [proposalsPath],
});
