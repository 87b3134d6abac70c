/*
 * Shows the notes of the status and card kind that the address names, with tabs and a kind filter
 * above them. A change of tab or kind goes into the address, comes back through
 * useCardFeedbackAddress and makes a new query; neither is held in state here. Both also clear
 * item, so that a note picked under the former filter isn't looked for under the next. The loaded
 * items go to NoteQueue, which puts a single note on screen.
 */
import { CheckCheck, Inbox } from "lucide-react";
import { useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { focusRingClass } from "~/client/ui/classes";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { CARD_FEEDBACK_STATUSES, type CardFeedbackStatus } from "../card-feedback-search";
import { type FeedbackItem, useCardFeedbackQuery } from "../endpoints/card-feedback";
import { FilterRow } from "../parts/filter-row";
import { CardKindFilter } from "./card-kind-filter";
import { FeedbackDetail } from "./feedback-detail";
import { FeedbackPager } from "./feedback-pager";
import { TabLinks } from "./tab-links";
import { useCardFeedbackAddress } from "./use-card-feedback-address";
import { useOpenNote } from "./use-open-note";

/** The notes of one status, one after another. */
export function FeedbackQueueView() {
  const { t } = useTranslation("admin");
  const { status, kind } = useCardFeedbackAddress();
  const changeAddress = useChangeAddress();
  const { data, error, refetch } = useCardFeedbackQuery({ status, kind });
  // What is known of the tabs stays while the notes of another one load, or don't.
  const [known, setKnown] = useState(data);
  // Setting state while rendering makes React render again at once with the new value, and the
  // comparison stops it after that pass. While data is undefined, nothing is set, so the tab
  // counts and the kinds don't drop to empty.
  if (data && data !== known) setKnown(data);
  // Data is looked at before the error, so the queue stays whenever there are items to show, even
  // if an error is set too. The key on NoteQueue joins status and kind, as in "pending undefined"
  // without a kind, and another pair mounts a new queue that keeps no state of the former one.
  return (
    <>
      <FilterRow
        end={
          <CardKindFilter
            value={kind}
            kinds={known?.kinds ?? []}
            onChange={(chosen) => changeAddress({ kind: chosen, item: undefined })}
          />
        }
      >
        <TabLinks
          label={t("cardFeedback.statuses.label")}
          replace
          tabs={CARD_FEEDBACK_STATUSES.map((one) => ({
            text: t(`cardFeedback.statuses.${one}`),
            count: known?.counts[one],
            isCurrent: one === status,
            search: { status: one, item: undefined },
          }))}
        />
      </FilterRow>
      {data ? (
        <NoteQueue key={`${status} ${kind}`} status={status} items={data.items} />
      ) : error ? (
        <LoadError
          title={t("cardFeedback.error")}
          description={t(errorMessageKey(error))}
          onRetry={() => void refetch()}
        />
      ) : (
        <div aria-busy className="mt-10">
          <Skeleton className="h-86 rounded-2xl" />
        </div>
      )}
    </>
  );
}

interface NoteQueueProps {
  status: CardFeedbackStatus;
  items: readonly FeedbackItem[];
}

function NoteQueue({ status, items }: NoteQueueProps) {
  const { t } = useTranslation("admin");
  const queue = useOpenNote(items, useCardFeedbackAddress().item);
  // An empty pending list means that the work is done and gets the check mark; the other statuses
  // get the plain empty message.
  if (!queue.note) {
    return status === "pending" ? (
      <EmptyMessage
        picture={<CheckCheck aria-hidden className="size-6 text-feed-status-done" strokeWidth={1.5} />}
        title={t("cardFeedback.empty.pendingList")}
      />
    ) : (
      <EmptyMessage icon={Inbox} title={t("cardFeedback.empty.list")} />
    );
  }
  // The detail is keyed by the note's id, so state held in it starts afresh with each note and
  // can't be applied to the next one.
  return (
    <>
      <FeedbackPager queue={queue} hasShortcuts={status === "pending"} />
      <section
        tabIndex={-1}
        aria-label={t("cardFeedback.detail.label")}
        className={`mt-2 rounded-2xl bg-surface-raised shadow-raised ring-1 ring-border-default ${focusRingClass}`}
      >
        <FeedbackDetail key={queue.note.id} note={queue.note} afterDecide={queue.afterDecide} />
      </section>
    </>
  );
}
