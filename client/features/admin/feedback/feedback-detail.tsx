/*
 * Lays out one note from top to bottom: its author and age, the text, the card it is about, and
 * below a line the panel for its decision. The note is passed down whole to the parts that need
 * more of it, and afterDecide goes on untouched to whichever panel is shown. Nothing is fetched or
 * changed in this component itself.
 */
import { Quote } from "lucide-react";
import { formatAge } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { rtlMirrorClass } from "~/client/ui/classes";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { CardChip } from "./card-chip";
import { DecidedFeedbackPanel } from "./decided-feedback-panel";
import { LessonDecisionPanel } from "./lesson-decision-panel";
import { LessonsInPlace } from "./lessons-in-place";
import { NoteAuthorAvatar } from "./note-author-avatar";
import type { FeedbackPanelProps } from "./use-note-actions";

/** Who wrote a note, what it says, about which card, and what becomes of it. */
export function FeedbackDetail({ note, afterDecide }: FeedbackPanelProps) {
  const { t } = useTranslation("admin");
  const { account, member_name, status } = note;
  // An account without an address gets a translated text instead, which the avatar receives as its
  // name too.
  const name = account.email ?? t("cardFeedback.noEmail");
  // Both panels take the same props, so one variable can hold either. When the status leaves
  // "pending", React sees another component type and mounts the other panel afresh, so state kept
  // inside the first one is lost.
  const Panel = status === "pending" ? LessonDecisionPanel : DecidedFeedbackPanel;
  return (
    <>
      <div className="p-4 md:p-6">
        <div className="flex flex-wrap items-center gap-x-3 gap-y-1">
          <NoteAuthorAvatar name={name} via={member_name} />
          <p className="min-w-0 flex-1 basis-48 text-sm">
            <span className="font-medium">
              <TextWithAddress>{name}</TextWithAddress>
            </span>{" "}
            <span className="whitespace-nowrap text-faint">
              {t("cardFeedback.after", { text: formatAge(note.created_at) })}
            </span>
          </p>
          <LessonsInPlace note={note} />
        </div>
        <div className="mt-4 flex gap-3">
          <Quote
            aria-hidden
            className={`mx-2 mt-1.5 size-4 shrink-0 text-faint ${rtlMirrorClass}`}
            strokeWidth={1.75}
          />
          <p
            dir="auto"
            className="min-w-0 max-w-[65ch] whitespace-pre-wrap text-lg leading-relaxed wrap-anywhere"
          >
            {note.note}
          </p>
        </div>
        <div className="mt-4 md:ms-11">
          <CardChip note={note} />
        </div>
      </div>
      <div className="border-border-subtle border-t p-4 md:p-6 md:pt-5">
        <Panel note={note} afterDecide={afterDecide} />
      </div>
    </>
  );
}
