/*
 * Renders the snooze control and the dismiss menu of a card, and turns each choice into a call on
 * the actions it was given, with the card's id. A listed reason dismisses at once, while the last
 * entry first opens a dialog whose note goes out through dismissWithNote. The only thing kept here
 * is whether that dialog is open.
 */
import { X } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { useOpening } from "~/client/shared/use-opening";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { CardControl } from "../card-frame";
import type { ProposalActions } from "../outcome/use-proposal-actions";
import { DISMISS_REASONS, type Proposal } from "../proposals-api";
import { SnoozeMenu } from "../snooze-menu";

const DismissNoteDialog = lazyLayer(
  ["feed"],
  async () => (await import("./dismiss-note-dialog")).DismissNoteDialog,
);

interface ProposalCardControlsProps {
  proposal: Proposal;
  actions: ProposalActions;
  /**
   * Disables both triggers, and is handed on to the note dialog, which may already be open when
   * the card becomes busy.
   */
  busy: boolean;
}

/** "Later" and "Dismiss", at the end of a card's head. */
export function ProposalCardControls({ proposal, actions, busy }: ProposalCardControlsProps) {
  const { t } = useTranslation("feed");
  // The opening's key is the dialog's React key, so an opening with a new key mounts a fresh
  // dialog instead of reusing the state of the last one.
  const [noting, openNote, closeNote] = useOpening();
  return (
    <>
      <SnoozeMenu
        disabled={busy}
        onPreset={(preset) => actions.snooze(proposal.id, preset)}
        onPick={(instant) => actions.snoozeUntil(proposal.id, instant)}
      />
      <DropdownMenu>
        <DropdownMenuTrigger asChild disabled={busy}>
          <CardControl icon={X} label={t("proactivity.proposals.dismiss")} />
        </DropdownMenuTrigger>
        <DropdownMenuContent align="end">
          {DISMISS_REASONS.map((reason) => (
            <DropdownMenuItem key={reason} onSelect={() => actions.dismiss(proposal.id, reason)}>
              {t(`proactivity.proposals.reasons.${reason}`)}
            </DropdownMenuItem>
          ))}
          <DropdownMenuSeparator />
          <DropdownMenuItem onSelect={() => openNote()}>
            {t("proactivity.proposals.other.menu")}
          </DropdownMenuItem>
        </DropdownMenuContent>
      </DropdownMenu>
      {noting && (
        <DismissNoteDialog
          key={noting.key}
          proposal={proposal}
          busy={busy}
          onSend={(note) => actions.dismissWithNote(proposal.id, note)}
          onClose={closeNote}
        />
      )}
    </>
  );
}
