/*
 * Keeps how each wrap-up row stands and carries out what is decided there. `act` follows a request
 * that has already been started, from pending to done or failed, while `dropTask` hands the
 * deletion to doLater with a notice that offers to undo it. `stateOf` joins the two sources: the
 * deeds still waiting and the states noted by entry id.
 */
import { useState } from "react";
import { isApiError } from "~/client/api/errors";
import { useTranslation } from "~/client/i18n/use-translation";
import { doLater, WaitingDeeds } from "~/client/shared/delayed-deeds";
import type { WrapupEntry } from "../brief/brief";
import { deleteTask } from "../tasks-api";

/** What became of something that was still open in the evening. */
export type WrapupOutcome =
  { kind: "movedTomorrow" | "snoozed" | "dropped" | "gone" } | { kind: "movedTo"; date: string };

export type WrapupRowState =
  { status: "open" | "pending" | "failed" } | { status: "done"; outcome: WrapupOutcome };

const open: WrapupRowState = { status: "open" };
const goneCodes = ["http_404", "http_409", "proposal_closed"];

/**
 * Scheduling a drop and finding it among the waiting deeds must use the same name; id "7" gives
 * "drop-task:7".
 */
const deedOf = ({ id }: WrapupEntry): string => `drop-task:${id}`;

/** How each row of a wrap-up stands. Two views of one wrap-up know only what was done in them. */
export function useWrapupRows() {
  const { t } = useTranslation("feed");
  const [states, setStates] = useState<Readonly<Record<string, WrapupRowState>>>({});
  const waiting = WaitingDeeds(({ names }) => names);

  // Builds on the latest states, since the requests of several rows may end in any order.
  const note = (id: string, state: WrapupRowState) => setStates((before) => ({ ...before, [id]: state }));

  /** Somebody was quicker: that is no failure. */
  function noteFailure(id: string, error: unknown) {
    // An API error with the code "http_409" ends the row as done and "gone"; other errors leave it
    // failed.
    const isGone = isApiError(error) && goneCodes.includes(error.code);
    note(id, isGone ? { status: "done", outcome: { kind: "gone" } } : { status: "failed" });
  }

  // A waiting drop outranks the noted state, so the row reads as dropped before the deletion is
  // sent. Once the deed no longer waits, the noted state counts again, or open if there is none.
  return {
    stateOf: (entry: WrapupEntry): WrapupRowState =>
      waiting.includes(deedOf(entry))
        ? { status: "done", outcome: { kind: "dropped" } }
        : (states[entry.id] ?? open),

    async act({ id }: WrapupEntry, request: Promise<unknown>, outcome: WrapupOutcome): Promise<void> {
      note(id, { status: "pending" });
      try {
        await request;
        note(id, { status: "done", outcome });
      } catch (error) {
        noteFailure(id, error);
      }
    },

    dropTask(entry: WrapupEntry) {
      doLater(deedOf(entry), {
        async run(request) {
          await deleteTask({ taskId: entry.id }, request);
          // Without this note the row would fall back to its earlier state once the deed is no
          // longer waiting.
          note(entry.id, { status: "done", outcome: { kind: "dropped" } });
        },
        onFailure: (error) => noteFailure(entry.id, error),
        whenPageCloses: "do",
        notice: t("wrapup.outcome.dropped"),
        undoLabel: t("proactivity.undo"),
      });
    },
  };
}
