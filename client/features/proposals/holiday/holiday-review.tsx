/*
 * Runs the dialog in which the owner decides about the pending meetings in two steps. The first
 * edits one choice per meeting, the second sums up those that change something. Both read the same
 * items, so the summary, the counts and what is sent can't drift apart. Approving turns the items
 * into changes and hands them over together with the choices; the dialog closes without waiting
 * for an answer.
 */
import { useState } from "react";
import { formatWallDateTime, formatWallRange, isolated } from "~/client/i18n/formats";
import { RichText } from "~/client/i18n/rich-text";
import { type Translate, useTranslation } from "~/client/i18n/use-translation";
import { parseWallClock } from "~/client/shared/wall-clock";
import { Button } from "~/client/ui/button";
import {
  Dialog,
  DialogContent,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogTitle,
} from "~/client/ui/dialog";
import { useReadable } from "~/client/ui/stray-presses";
import {
  type HolidayChoice,
  type HolidayChoices,
  holidayChange,
  isValidChoice,
  noteGoes,
  startingChoice,
} from "./choice";
import type { HolidayChange } from "./holiday-api";
import { actionIcons, HolidayReviewItem } from "./holiday-review-item";
import { type HolidayMeeting, type HolidayPlan, noteFor } from "./plan";

interface HolidayReviewProps {
  plan: HolidayPlan;
  /** Those that are still to be decided. */
  meetings: readonly HolidayMeeting[];
  /** What was chosen before, where that is to be gone on with. */
  choices: HolidayChoices;
  /** The time zone of the owner's calendar. */
  zone: string;
  /**
   * The choices go along so that the caller can pass them back through the choices prop when a
   * change has to be tried again.
   */
  onApprove: (changes: readonly HolidayChange[], choices: HolidayChoices) => void;
  onClose: () => void;
}

/**
 * First the owner picks what happens to each meeting, then reads exactly that and approves it. The meetings are those of
 * the moment when the dialog opened.
 */
export function HolidayClashReview({
  plan,
  meetings,
  choices,
  zone,
  onApprove,
  onClose,
}: HolidayReviewProps) {
  const { t } = useTranslation("feed");
  // A choice from an earlier try wins over the plan's suggestion. The function runs on the first
  // render only, so a later refresh of the plan doesn't overwrite what the owner is editing.
  const [items, setItems] = useState(() =>
    meetings.map((meeting) => ({ meeting, choice: choices[meeting.id] ?? startingChoice(meeting) })),
  );
  // Going back just clears this, and the items keep their choices. The buttons of the two steps
  // have different keys, so React puts in a new button and doesn't turn "Continue" into "Approve"
  // in place.
  const [isApproving, setApproving] = useState(false);
  const changing = items.filter(({ choice }) => choice.action !== "keep");
  // Kept meetings don't count, as noteFor has no note for them, and neither do emptied notes.
  const notes = items.filter(({ meeting, choice }) => noteGoes(meeting, choice)).length;
  // Only a move can fail this, by lacking a day or by an end that isn't after its start. A single
  // such move holds back the whole step.
  const isReady = items.every(({ choice }) => isValidChoice(choice));

  // Replaces the choice of one meeting and leaves the other items as they are.
  const choose = (id: string, choice: HolidayChoice) =>
    setItems(items.map((item) => (item.meeting.id === id ? { ...item, choice } : item)));

  // Kept meetings are sent as well, each as a "keep", so that they are settled too and not left
  // out. Closing first loses nothing, since the items of this render are still at hand.
  function approve() {
    onClose();
    onApprove(
      items.map(({ meeting, choice }) => holidayChange(meeting, choice, zone)),
      Object.fromEntries(items.map(({ meeting, choice }) => [meeting.id, choice])),
    );
  }

  // Also part of the translation keys for the step line, the title and the description, so a new
  // name here needs new texts.
  const step = isApproving ? "approve" : "choose";
  // The other half of a double click on "Continue" neither approves nor closes what nobody has read.
  const isReadable = useReadable(step, { atFirst: true });
  return (
    <Dialog open onOpenChange={(stays) => !stays && onClose()}>
      <DialogContent
        className="max-w-xl"
        onInteractOutside={(event) => {
          if (!isReadable) event.preventDefault();
        }}
      >
        <DialogHeader>
          <p className="text-faint text-xs">
            {t(`proactivity.holiday.review.${step}Step`, { step: isApproving ? 2 : 1, steps: 2 })}
          </p>
          <DialogTitle>
            {t(`proactivity.holiday.review.${step}Title`, { name: isolated(plan.name), count: items.length })}
          </DialogTitle>
          <DialogDescription>{t(`proactivity.holiday.review.${step}Description`)}</DialogDescription>
        </DialogHeader>
        {isApproving ? (
          <ul className="flex flex-col gap-3">
            {changing.length === 0 && <li>{t("proactivity.holiday.review.nothingChanges")}</li>}
            {changing.map((item) => (
              <HolidayChangeSummary key={item.meeting.id} {...item} />
            ))}
          </ul>
        ) : (
          <ul className="flex flex-col divide-y divide-border-subtle">
            {items.map(({ meeting, choice }) => (
              <HolidayReviewItem
                key={meeting.id}
                plan={plan}
                meeting={meeting}
                choice={choice}
                onChoose={(next) => choose(meeting.id, next)}
              />
            ))}
          </ul>
        )}
        <DialogFooter className="sm:items-center">
          <p className="text-muted text-subtitle max-sm:order-last max-sm:basis-full sm:me-auto">
            {isApproving
              ? t("proactivity.holiday.review.sends", { count: notes })
              : t("proactivity.holiday.review.footerCounts", {
                  changes: t("proactivity.holiday.review.changes", { count: changing.length }),
                  notes: t("proactivity.holiday.review.notes", { count: notes }),
                })}
          </p>
          <Button variant="outline" onClick={isApproving ? () => setApproving(false) : onClose}>
            {t(`proactivity.holiday.review.${isApproving ? "back" : "cancel"}`)}
          </Button>
          {isApproving ? (
            <Button key="approve" aria-disabled={!isReadable} onClick={approve}>
              {t("proactivity.holiday.review.approve")}
            </Button>
          ) : (
            <Button key="continue" disabled={!isReady} onClick={() => setApproving(true)}>
              {t("proactivity.holiday.review.continue")}
            </Button>
          )}
        </DialogFooter>
      </DialogContent>
    </Dialog>
  );
}

interface HolidayItemProps {
  meeting: HolidayMeeting;
  choice: HolidayChoice;
}

/**
 * Says in one sentence what will happen to a meeting. Its present time serves as both when and
 * from, and the chosen day and times as to, whichever of them the wording uses.
 */
function HolidayChangeSummary({ meeting, choice }: HolidayItemProps) {
  const { t } = useTranslation("feed");
  const { action, day, start, end } = choice;
  // The list has already left these out; the check also narrows the action to those that have a
  // summary text.
  if (action === "keep") return null;
  const Icon = actionIcons[action];
  const at = parseWallClock(meeting.start);
  // A start that can't be parsed is shown as it was written, so the sentence keeps a time.
  const when = at ? formatWallDateTime(at.day, at.time) : meeting.start;
  // A move with a note reads "moveNote" and one whose note was emptied reads "move", by the same
  // test that decides what is sent.
  const text = noteGoes(meeting, choice) ? (`${action}Note` as const) : action;
  return (
    <li className="flex items-baseline gap-3">
      <Icon aria-hidden className="size-4 shrink-0 translate-y-0.5 text-faint" />
      <p className="wrap-anywhere min-w-0">
        <RichText
          text={`feed:proactivity.holiday.review.summary.${text}`}
          values={{
            title: isolated(meeting.title),
            when,
            from: when,
            to: formatWallRange(day, start, end),
            who: recipientText(meeting, choice, t),
          }}
          components={{ b: <b className="font-semibold" />, s: <s className="text-muted" /> }}
        />
      </p>
    </li>
  );
}

/**
 * Goes by the plan's note, not by the edited text, because that is where the recipients are.
 * Without a note the count is 0.
 */
function recipientText(meeting: HolidayMeeting, choice: HolidayChoice, t: Translate<"feed">): string {
  const note = noteFor(meeting, choice.action);
  if (note?.via === "decline") return isolated(meeting.organizer || (note.to[0] ?? ""));
  return t("proactivity.holiday.review.guests", { count: note?.to.length ?? 0 });
}
