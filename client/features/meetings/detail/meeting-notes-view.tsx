/*
 * Draws the notes of a meeting section by section: summary, key points, decisions, action items,
 * open questions and a follow-up message. Each section tests its own part, so notes with nothing
 * but a summary show one heading. The follow-up can be copied, and an action item with a task
 * links to it.
 */
import { Link } from "@tanstack/react-router";
import { showNotice } from "~/client/api/notices";
import { screenPaths } from "~/client/base/paths";
import { toast } from "~/client/base/toast";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { textLinkClass } from "~/client/shared/outside-link";
import { Button } from "~/client/ui/button";
import { useCopyToClipboard } from "~/client/ui/copy-to-clipboard";
import type { MeetingActionItem, MeetingNotes } from "../meetings-api";
import { MeetingBulletList, MeetingSection } from "./meeting-section";

/**
 * Pairs a field of the notes with the key of its heading, in the order in which they are drawn.
 * `as const` keeps the literal names, so that `notes[list]` and `t(title)` are checked by type.
 * Open questions stand apart because they come after the action items.
 */
const lists = [
  ["key_points", "detail.keyPoints"],
  ["decisions", "detail.decisions"],
] as const;

/** What the service wrote of a meeting. A part with nothing in it is left out. */
export function MeetingNotesView({ notes }: { notes: MeetingNotes }) {
  const { t } = useTranslation("meetings");
  return (
    <div className="flex max-w-prose flex-col gap-6">
      {notes.summary && (
        <MeetingSection title={t("detail.summary")}>
          <p className="wrap-anywhere text-base leading-relaxed">
            <bdi>{notes.summary}</bdi>
          </p>
        </MeetingSection>
      )}
      {lists.map(
        ([list, title]) =>
          notes[list].length > 0 && (
            <MeetingSection key={list} title={t(title)}>
              <MeetingBulletList items={notes[list]} />
            </MeetingSection>
          ),
      )}
      {notes.action_items.length > 0 && (
        <MeetingSection title={t("detail.actionItems")}>
          <ul className="flex flex-col gap-3">
            {notes.action_items.map((item, position) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two people may do the same.
              <ActionItem key={position} item={item} />
            ))}
          </ul>
        </MeetingSection>
      )}
      {notes.open_questions.length > 0 && (
        <MeetingSection title={t("detail.openQuestions")}>
          <MeetingBulletList items={notes.open_questions} />
        </MeetingSection>
      )}
      {notes.follow_up && <FollowUp message={notes.follow_up} />}
    </div>
  );
}

/**
 * Shows what is to be done, and below it who does it, by when and where its task is, as far as
 * these are known.
 */
function ActionItem({ item: { text, owner, due, task_id: taskId } }: { item: MeetingActionItem }) {
  const { t } = useTranslation("meetings");
  // Missing facts are filtered out before joining, so no dot is left over: an owner without a date
  // gives the owner alone, and neither gives an empty text. Both values are isolated, so that a
  // name in another writing direction doesn't reorder the line.
  const facts = [owner && isolated(owner), due && t("detail.due", { date: isolated(due) })]
    .filter(Boolean)
    .join(" · ");
  // The dot before the link needs a fact and a task; a task alone starts the line with its link.
  return (
    <li className="wrap-anywhere">
      <bdi>{text}</bdi>
      <p className="text-muted text-subtitle">
        {facts}
        {facts && taskId && " · "}
        {taskId && (
          <Link to={screenPaths.task} params={{ taskId }} className={textLinkClass}>
            {t("detail.inFeed")}
          </Link>
        )}
      </p>
    </li>
  );
}

function FollowUp({ message }: { message: string }) {
  const { t } = useTranslation("meetings");
  const { copy } = useCopyToClipboard();
  // `copy` answers whether it worked, and the user is told either way. The text for a failure is
  // taken from the chat's translations, hence the prefix in its key.
  async function copyMessage() {
    if (await copy(message)) toast.success(t("detail.copied"));
    else await showNotice("error", "chat:markdown.copyFailed");
  }
  return (
    <MeetingSection title={t("detail.followUp")}>
      <p className="wrap-anywhere mb-2 whitespace-pre-wrap rounded-xl border border-border-default px-4 py-3 leading-relaxed">
        <bdi>{message}</bdi>
      </p>
      <Button variant="outline" size="sm" onClick={() => void copyMessage()}>
        {t("detail.copyFollowUp")}
      </Button>
    </MeetingSection>
  );
}
