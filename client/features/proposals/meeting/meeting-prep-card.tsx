/*
 * Draws the card that prepares the user for a meeting. Title, reason and times come from the
 * proposal and its evidence, while people, agenda and files come from the prep that the caller has
 * already read. The card hook supplies the rights, the busy state and the function behind the
 * action buttons. The current minute feeds the countdown in the head, and the agenda folds on its
 * own, apart from the rest of the card.
 */
import { CalendarClock, ChevronDown, ListOrdered } from "lucide-react";
import { formatTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useMinute } from "~/client/shared/use-minute";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { useDisclosure } from "~/client/ui/use-disclosure";
import { IsolatedText } from "../card/isolated-text";
import { minutesUntil } from "../card/minutes-until";
import { CardBox, CardHead, CardText, CardTitle, FactLine } from "../card-frame";
import { cardNames, textIn } from "../proposal/evidence";
import { proposalKindKey } from "../proposal/kind-label";
import { ProposalActionRow } from "../proposal/proposal-action-row";
import { ProposalCardControls } from "../proposal/proposal-card-controls";
import { proposalRingState } from "../proposal/proposal-ring";
import { useProposalCard } from "../proposal/use-proposal-card";
import type { Proposal } from "../proposals-api";
import type { MeetingPrep } from "./prep";
import { PrepFiles } from "./prep-lines";
import { PrepPeople } from "./prep-people";

/**
 * The prep is handed in beside the proposal it was read from, so both must belong to the same
 * card; nothing here compares them.
 */
interface MeetingPrepCardProps {
  proposal: Proposal;
  prep: MeetingPrep;
}

/** Who will be there, what stands open with each of them, and what was said last. */
export function MeetingPrepCard({ proposal, prep }: MeetingPrepCardProps) {
  const { t } = useTranslation("feed");
  const card = useProposalCard(proposal);
  const { title = "", reason, evidence, actions, kind } = proposal;
  const names = cardNames(evidence);
  // Missing or unusable times become empty strings, which leaves the time range out of the facts
  // below.
  const start = textIn(evidence.start) ?? "";
  const end = textIn(evidence.end) ?? "";
  // Null means there is no countdown, and the head then shows the kind alone. Zero gets the
  // wording for a meeting that is on now, and other numbers are passed on as the count.
  const left = minutesUntil(start, useMinute());
  const kindName = t(proposalKindKey(kind));
  // The range needs both ends. The head count shows only for a collapsed list with a known total:
  // an unreadable total is read as 0 and therefore says nothing. With 10:00, 11:00 and a collapsed
  // total of 12, both facts appear with a dot between them.
  const facts = [
    start && end && t("proactivity.prep.timeRange", { start: formatTime(start), end: formatTime(end) }),
    prep.collapsed && prep.total > 0 && t("proactivity.prep.people", { count: prep.total }),
  ].filter(Boolean);
  return (
    <CardBox label={title} weight="soon">
      <CardHead
        ring={proposalRingState(proposal)}
        icon={CalendarClock}
        weight="soon"
        kind={
          left === null
            ? kindName
            : t(left === 0 ? "proactivity.prep.kickerNow" : "proactivity.prep.kicker", {
                kind: kindName,
                count: left,
              })
        }
        controls={
          card.rights.decide && (
            <ProposalCardControls proposal={proposal} actions={card.decisions} busy={card.busy} />
          )
        }
      />
      <CardTitle>
        <IsolatedText text={title} names={names} />
      </CardTitle>
      {facts.length > 0 && <CardText>{facts.join(" · ")}</CardText>}
      {reason && (
        <CardText>
          <IsolatedText text={reason} names={names} />
        </CardText>
      )}
      <PrepAgenda lines={prep.agenda} />
      <PrepPeople prep={prep} />
      <PrepFiles files={prep.files} label={t("proactivity.prep.inviteFiles")} />
      <ProposalActionRow
        actions={actions}
        runnable={card.runnable}
        busy={card.actionsBusy}
        onRun={card.run}
      />
    </CardBox>
  );
}

/** On one line, and as a list when it is opened. */
function PrepAgenda({ lines }: { lines: readonly string[] }) {
  const { t } = useTranslation("feed");
  const { isOpen, button, part } = useDisclosure();
  // Comes after the hooks, since React needs them to run in the same order on each render, even
  // when the agenda goes from empty to filled.
  if (lines.length === 0) return null;
  // While closed, the button carries the agenda joined into one line. Opening removes that line so
  // the words don't stand twice, and the numbered list takes over through the props in part.
  return (
    <div className="mt-2">
      <button
        {...button}
        className={mergeClasses(
          focusRingClass,
          "flex w-full items-center gap-2 rounded-sm hover:text-accent",
        )}
      >
        <span className="flex min-w-0 flex-1 items-baseline text-muted text-subtitle">
          <span className="shrink-0 text-foreground">
            <FactLine icon={ListOrdered}>{t("proactivity.prep.agenda")}</FactLine>
          </span>
          {!isOpen && (
            <>
              <span className="whitespace-pre"> · </span>
              <ForeignText>{lines.join(" · ")}</ForeignText>
            </>
          )}
        </span>
        <ChevronDown
          aria-hidden
          className={mergeClasses(
            "size-4 shrink-0 text-faint transition-transform duration-fast",
            isOpen && "rotate-180",
          )}
        />
      </button>
      <ol {...part} className="list-decimal ps-9 text-muted text-subtitle leading-6 marker:text-faint">
        {lines.map((line, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two lines may be alike
          <li key={place} className="wrap-anywhere">
            <bdi>{line}</bdi>
          </li>
        ))}
      </ol>
    </div>
  );
}
