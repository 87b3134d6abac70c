import { randomUUID } from "node:crypto";
import type { Account } from "~/service/account/accounts";
import type { Clock } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";
import type { Proposal } from "~/service/proposals/store";
import { sampleCardNotes } from "./sample-notes";

/** Where a note stands: it waits, it teaches everybody's ORVIK or its writer's alone, or it teaches nothing. */
export const noteStatuses = ["pending", "everyone", "person", "denied"] as const;
type NoteStatus = (typeof noteStatuses)[number];

/** What somebody wrote when they dismissed a card, and what staff made of it. */
export type CardNote = {
  id: string;
  status: NoteStatus;
  note: string;
  created_at: string;
  accountId: string;
  member_name: string | null;
  card: Pick<Proposal, "kind" | "title" | "source" | "reason" | "evidence" | "created_at">;
  draft_lesson: string | null;
  /** What is taught, as long as it is. */
  lesson: { id: string; text: string; created_at: string } | null;
  decided_at: string | null;
  decided_by: string | null;
  /** Those of the staff who have seen where it stands now. */
  seenBy: ReadonlySet<string>;
};

type NewNote = Pick<CardNote, "note" | "accountId" | "member_name" | "card">;

export type Decision = { decision: NoteStatus; lesson?: string | undefined };

export const changedMeanwhile = () => new Refusal(409, { code: "card_feedback_changed" });

export function createCardNotes(clock: Clock) {
  let notes: readonly CardNote[] = sampleCardNotes(clock);
  const now = () => new Date(clock.now()).toISOString();

  function get(id: string): CardNote {
    const note = notes.find((one) => one.id === id);
    if (!note) throw new Refusal(404, { code: "card_feedback_not_found" });
    return note;
  }

  function change(id: string, changed: Partial<CardNote>): CardNote {
    const note = { ...get(id), ...changed };
    notes = notes.map((one) => (one.id === id ? note : one));
    return note;
  }

  return {
    /** The newest first. */
    all: () => notes,
    get,
    add({ card, ...note }: NewNote) {
      const { kind, title, source, reason, evidence, created_at } = card;
      const added: CardNote = {
        ...note,
        id: randomUUID(),
        status: "pending",
        created_at: now(),
        card: { kind, title, source, reason, evidence, created_at },
        draft_lesson: null,
        lesson: null,
        decided_at: null,
        decided_by: null,
        seenBy: new Set(),
      };
      notes = [added, ...notes];
    },
    noteSight(staff: Account, seen: readonly CardNote[]) {
      for (const { id, seenBy } of seen) change(id, { seenBy: new Set(seenBy).add(staff.id) });
    },
    keepDraft: (id: string, draft_lesson: string) => change(id, { draft_lesson }),
    /** Whoever decides has seen where the note stands: nobody undoes unawares what a colleague has just done. */
    decide(id: string, staff: Account, decision: Decision): CardNote {
      const note = get(id);
      if (note.status === decision.decision || !note.seenBy.has(staff.id)) throw changedMeanwhile();
      return settle(note, staff, decision);
    },
    revoke(lessonId: string, staff: Account): CardNote {
      const note = notes.find(({ lesson }) => lesson?.id === lessonId);
      if (!note) throw new Refusal(404, { code: "card_lesson_not_found" });
      return settle(note, staff, { decision: "denied" });
    },
  };

  function settle(
    { id, lesson, draft_lesson }: CardNote,
    staff: Account,
    { decision, lesson: text }: Decision,
  ) {
    const isTaught = decision === "everyone" || decision === "person";
    if (isTaught && !text) throw new Refusal(422, { code: "card_lesson_required" });
    const isOpen = decision === "pending";
    return change(id, {
      status: decision,
      lesson: isTaught && text ? { id: randomUUID(), text, created_at: now() } : null,
      // The words stay for whoever thinks better of it.
      draft_lesson: lesson?.text ?? draft_lesson,
      decided_at: isOpen ? null : now(),
      decided_by: isOpen ? null : staff.email,
      seenBy: new Set([staff.id]),
    });
  }
}
