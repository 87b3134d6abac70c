/*
 * Draws the card for a trip to a meeting in one of two moods: when to leave, or how late one will
 * arrive. `TravelCard` settles the mood once from the proposal's kind and hands it down as
 * `isLate`, which picks the colours, the clock time and the texts in the parts below. The time
 * block, the route and the extras read the same `TripPlan` and hold no state of their own.
 * Deciding, editing a draft and sending run through the shared card and draft hooks. Layout
 * follows the width of the card, by container queries, not that of the window.
 */
import {
  BusFront,
  CarFront,
  CarTaxiFront,
  Coins,
  Footprints,
  Info,
  type LucideIcon,
  Ship,
  TrainFront,
  TramFront,
} from "lucide-react";
import { Fragment } from "react";
import { formatClock, formatNumber, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { PreSendFindings } from "~/client/shared/pre-send/pre-send-findings";
import { travelModeIcons } from "~/client/shared/travel-modes";
import { useMinute } from "~/client/shared/use-minute";
import { mergeClasses } from "~/client/ui/classes";
import { minutesUntil } from "../card/minutes-until";
import { CardBox, CardTitle, FactLine, weightTextClasses } from "../card-frame";
import { ProposalDraftArea } from "../draft/proposal-draft-area";
import { useProposalDraft } from "../draft/use-proposal-draft";
import { ProgressRing, type RingState } from "../progress-ring";
import { ProposalActionRow } from "../proposal/proposal-action-row";
import { ProposalCardControls } from "../proposal/proposal-card-controls";
import { proposalRingState } from "../proposal/proposal-ring";
import { useProposalCard } from "../proposal/use-proposal-card";
import { backToBackKind, type Proposal } from "../proposals-api";
import { type LegMode, type TripPlan, tripCost } from "./trip";
import { legLabel, legName, minutesText, placeName } from "./trip-texts";

interface TravelCardProps {
  proposal: Proposal;
  /**
   * Its plain text fields are empty strings and its counts undefined where the data was missing or
   * malformed, so the parts below test for those two and not for null.
   */
  trip: TripPlan;
}

/** When to leave for a meeting, or how late one will be. The time stands beside the rest where there is room. */
export function TravelCard({ proposal, trip }: TravelCardProps) {
  const { t } = useTranslation("feed");
  const card = useProposalCard(proposal);
  // Builds on `card`, so the hook order matters. `draft.isShown` brings in the draft area, while
  // an open `draft.form` takes the action row away, so that the draft can't be sent from there
  // halfway through an edit.
  const draft = useProposalDraft(card);
  // `readTrip` yields a plan for two kinds of proposal, so whatever isn't back-to-back here is a
  // reminder to leave.
  const isLate = proposal.kind === backToBackKind;
  // The ring is placed twice, in the time block and in the header, with opposite container
  // classes. One of the two shows at any width; changing the breakpoint in one place means
  // changing it in the other.
  const ring = proposalRingState(proposal);
  const heading = t("proactivity.travel.heading", {
    title: isolated(trip.title),
    time: formatClock(trip.start),
  });
  return (
    <CardBox label={heading} weight={isLate ? "late" : "soon"}>
      <div className="flex flex-col @md:flex-row">
        <TravelTimeBlock trip={trip} isLate={isLate} ring={ring} />
        <div className="min-w-0 flex-1">
          <header className="flex min-h-7 items-center gap-2">
            {ring && <ProgressRing ring={ring} className="@max-md:hidden" />}
            <CardTitle className="mt-0 min-w-0">{heading}</CardTitle>
            {card.rights.decide && (
              <span className="absolute end-2 top-2.5 flex @md:static @md:-me-2 @md:ms-auto">
                <ProposalCardControls proposal={proposal} actions={card.decisions} busy={card.busy} />
              </span>
            )}
          </header>
          <TravelRoute trip={trip} isLate={isLate} />
          <TravelExtras trip={trip} isLate={isLate} />
          {draft.isShown && <ProposalDraftArea card={card} draft={draft} />}
          <div className="mt-3 empty:hidden">
            <PreSendFindings findings={card.findings} busy={card.actionsBusy} onFix={card.fixFinding} />
          </div>
          {!draft.form && (
            <ProposalActionRow
              actions={proposal.actions}
              runnable={card.runnable}
              busy={card.actionsBusy}
              unsendable={card.emptiedReply}
              onRun={card.run}
              onEdit={draft.startEditing}
            />
          )}
        </div>
      </div>
    </CardBox>
  );
}

interface TripProps {
  trip: TripPlan;
  isLate: boolean;
}

interface TravelTimeBlockProps extends TripProps {
  /** Stands here where the time is the head of the card, else beside the title. */
  ring: RingState | undefined;
}

function TravelTimeBlock({ trip, isLate, ring }: TravelTimeBlockProps) {
  const { t } = useTranslation("feed");
  const colour = weightTextClasses[isLate ? "late" : "soon"];
  // Worked out even for a late trip, where it goes unused, because `useMinute` is a hook and has
  // to run on every render. It also makes the countdown move on while the card stays open.
  const left = minutesUntil(trip.leave_at, useMinute());
  // `late_minutes` may be undefined; the `typeof` test below then drops the note and leaves the
  // clock time alone.
  const minutes = isLate ? trip.late_minutes : left;
  // Lateness is tested first, so a late trip never reads as "now". With 12 minutes left the note
  // is `inMinutes` with 12, with 0 left it is `now`, and a late trip with `late_minutes` of 8
  // gives `late` with 8.
  const note = isLate ? "late" : left === 0 ? "now" : "inMinutes";
  return (
    <p className="flex shrink-0 flex-wrap items-baseline gap-x-2 pt-1 @md:w-30 @md:flex-col @md:items-start @md:pe-2">
      <span
        className={mergeClasses(
          "flex w-full items-center gap-2 font-medium text-xs rtl:leading-loose",
          colour,
        )}
      >
        {ring && <ProgressRing ring={ring} className="@md:hidden" />}
        {t(isLate ? "proactivity.travel.arrive" : "proactivity.travel.leaveBy")}
      </span>
      <time className="py-1 font-medium text-[1.625rem] leading-none tabular-nums tracking-tight @md:text-3xl">
        {formatClock(isLate ? trip.arrive_at : trip.leave_at)}
      </time>
      {typeof minutes === "number" && (
        <span className={mergeClasses("text-subtitle", colour)}>
          {t(`proactivity.travel.${note}`, { minutes: formatNumber(minutes) })}
        </span>
      )}
    </p>
  );
}

/**
 * Keyed by every `LegMode`, so a mode added to the schema fails the type check until it has an
 * icon here. A mode the schema doesn't know has already become `other`.
 */
const legIcons: Record<LegMode, LucideIcon> = {
  walk: Footprints,
  bus: BusFront,
  tram: TramFront,
  metro: TrainFront,
  monorail: TrainFront,
  ferry: Ship,
  other: CarFront,
};

const lineToStopsClass =
  "@xl:flex-auto @xl:before:h-px @xl:before:flex-1 @xl:before:bg-border-default @xl:after:h-px @xl:after:flex-1 @xl:after:bg-border-default";

/** From here to there: side by side, or one below the other where the card is narrow. */
function TravelRoute({ trip, isLate }: TripProps) {
  const { t } = useTranslation("feed");
  // Drawn only for a way without legs, since each leg brings its own icon. The mode's name is
  // there for screen readers in both cases.
  const Mode = travelModeIcons[trip.mode];
  // For a late trip the second stop shows when the meeting starts, marked as missed, because the
  // arrival already stands large in the time block. Otherwise it shows the arrival. The meeting's
  // `location` wins over the destination's name; `||` is needed there, as a missing location is an
  // empty string.
  return (
    // biome-ignore lint/a11y/useSemanticElements: it groups no fields
    <div
      role="group"
      aria-label={t("proactivity.travel.route")}
      className="mt-1 flex flex-col gap-x-3 gap-y-0.5 text-subtitle @md:flex-row @md:flex-wrap @md:items-center"
    >
      <TravelStop time={formatClock(trip.origin.at)} place={placeName(trip.origin, t)} />
      <div
        className={mergeClasses(
          "ms-[0.1875rem] flex min-w-0 flex-wrap items-center gap-x-1.5 gap-y-1 border-border-strong border-s py-1 ps-4 text-faint text-xs @md:ms-0 @md:border-s-0 @md:p-0",
          trip.legs.length === 0 && lineToStopsClass,
        )}
      >
        <span className="sr-only">{t(`proactivity.travel.mode.${trip.mode}`)}</span>
        {trip.legs.length === 0 && <Mode aria-hidden className="size-3.5 shrink-0" strokeWidth={1.75} />}
        <span className="shrink-0 tabular-nums">{minutesText(trip.minutes, t)}</span>
        {trip.legs.length > 0 && <TravelLegs legs={trip.legs} />}
      </div>
      <TravelStop
        time={formatClock(isLate ? trip.start : trip.arrive_at)}
        place={trip.location || placeName(trip.destination, t)}
        isLate={isLate}
      />
    </div>
  );
}

/**
 * `isLate` defaults to false, so the origin, which doesn't pass it, stays neutral even on a late
 * card. The `bdi` keeps a place name in another script from reordering the time next to it.
 */
function TravelStop({ time, place, isLate = false }: { time: string; place: string; isLate?: boolean }) {
  return (
    <span className="flex min-w-0 items-center gap-2.5">
      <span
        aria-hidden
        className={mergeClasses(
          "size-1.5 shrink-0 rounded-full",
          isLate ? "bg-feed-status-failed" : "bg-muted",
        )}
      />
      <span className={mergeClasses("tabular-nums", isLate && "text-feed-status-failed-text")}>{time}</span>
      <bdi className="min-w-0 truncate text-muted">{place}</bdi>
    </span>
  );
}

function TravelLegs({ legs }: Pick<TripPlan, "legs">) {
  const { t } = useTranslation("feed");
  // With `contents` the list has no box of its own, so its items become flex items of the route's
  // middle part and wrap together with the duration.
  return (
    <ol aria-label={t("proactivity.travel.legs")} className="contents">
      {legs.map((leg, place) => {
        const Icon = legIcons[leg.mode];
        // The full label serves the tooltip and screen readers; the short text on show is hidden
        // from the latter, so nothing is read twice. A walk has an empty `legName`, so a walk of 5
        // minutes shows just "5". Unknown minutes drop out, but 0 stays, being a non-empty string
        // once formatted.
        const label = legLabel(leg, t);
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: two parts of a way may be alike
          <Fragment key={place}>
            {place > 0 && <li aria-hidden className="h-px w-2 bg-border-strong" />}
            <li
              title={label}
              className={mergeClasses(
                "flex items-center gap-1 whitespace-nowrap tabular-nums",
                leg.mode !== "walk" &&
                  "rounded-md px-1.5 py-0.5 text-muted ring-1 ring-border-default ring-inset",
              )}
            >
              <Icon aria-hidden className="size-3.5 shrink-0" strokeWidth={1.75} />
              <span className="sr-only">{label}</span>
              <span aria-hidden>
                {[legName(leg, t), leg.minutes !== undefined && formatNumber(leg.minutes)]
                  .filter(Boolean)
                  .join(" ")}
              </span>
            </li>
          </Fragment>
        );
      })}
    </ol>
  );
}

/** That no way was found, and what this one costs. Whoever is late has other worries. */
function TravelExtras({ trip, isLate }: TripProps) {
  const { t } = useTranslation("feed");
  // Left undefined for a late trip, which hides both cost lines; the note on a missing route still
  // shows. A taxi fare between 40 and 60 gives 50, and a car trip with 0 gates gives no cost at
  // all.
  const cost = isLate ? undefined : tripCost(trip);
  return (
    <div className="mt-1 flex flex-wrap gap-x-4 text-muted empty:hidden">
      {trip.fallback && <FactLine icon={Info}>{t("proactivity.travel.noRoute")}</FactLine>}
      {cost?.kind === "salik" && (
        <FactLine icon={Coins}>{t("proactivity.travel.salik", { gates: formatNumber(cost.gates) })}</FactLine>
      )}
      {cost?.kind === "fare" && (
        <FactLine icon={CarTaxiFront}>
          {t("proactivity.travel.fare", { aed: formatNumber(cost.aed) })}
        </FactLine>
      )}
    </div>
  );
}
