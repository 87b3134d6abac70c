/*
 * Shows a holiday proposal as a card in which each meeting has a row with its present state. The
 * proposal and its plan go through useHolidayClash, and its answer decides the rest: the rows, the
 * failures and whether there is still something to approve. As long as there is, the owner can
 * open the review or keep all pending meetings at once, and both ways end in clash.send. Otherwise
 * the card offers just those of the proposal's own actions that open something.
 */
import { CalendarX, Check } from "lucide-react";
import { useState } from "react";
import { apiErrorKeyForCode } from "~/client/api/error-texts";
import { formatNumber, formatWallDateTime, isolated } from "~/client/i18n/formats";
import { type Translate, useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { parseWallClock } from "~/client/shared/wall-clock";
import { mergeClasses } from "~/client/ui/classes";
import { Spinner } from "~/client/ui/spinner";
import { IsolatedText } from "../card/isolated-text";
import { CardActions, CardBox, CardButton, CardHead, CardText, CardTitle } from "../card-frame";
import { cardNames } from "../proposal/evidence";
import { proposalKindKey } from "../proposal/kind-label";
import { ProposalActionRow } from "../proposal/proposal-action-row";
import { ProposalCardControls } from "../proposal/proposal-card-controls";
import { proposalRingState } from "../proposal/proposal-ring";
import { useProposalCard } from "../proposal/use-proposal-card";
import type { Proposal } from "../proposals-api";
import { DayTile } from "./day-tile";
import type { HolidayMeeting, HolidayPlan, HolidayRowStatus } from "./plan";
import { useHolidayClash } from "./use-holiday-clash";

/**
 * Loaded through a dynamic import, so the dialog's code stays apart from that of the card.
 */
const HolidayClashReview = lazyLayer(
  ["feed"],
  async () => (await import("./holiday-review")).HolidayClashReview,
);

interface HolidayClashCardProps {
  proposal: Proposal;
  plan: HolidayPlan;
}

/** Meetings that fall on days off, and what becomes of each once the owner has approved it. */
export function HolidayClashCard({ proposal, plan }: HolidayClashCardProps) {
  const { t } = useTranslation("feed");
  const card = useProposalCard(proposal);
  // What a review sends comes back here too: clash.refused is handed to the next review as its
  // choices, so a meeting found there starts from what the owner picked and not from the
  // suggestion.
  const clash = useHolidayClash(card, plan);
  // The dialog is mounted only while this is true. Each opening therefore builds its items anew
  // from the meetings pending by then.
  const [isReviewing, setReviewing] = useState(false);
  const closeReview = () => setReviewing(false);
  const { title = "", evidence, actions, kind } = proposal;
  const { canApprove, pending, busy } = clash;
  const weight = canApprove ? "soon" : "calm";
  // Empty when there is no progress to tell; the head then shows the kind's name alone.
  const state = progressText(plan.meetings.length, pending.length, clash.approving, t);
  const kindName = t(proposalKindKey(kind));
  return (
    <CardBox label={title} weight={weight}>
      <div aria-live="polite">
        <CardHead
          ring={proposalRingState(proposal)}
          icon={CalendarX}
          weight={weight}
          kind={state ? t("proactivity.holiday.kicker", { kind: kindName, state }) : kindName}
          controls={
            card.rights.decide && (
              <ProposalCardControls proposal={proposal} actions={card.decisions} busy={busy} />
            )
          }
        />
      </div>
      <CardTitle>
        <IsolatedText text={title} names={cardNames(evidence)} />
      </CardTitle>
      {canApprove && <CardText>{t("proactivity.holiday.untilApproved")}</CardText>}
      <ul className="mt-3 flex flex-col gap-2">
        {clash.rows.map(({ meeting, status }) => (
          <HolidayMeetingRow key={meeting.id} meeting={meeting} status={status} />
        ))}
      </ul>
      <HolidayFailures {...clash} />
      {canApprove ? (
        <CardActions>
          <CardButton lead aria-disabled={busy} onClick={() => setReviewing(true)}>
            {t("proactivity.holiday.review", { count: pending.length })}
          </CardButton>
          <CardButton
            aria-disabled={busy}
            onClick={() => clash.send(pending.map(({ id }) => ({ meeting: id, action: "keep" })))}
          >
            {t("proactivity.holiday.keepAll")}
          </CardButton>
        </CardActions>
      ) : (
        <ProposalActionRow
          actions={actions}
          runnable={card.runnable.filter((index) => actions[index]?.kind === "open")}
          busy={card.actionsBusy}
          onRun={card.run}
        />
      )}
      {isReviewing && (
        <HolidayClashReview
          plan={plan}
          meetings={pending}
          choices={clash.refused}
          zone={clash.zone}
          onApprove={clash.send}
          onClose={closeReview}
        />
      )}
    </CardBox>
  );
}

/**
 * With 5 meetings of which 2 are pending, 3 are done and the text tells 3 of 5. With 5 or 0
 * pending there is no text, as nothing has been done yet or nothing is left.
 */
function progressText(total: number, pending: number, approving: boolean, t: Translate<"feed">): string {
  // Comes before the counting, so a running approval is named even when part of the meetings is
  // already done.
  if (approving) return t("proactivity.holiday.approving");
  const done = total - pending;
  return done > 0 && pending > 0
    ? t("proactivity.holiday.progress", { done: formatNumber(done), total: formatNumber(total) })
    : "";
}

interface HolidayMeetingRowProps {
  meeting: HolidayMeeting;
  status: HolidayRowStatus;
}

function HolidayMeetingRow({ meeting, status }: HolidayMeetingRowProps) {
  const { t } = useTranslation("feed");
  // A meeting that was kept or is gone counts as done, but nothing was changed for it, so it gets
  // neither the tick nor the colour of success.
  const isChanged = status.kind === "done" && !["kept", "gone"].includes(status.state);
  return (
    <li className="flex items-center gap-3">
      <DayTile moment={meeting.start} />
      <span className="min-w-0 text-subtitle leading-snug rtl:leading-normal">
        <span className="block truncate">
          <bdi>{meeting.title}</bdi>
        </span>
        <span
          className={mergeClasses(
            "flex items-center gap-1.5 text-muted",
            isChanged && "text-feed-status-done-text",
            status.kind === "failed" && "text-feed-status-failed-text",
          )}
        >
          {status.kind === "sending" && <Spinner className="size-3.5" />}
          {isChanged && <Check aria-hidden className="size-3.5" />}
          {statusText(status, t)}
        </span>
      </span>
    </li>
  );
}

/**
 * The kinds are told apart in order: sending and failed have no time, so they must be dealt with
 * before status.at is read.
 */
function statusText(status: HolidayRowStatus, t: Translate<"feed">): string {
  if (status.kind === "sending" || status.kind === "failed") {
    return t(`proactivity.holiday.status.${status.kind}.${status.action}`);
  }
  // Without a readable time, when stays empty and the plain wording is used further down, so a row
  // never shows a broken date.
  const at = parseWallClock(status.at ?? "");
  const when = at && formatWallDateTime(at.day, at.time);
  // Only a moved meeting names its time. A cancelled one, for example, takes the key
  // "cancelledPlain", and so does a moved one without a time with "movedPlain".
  if (status.kind === "done") {
    return when && status.state === "moved"
      ? t("proactivity.holiday.status.moved", { when })
      : t(`proactivity.holiday.status.${status.state}Plain`);
  }
  if (when && status.action === "move") return t("proactivity.holiday.planned.move", { when });
  // Among the planned actions, declining alone has a wording for its note. A cancellation with a
  // note still reads "cancelPlain".
  if (status.hasNote && status.action === "decline") return t("proactivity.holiday.planned.declineNote");
  return t(`proactivity.holiday.planned.${status.action}Plain`);
}

/** What couldn't be done and why, with another try. */
function HolidayFailures({
  failures,
  unsentNotes,
  retry,
  busy,
}: Pick<ReturnType<typeof useHolidayClash>, "failures" | "unsentNotes" | "retry" | "busy">) {
  const { t } = useTranslation("feed");
  // An alert is rendered only with something in it. Unsent notes count as well, although their
  // meetings were changed.
  if (failures.length === 0 && unsentNotes.length === 0) return null;
  // The button names the action when a single change is to be tried again and uses the wording for
  // many from two on. An empty list leaves only undefined, and then there is no button.
  const [only, ...others] = retry?.changes ?? [];
  return (
    <div role="alert" className="mt-3 flex flex-col items-start gap-1.5 text-subtitle">
      {failures.map(({ meeting, action, code = "" }) => (
        <p key={meeting.id} className="wrap-anywhere text-feed-status-failed-text">
          {t(`proactivity.holiday.failure.${action}`, {
            title: isolated(meeting.title),
            reason: t(apiErrorKeyForCode(code) ?? "errors:common.unexpected"),
          })}{" "}
          {t("proactivity.holiday.failure.nothingChanged")}
        </p>
      ))}
      {unsentNotes.map(({ id, title }) => (
        <p key={id} className="wrap-anywhere text-feed-status-awaiting-text">
          {t("proactivity.holiday.failure.noteFailed", { title: isolated(title) })}
        </p>
      ))}
      {retry && only && (
        <CardButton className="-ms-3.5" aria-disabled={busy} onClick={retry.send}>
          {t(`proactivity.holiday.failure.retry.${others.length > 0 ? "many" : only.action}`)}
        </CardButton>
      )}
    </div>
  );
}
