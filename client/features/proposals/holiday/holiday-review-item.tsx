/*
 * Lets the owner decide about one meeting: what happens to it, when it moves to and what the note
 * says. Nothing is stored here. Every control builds a complete new choice and passes it to
 * onChoose, and the result comes back as the choice prop. The rules for start, end, length and
 * note sit in the functions of "./choice", so the fields stay in step as long as changes go
 * through these.
 */
import { CalendarDays, CalendarX, Check, CornerUpRight, type LucideIcon, UserX } from "lucide-react";
import { formatCalendarDay, formatWallTime, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { DayPopover } from "~/client/shared/day-popover";
import { minutesOfTime, parseDateKey } from "~/client/shared/times";
import { halfHourSlots, parseWallClock } from "~/client/shared/wall-clock";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { FieldError } from "~/client/ui/field";
import { LabelledField } from "~/client/ui/labelled-field";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { OptionSelect } from "~/client/ui/option-select";
import { Textarea } from "~/client/ui/textarea";
import {
  availability,
  chooseAction,
  chooseEnd,
  chooseStart,
  type HolidayChoice,
  isValidChoice,
} from "./choice";
import { DayTile } from "./day-tile";
import type { HolidayAction } from "./holiday-api";
import { type HolidayMeeting, type HolidayPlan, noteFor } from "./plan";

/**
 * Shared by the buttons here and the summary in the second step, so an action looks the same in
 * both. The Record type makes a new action fail to compile until it has an icon.
 */
export const actionIcons: Record<HolidayAction, LucideIcon> = {
  move: CornerUpRight,
  cancel: CalendarX,
  decline: UserX,
  keep: Check,
};

/**
 * Limits what can be typed into the note; a suggested text isn't cut to it.
 */
const noteMax = 5000;

interface HolidayReviewItemProps {
  plan: HolidayPlan;
  meeting: HolidayMeeting;
  choice: HolidayChoice;
  /**
   * Takes the whole choice, not just the part that changed, because the caller puts it in place of
   * the old one.
   */
  onChoose: (choice: HolidayChoice) => void;
}

/**
 * The buttons come from the meeting's own options, so an action that isn't among them can't be
 * picked. Picking another action replaces the body with the note suggested for it, and text typed
 * before is lost; pressing the active one again gives back the same choice and keeps the text.
 */
export function HolidayReviewItem({ plan, meeting, choice, onChoose }: HolidayReviewItemProps) {
  const { t } = useTranslation("feed");
  const { title, mine, organizer, people, options } = meeting;
  const timeOf = (moment: string) => formatWallTime(parseWallClock(moment)?.time ?? "");
  // The count of guests is false for somebody else's meeting or one without people, and the filter
  // drops it so that no stray separator appears.
  const facts = [
    t("proactivity.holiday.review.timeRange", { start: timeOf(meeting.start), end: timeOf(meeting.end) }),
    mine
      ? t("proactivity.holiday.review.youOrganise")
      : t("proactivity.holiday.review.organises", { name: isolated(organizer) }),
    mine && people.length > 0 && t("proactivity.holiday.review.guests", { count: people.length }),
  ].filter(Boolean);
  return (
    <li className="flex flex-col gap-3 py-4 first:pt-0 last:pb-0">
      <div className="flex items-center gap-3">
        <DayTile moment={meeting.start} />
        <div className="min-w-0">
          <h3 className="wrap-anywhere font-medium">
            <bdi>{title}</bdi>
          </h3>
          <p className="text-muted text-subtitle">{facts.join(" · ")}</p>
        </div>
      </div>
      <SegmentedGroup label={t("proactivity.holiday.review.actionsLabel", { title: isolated(title) })}>
        {options.map((action) => {
          const Icon = actionIcons[action];
          return (
            <NavPill
              key={action}
              active={action === choice.action}
              className="max-sm:gap-1 max-sm:px-2!"
              onClick={() => onChoose(chooseAction(meeting, choice, action))}
            >
              <Icon aria-hidden className="size-3.5" />
              {t(`proactivity.holiday.review.actions.${action}`)}
            </NavPill>
          );
        })}
      </SegmentedGroup>
      {choice.action === "move" && (
        <HolidayMoveEditor plan={plan} meeting={meeting} choice={choice} onChoose={onChoose} />
      )}
      {choice.action !== "keep" && <HolidayNoteField meeting={meeting} choice={choice} onChoose={onChoose} />}
    </li>
  );
}

/**
 * The text can be edited only where the plan has a note for the chosen action. Without one there
 * is no field, just a line that says so. Emptying the field is how the owner leaves a note out.
 */
function HolidayNoteField({ meeting, choice, onChoose }: Omit<HolidayReviewItemProps, "plan">) {
  const { t } = useTranslation("feed");
  const note = noteFor(meeting, choice.action);
  if (!note) {
    return <p className="text-muted text-subtitle">{t("proactivity.holiday.review.noNote")}</p>;
  }
  // A note that goes with declining has one reader, the organiser, or the first address when the
  // organiser's name is empty. Other notes are labelled with the number of recipients.
  const label =
    note.via === "decline"
      ? t("proactivity.holiday.review.noteToPerson", {
          name: isolated(meeting.organizer || (note.to[0] ?? "")),
        })
      : t("proactivity.holiday.review.noteToGuests", { count: note.to.length });
  return (
    <LabelledField label={label} help={t("proactivity.holiday.review.noteHint")}>
      {(control) => (
        <Textarea
          {...control}
          dir="auto"
          maxLength={noteMax}
          value={choice.body}
          onChange={({ target }) => onChoose({ ...choice, body: target.value })}
        />
      )}
    </LabelledField>
  );
}

/**
 * The keys are the possible answers of availability and also the ends of the translation keys
 * below.
 */
const availabilityLooks = {
  free: "text-feed-status-done-text",
  busy: "text-feed-status-awaiting-text",
  unchecked: "text-muted",
} as const;

/** The new day and times of a meeting that moves. */
function HolidayMoveEditor({ plan, meeting, choice, onChoose }: HolidayReviewItemProps) {
  const { t } = useTranslation("feed");
  // The end is offered only after the start: with a start of 10:00, neither 09:30 nor 10:00 is in
  // its list. A new start takes the end along by the length, while a new end sets the length.
  const { start, end } = choice;
  // Holds for the suggested slot alone. With 10:00 to 11:00 suggested, a start of 10:30 makes it
  // "unchecked", and going back to 10:00 brings the first answer back, since the end follows.
  const state = availability(meeting, choice);
  return (
    <div className="flex flex-col gap-2">
      <div className="flex flex-wrap gap-2">
        <DayChoice plan={plan} day={choice.day} onPick={(day) => onChoose({ ...choice, day })} />
        <TimeChoice
          label={t("proactivity.holiday.review.start")}
          value={start}
          times={halfHourSlots(start)}
          onPick={(time) => onChoose(chooseStart(choice, time))}
        />
        <TimeChoice
          label={t("proactivity.holiday.review.end")}
          value={end}
          times={halfHourSlots(end).filter((time) => minutesOfTime(time) > minutesOfTime(start))}
          onPick={(time) => onChoose(chooseEnd(choice, time))}
        />
      </div>
      {isValidChoice(choice) ? (
        <p className={mergeClasses("text-subtitle", availabilityLooks[state])}>
          {t(`proactivity.holiday.review.${state}`)}
        </p>
      ) : (
        <FieldError>{t("proactivity.holiday.review.endBeforeStart")}</FieldError>
      )}
    </div>
  );
}

interface DayChoiceProps {
  plan: HolidayPlan;
  day: string;
  onPick: (day: string) => void;
}

/** Any day but those off. */
function DayChoice({ plan, day, onPick }: DayChoiceProps) {
  const { t } = useTranslation("feed");
  const label = t("proactivity.holiday.review.day");
  // Both ends are needed to bar the days off. If either can't be parsed, every day stays open to
  // choice.
  const [from, to] = [parseDateKey(plan.first_day), parseDateKey(plan.last_day)];
  return (
    <DayPopover label={label} day={day} except={from && to ? { from, to } : undefined} onPick={onPick}>
      <Button variant="outline" aria-label={`${label}: ${formatCalendarDay(day)}`}>
        <CalendarDays aria-hidden />
        {formatCalendarDay(day)}
      </Button>
    </DayPopover>
  );
}

interface TimeChoiceProps {
  label: string;
  value: string;
  times: readonly string[];
  onPick: (time: string) => void;
}

/**
 * The options pair the plain time with its formatted text, so onPick gets the plain one, which
 * minutesOfTime can work with, whatever the language shows.
 */
function TimeChoice({ label, value, times, onPick }: TimeChoiceProps) {
  return (
    <OptionSelect
      aria-label={label}
      value={value}
      options={times.map((time) => [time, formatWallTime(time)] as const)}
      onChange={onPick}
    />
  );
}
