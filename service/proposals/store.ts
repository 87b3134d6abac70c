import type { Language } from "~/service/account/accounts";
import type { CalendarEvent } from "~/service/calendar/event";
import type { FindingRecord } from "~/service/chat/protocol";
import type { Origin } from "~/service/circles/sight";
import { type Clock, dayMs } from "~/service/core/clock";
import { createRecords } from "~/service/core/records";
import { Refusal } from "~/service/core/refusal";
import type { MediaFile } from "~/service/media/routes";
import { type ActionLabel, labelIn } from "./labels";

type PersonName = { name: string };

export type DraftFile = { id: string; filename: string; mime: string; size_bytes: number };

export const draftFileOf = ({ id, filename, mime, bytes }: MediaFile): DraftFile => ({
  id,
  filename,
  mime,
  size_bytes: bytes.length,
});

export type ProposalAction = {
  kind: string;
  label: ActionLabel;
  channel?: "gmail" | "outlook" | "telegram" | "whatsapp";
  /** The mail that is answered; of a messenger the chat's identifier, a colon and the message's. */
  reply_to?: string | null;
  prompt?: string;
  url?: string;
  /** Of a mail its addresses, of a message the chat's title. */
  to?: string;
  cc?: string;
  bcc?: string;
  subject?: string;
  body?: string;
  attachments?: DraftFile[];
  /** A change of an event names it and holds only what changes. */
  event?: Partial<Omit<CalendarEvent, "id">> & { event_id?: string };
  /** What the check before sending holds against a draft. */
  findings?: FindingRecord[];
  text?: string;
  at?: string;
};

export type Proposal = {
  id: string;
  kind: string;
  state: "new" | "accepted" | "done" | "snoozed" | "dismissed" | "expired";
  /** How it ended, such as "accepted:task" or "dismissed:not_relevant". */
  feedback?: string;
  title: string;
  reason?: string;
  source?: string;
  urgency?: "urgent";
  created_at: string;
  by?: PersonName | null;
  prepared_by?: PersonName;
  draft_edited_by?: PersonName;
  actions: ProposalAction[];
  evidence: Record<string, unknown>;
  /** What the client isn't told. */
  inner: {
    /** What it speaks of, besides the area that its source belongs to. */
    areas?: readonly Origin[];
    /** The account of the circle's member who prepared it. */
    preparedBy?: string;
    backAt?: number;
    finishedAt?: number;
    /** When it has become too late for it. */
    passesAt?: number;
    /** The action that was carried out, and until when it can be taken back. */
    done?: { action: number; undoUntil: number };
    /** How it had ended before that was taken back. */
    undone?: string;
    /** What a finding's fix makes of the draft. */
    fixes?: Record<string, Partial<ProposalAction>>;
    /** Meetings that the calendar fails to change the first time. */
    stubborn?: string[];
    /** The document that it reminds of. */
    renewal?: string;
    /** The public holiday that it is about, such as "national_day 2026". */
    holiday?: string;
  };
};

export const isUndecided = ({ state }: Pick<Proposal, "state">) =>
  ["new", "accepted", "snoozed"].includes(state);

type ProposalsOptions = {
  clock: Clock;
  sample: (accountId: string) => Proposal[];
  changed: (accountId: string) => void;
};

/** What becomes of a card that proposes a letter when the same letter is sent elsewhere. */
const outcomesOfLetters: Readonly<Record<string, string>> = {
  needs_reply: "resolved:replied",
  commitment: "resolved:kept",
};

export function createProposals({ clock, sample, changed }: ProposalsOptions) {
  const records = createRecords<Proposal>({
    changed,
    sample(accountId) {
      const proposals = sample(accountId);
      for (const { id, inner } of proposals) {
        if (inner.passesAt) clock.plan(inner.passesAt, () => expire(accountId, id));
      }
      return proposals;
    },
  });

  function expire(accountId: string, id: string) {
    const proposal = records.all(accountId).find((one) => one.id === id);
    if (proposal && isUndecided(proposal)) records.put(accountId, { ...proposal, state: "expired" });
  }

  const isAway = ({ state, inner: { backAt = 0 } }: Proposal) => state === "snoozed" && backAt > clock.now();

  const waits = (proposal: Proposal) => isUndecided(proposal) && !isAway(proposal);

  const isFresh = ({ state, inner: { finishedAt = 0 } }: Proposal) =>
    state === "done" && finishedAt > clock.now() - dayMs;

  return {
    ...records,
    /** What waits, the newest first, and then what was finished within a day, the latest first. */
    recent(accountId: string): Proposal[] {
      const all = records.all(accountId);
      const finished = all
        .filter(isFresh)
        .sort((one, other) => (other.inner.finishedAt ?? 0) - (one.inner.finishedAt ?? 0));
      return [...all.filter(waits).reverse(), ...finished];
    },
    /** What waits for the owner and a member prepared, the newest first. */
    preparedBy: (accountId: string, memberId: string): Proposal[] =>
      records
        .all(accountId)
        .filter((proposal) => isUndecided(proposal) && proposal.inner.preparedBy === memberId)
        .reverse(),
    /** One that can still be decided. */
    undecided(accountId: string, id: string): Proposal {
      const proposal = records.get(accountId, id);
      if (!isUndecided(proposal)) throw new Refusal(409, { code: "proposal_closed" });
      return proposal;
    },
    /** Whoever waited for a letter has got it, wherever it was written. Returns the cards that this has settled. */
    letterSent(accountId: string, subject: string): Proposal[] {
      const answered = records
        .all(accountId)
        .filter(
          (proposal) =>
            Object.hasOwn(outcomesOfLetters, proposal.kind) &&
            isUndecided(proposal) &&
            proposal.actions.some((action) => action.subject === subject),
        );
      for (const proposal of answered) {
        const inner = { ...proposal.inner, finishedAt: clock.now() };
        records.put(accountId, {
          ...proposal,
          state: "done",
          feedback: outcomesOfLetters[proposal.kind],
          inner,
        });
      }
      return answered;
    },
    /** As the client reads it, with the buttons in the language of whoever asks. */
    answerOf({ inner, ...proposal }: Proposal, language: Language | null) {
      return {
        ...proposal,
        actions: proposal.actions.map((action) => ({
          ...action,
          label: labelIn(language ?? "en", action.label),
        })),
        // Back from where it was put off, it is anybody's card again.
        state: proposal.state === "snoozed" && !isAway({ ...proposal, inner }) ? "new" : proposal.state,
        completed: proposal.state === "done",
        undoable: (inner.done?.undoUntil ?? 0) > clock.now(),
      };
    },
  };
}
