/*
 * Asks for a note on what is wrong with a card and hands it to the caller. The dialog holds the
 * text itself, while the caller does the sending and says when it is busy. A summary of the card
 * stands on top, so the user sees which one the note is about. The counter, the limit message and
 * the send button all follow from the text as it is typed. Closing goes through the caller's
 * onClose, from the cancel button as from the dialog.
 */
import { Info, Send } from "lucide-react";
import { type FormEvent, useId, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useSubmission } from "~/client/shared/use-submission";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { ForeignText } from "~/client/ui/foreign-text";
import { Textarea } from "~/client/ui/textarea";
import { DISMISS_NOTE_MAX, type Proposal } from "../proposals-api";
import { proposalAboutLine } from "./evidence";
import { proposalKindKey } from "./kind-label";

/**
 * The caller mounts the dialog to open it and has to unmount it in onClose, as there is no open
 * flag here.
 */
interface DismissNoteDialogProps {
  proposal: Proposal;
  /**
   * True while a change of the card is on its way; it holds back a second submission.
   */
  busy: boolean;
  /** Rejects when the note didn't arrive. */
  onSend: (note: string) => Promise<unknown>;
  onClose: () => void;
}

/** Takes what is wrong with a card in the user's own words. */
export function DismissNoteDialog({ proposal, busy, onSend, onClose }: DismissNoteDialogProps) {
  const { t } = useTranslation("feed");
  // Makes the ids of the notice and the counter unique on the page, since the text field points to
  // both as its description.
  const id = useId();
  // Nothing here clears the note after a failed attempt, so the user's words remain while the
  // dialog stays mounted.
  const [note, setNote] = useState("");
  // Measures the raw text, as maxLength does, and not the trimmed text that is sent: "  wrong
  // person " counts as 15 but goes out as 12 characters. Typing stops at the limit, so this is
  // where the user learns why.
  const isAtLimit = note.length >= DISMISS_NOTE_MAX;

  // A refusal has been told already.
  const { submit } = useSubmission(onSend, onClose, () => null);

  // preventDefault keeps the browser from submitting the form itself and reloading the page. The
  // checks for a blank note and for busy are repeated here, so that they hold for every submit
  // event and not just for a press of the button.
  function send(event: FormEvent) {
    event.preventDefault();
    if (note.trim() && !busy) void submit(note.trim());
  }

  return (
    <TitledDialog title={t("proactivity.proposals.other.title")} onClose={onClose}>
      <form noValidate onSubmit={send} className="flex flex-col gap-3">
        <ProposalSummaryBox proposal={proposal} />
        <Textarea
          dir="auto"
          rows={4}
          maxLength={DISMISS_NOTE_MAX}
          value={note}
          aria-label={t("proactivity.proposals.other.label")}
          aria-describedby={`${id}-notice ${id}-counter`}
          placeholder={t("proactivity.proposals.other.placeholder")}
          onChange={({ target }) => setNote(target.value)}
        />
        <div className="flex items-start gap-2 text-muted text-xs">
          <Info aria-hidden className="mt-px size-3.5 shrink-0" />
          <p id={`${id}-notice`} className="flex-1">
            {t("proactivity.proposals.other.notice")}
          </p>
          <p
            id={`${id}-counter`}
            className={mergeClasses(
              "shrink-0 tabular-nums",
              isAtLimit && "font-semibold text-feed-status-awaiting-text",
            )}
          >
            {t("proactivity.proposals.other.counter", { length: note.length, max: DISMISS_NOTE_MAX })}
          </p>
        </div>
        <p aria-live="polite" className="text-feed-status-awaiting-text text-xs empty:hidden">
          {isAtLimit && t("proactivity.proposals.other.limit", { max: DISMISS_NOTE_MAX })}
        </p>
        <DialogFooter>
          <Button variant="outline" onClick={onClose}>
            {t("proactivity.proposals.other.cancel")}
          </Button>
          <Button type="submit" busy={busy} disabled={!note.trim()}>
            <Send aria-hidden className="rtl:-scale-x-100" />
            {t("proactivity.proposals.other.send")}
          </Button>
        </DialogFooter>
      </form>
    </TitledDialog>
  );
}

/**
 * Names the card by its kind, title and about line. The title is isolated with bdi, so a title in
 * another writing direction doesn't disturb the text around it. The about line is left out when
 * the evidence has neither a sender nor a subject or chat.
 */
function ProposalSummaryBox({ proposal: { kind, title, evidence } }: { proposal: Proposal }) {
  const { t } = useTranslation("feed");
  const about = proposalAboutLine(evidence);
  return (
    <div className="flex flex-col gap-0.5 rounded-lg bg-surface-inset px-3 py-2.5">
      <p className="font-medium text-muted text-xs">{t(proposalKindKey(kind))}</p>
      <p className="wrap-anywhere font-medium text-sm">
        <bdi>{title}</bdi>
      </p>
      {about && (
        <p className="text-faint text-xs">
          <ForeignText>{about}</ForeignText>
        </p>
      )}
    </div>
  );
}
