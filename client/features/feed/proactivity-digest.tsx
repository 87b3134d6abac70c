/*
 * Greets the user in a dialog with a summary, the open proposals, the briefing and the most urgent
 * tasks. One DigestState from useProactivityDigest feeds the summary, the briefing and the task
 * list, and each handles loading and failure in its own way. The user's capabilities decide which
 * sections are there at all. Removing a row registers a delayed deed, which the same hook watches,
 * so the digest is built anew without that task while the deed waits.
 */
import { Link } from "@tanstack/react-router";
import { Check, CircleAlert, Hand, type LucideIcon, X, Zap } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { screenPaths } from "~/client/base/paths";
import { CardControl } from "~/client/features/proposals/card-frame";
import { ProposalList } from "~/client/features/proposals/proposal-list";
import { formatDayAndMonth } from "~/client/i18n/formats";
import { type Translate, useTranslation } from "~/client/i18n/use-translation";
import { doLater } from "~/client/shared/delayed-deeds";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button, buttonVariants } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { Dialog, DialogDescription, DialogPanel, DialogTitle, focusPanel } from "~/client/ui/dialog";
import { ForeignText } from "~/client/ui/foreign-text";
import { Skeleton } from "~/client/ui/skeleton";
import { TaskBrief } from "./brief/task-brief";
import { type DigestItem, digestSize } from "./digest/digest";
import { type DigestState, removalOf, useProactivityDigest } from "./digest/use-proactivity-digest";
import { TaskStatusBadge } from "./task/task-status-badge";
import { deleteTask, useTaskCapabilities } from "./tasks-api";

/** Before noon one has slept, afterwards one was away. */
const DIGEST_MORNING_BEFORE_HOUR = 12;

/** Greets the user with what the assistant did for them, and with what it needs. */
export function ProactivityDigest({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation("feed");
  const state = useProactivityDigest();
  const { seeCards, seeTasks, ownerActions } = useTaskCapabilities();
  // Read on each render and used for both the date and the greeting, so the two agree. The hour is
  // the device's local one: 11:59 still gives the morning title, 12:00 the later one.
  const now = new Date();
  const title = now.getHours() < DIGEST_MORNING_BEFORE_HOUR ? "morning" : "later";
  return (
    <Dialog open onOpenChange={(stays) => !stays && onClose()}>
      <DialogPanel
        data-back-leaves
        className="max-w-dialog-digest bg-surface-inset"
        onOpenAutoFocus={focusPanel}
      >
        <div className="min-h-0 flex-1 overflow-y-auto overscroll-contain">
          <header className="digest-light flex flex-col items-center px-6 pt-9 pb-8 text-center">
            <BrandEyesMark motion="alive" className="glow-mark w-14.5 text-brand-mark" />
            <p className="mt-4.5 flex items-center gap-1.5 text-muted text-subtitle">
              <Zap aria-hidden className="size-3.5" strokeWidth={1.75} />
              {t("proactivity.eyebrow", { date: formatDayAndMonth(now) })}
            </p>
            <DialogTitle className="mt-1 text-3xl">{t(`proactivity.title.${title}`)}</DialogTitle>
            <DialogDescription className="mt-2">{digestSummary(state, seeTasks, t)}</DialogDescription>
          </header>
          <div className="flex flex-col gap-8 px-6 pb-8">
            {seeCards && <ProposalList />}
            {ownerActions && <BriefingSection state={state} />}
            {seeTasks && <DigestItemList state={state} />}
          </div>
        </div>
        <footer className="flex shrink-0 flex-wrap items-center gap-2 border-border-subtle border-t px-6 py-4">
          <Button onClick={onClose}>{t("proactivity.startDay")}</Button>
          {seeTasks && (
            <Link to={screenPaths.feed} search={{}} className={buttonVariants({ variant: "secondary" })}>
              {t("proactivity.openFeed")}
            </Link>
          )}
          <p className="text-faint text-subtitle max-sm:w-full sm:ms-auto">{t("proactivity.footnote")}</p>
        </footer>
      </DialogPanel>
    </Dialog>
  );
}

/**
 * Picks one line for the dialog's description. The checks run from the least known to the most:
 * the counts may be read only once the state is ready.
 */
function digestSummary(state: DigestState, seeTasks: boolean, t: Translate<"feed">): string {
  // Comes first, because whoever can't see tasks shouldn't be told of their loading, their failure
  // or their number.
  if (!seeTasks) return t("proactivity.summary.cardsOnly");
  if (state.status === "pending") return t("proactivity.summary.loading");
  if (state.status === "error") return t("proactivity.loadError");
  const { digest } = state;
  const { doneCount, awaitingCount, failedCount, briefing } = digest;
  // digestSize counts the briefing too, so quiet means that there is neither a briefing nor a task
  // to tell of.
  if (digestSize(digest) === 0) return t("proactivity.summary.quiet");
  // The briefing isn't part of doneCount, so a sum of zero means that it stands alone.
  if (briefing && doneCount + awaitingCount + failedCount === 0) return t("proactivity.summary.briefingOnly");
  // False when nothing is done, which both picks the wording of the next sentence and lets the
  // filter below drop this one.
  const closed = doneCount > 0 && t("proactivity.summary.closed", { count: doneCount });
  // Two done and three awaiting give the closed sentence followed by the awaiting one. With none
  // done, awaitingOnly has to stand as a sentence by itself. With none awaiting, the user is told
  // that there is nothing to decide.
  const open =
    awaitingCount === 0
      ? t("proactivity.summary.noDecisions")
      : t(closed ? "proactivity.summary.awaiting" : "proactivity.summary.awaitingOnly", {
          count: awaitingCount,
        });
  return [closed, open].filter(Boolean).join(" ");
}

/**
 * Shows nothing while the digest loads or when it failed, as the summary already speaks of both.
 * With a briefId the brief itself is shown and the plain text serves as its fallback; without one
 * the text is all there is.
 */
function BriefingSection({ state }: { state: DigestState }) {
  const { t } = useTranslation("feed");
  const briefing = state.status === "ready" ? state.digest.briefing : null;
  if (!briefing) return null;
  return (
    <section aria-labelledby="digest-briefing">
      <h3 id="digest-briefing" className="pb-2 font-medium text-muted text-subtitle">
        {t("proactivity.briefing")}
      </h3>
      {briefing.briefId ? (
        <TaskBrief compact briefId={briefing.briefId} fallbackText={briefing.text} />
      ) : (
        <p className="wrap-anywhere whitespace-pre-wrap leading-relaxed">
          <bdi>{briefing.text}</bdi>
        </p>
      )}
    </section>
  );
}

/**
 * Of the three parts that read the state, only this one holds room with placeholders while the
 * digest loads.
 */
function DigestItemList({ state }: { state: DigestState }) {
  const { t } = useTranslation("feed");
  if (state.status === "pending") {
    return (
      <div aria-hidden className="flex flex-col gap-2">
        <Skeleton className="h-15 rounded-2xl" />
        <Skeleton className="h-15 rounded-2xl" />
        <Skeleton className="h-15 rounded-2xl" />
      </div>
    );
  }
  // The heading says so.
  if (state.status === "error") return null;
  const { items, moreCount } = state.digest;
  // buildDigest cuts the list from the front, so an empty one means that moreCount is 0 too and no
  // remainder goes untold.
  if (items.length === 0) return null;
  return (
    <div>
      <ul>
        {items.map((item) => (
          <li key={item.task.id}>
            <DigestItemRow item={item} />
          </li>
        ))}
      </ul>
      {moreCount > 0 && (
        <p className="pt-3 text-center text-muted text-subtitle">
          {t("proactivity.more", { count: moreCount })}
        </p>
      )}
    </div>
  );
}

/**
 * Keyed by the digest's statuses, so a status added to DIGEST_STATUS_ORDER won't compile until it
 * has a look here.
 */
const statusLooks: Record<DigestItem["status"], { icon: LucideIcon; colours: string }> = {
  awaiting: { icon: Hand, colours: "bg-feed-status-awaiting-bg text-feed-status-awaiting-text" },
  failed: { icon: CircleAlert, colours: "bg-feed-status-failed-bg text-feed-status-failed-text" },
  done: { icon: Check, colours: "bg-feed-status-done-bg text-feed-status-done-text" },
};

function DigestItemRow({ item: { task, status, source } }: { item: DigestItem }) {
  const { t } = useTranslation("feed");
  // Decides only about the remove button; the row itself needs no more than the right to see
  // tasks.
  const { editTasks } = useTaskCapabilities();
  const { icon: Icon, colours } = statusLooks[status];
  // A summary of mere spaces becomes "" and gets no paragraph.
  const summary = task.summary?.trim();

  // Nothing is taken out of the list here. useProactivityDigest leaves out tasks whose removal is
  // waiting, so the row goes and the next one moves up: with seven to tell, five are listed and
  // two more are counted; after one removal it is five and one.
  function remove() {
    // The name must come from removalOf, since the hook looks for exactly that name. Under another
    // one the row would stay in view while its removal waits.
    doLater(removalOf(task.id), {
      run: (request) => deleteTask({ taskId: task.id }, request),
      // By now the row may be long gone from view, so a failure has to be told in a notice.
      onFailure: (error) => void showFailure(error, "feed:proactivity.clearFailed"),
      whenPageCloses: "drop",
      notice: t("proactivity.cleared"),
      undoLabel: t("proactivity.undo"),
    });
  }

  // A done task carries no badge, its icon being enough. The source is the task's first display
  // tag and is left out when there is none.
  return (
    <article className="-mx-3 flex min-h-15 items-center gap-3 rounded-xl px-3 py-2 has-focus-visible:bg-surface-hover hover:bg-surface-hover">
      <span className={mergeClasses("grid size-8 shrink-0 place-items-center rounded-lg", colours)}>
        <Icon aria-hidden className="size-4.5" strokeWidth={1.75} />
      </span>
      <div className="min-w-0 flex-1">
        {/* Where there is no room for both, the badge goes below the title. */}
        <h4 className="flex flex-wrap items-center gap-x-2 gap-y-1 text-sm">
          <ForeignText className="font-medium">{task.title}</ForeignText>
          {status !== "done" && <TaskStatusBadge status={status} />}
        </h4>
        {summary && (
          <p className="text-muted text-subtitle">
            <ForeignText>{summary}</ForeignText>
          </p>
        )}
      </div>
      {source && <ForeignText className="max-w-40 text-faint text-xs max-sm:hidden">{source}</ForeignText>}
      {editTasks && (
        <CardControl
          icon={X}
          label={t("proactivity.dismiss", { title: task.title })}
          className="-me-2"
          data-focus-next
          onClick={remove}
        />
      )}
    </article>
  );
}
