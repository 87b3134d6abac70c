/*
 * Shows one meeting by the id in the route, or says why it can't. The query result is sorted into
 * four cases: the meeting, gone, failed and still loading. One actions object serves both the
 * delete button in the header and the detail below, so both see the same busy state.
 */
import { Link, useParams } from "@tanstack/react-router";
import { ArrowLeft, Trash2 } from "lucide-react";
import { isNotFound } from "~/client/api/errors";
import { screenPaths } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { buttonVariants } from "~/client/ui/button";
import { rtlMirrorClass } from "~/client/ui/classes";
import { ContentShell } from "~/client/ui/content-shell";
import { EmptyMessage } from "~/client/ui/empty-state";
import { IconButton } from "~/client/ui/icon-button";
import { LoadError } from "~/client/ui/load-error";
import { PageHeader } from "~/client/ui/page-header";
import { Skeleton } from "~/client/ui/skeleton";
import { MeetingDetail } from "./detail/meeting-detail";
import { useMeetingActions } from "./detail/use-meeting-actions";
import { MeetingConfirmDialog } from "./list/meeting-confirm-dialog";
import { useMeeting } from "./meetings-api";

/** One meeting: its notes, the user's own, and what was said. */
export function MeetingDetailScreen() {
  const { t } = useTranslation("meetings");
  // With strict off, the parameters aren't tied to one route and the id may be missing by type,
  // hence the empty default.
  const { meetingId = "" } = useParams({ strict: false });
  const { data, error, refetch } = useMeeting(meetingId);
  // Told apart from other errors because the query keeps its last data when a later read fails: a
  // meeting deleted meanwhile would otherwise stay on screen.
  const isGone = isNotFound(error);
  // Whatever else becomes of a later read, what is on screen and what was typed there stays.
  const meeting = isGone ? undefined : data;
  // Built from the id, not the meeting, so the hook runs in every render, also before there is
  // data.
  const actions = useMeetingActions(meetingId);
  // The order of the cases matters. The meeting comes first, so when a repeated read fails on the
  // network, the data is still there and the detail stays, not the error. The error shows only
  // with nothing to display, and the skeleton only before any answer. The key remounts the detail
  // for another meeting, so its local state isn't carried over.
  return (
    <>
      <PageHeader
        title={meeting ? meeting.title || t("untitled") : t("title")}
        leading={
          <Link
            to={screenPaths.meetings}
            aria-label={t("detail.back")}
            className={buttonVariants({ variant: "ghost", size: "icon-sm", className: "-ms-2 text-muted" })}
          >
            <ArrowLeft aria-hidden className={rtlMirrorClass} />
          </Link>
        }
        actions={
          meeting && (
            <MeetingConfirmDialog
              title={t("detail.delete")}
              description={t("detail.deleteConfirm")}
              onConfirm={actions.remove}
            >
              <IconButton
                icon={Trash2}
                label={t("detail.delete")}
                variant="ghost"
                size="icon-sm"
                className="text-muted"
                aria-disabled={actions.busy}
              />
            </MeetingConfirmDialog>
          )
        }
      />
      <ContentShell>
        {meeting ? (
          <MeetingDetail key={meeting.id} meeting={meeting} actions={actions} />
        ) : isGone ? (
          <EmptyMessage title={t("errors.notFound")} />
        ) : error ? (
          <LoadError onRetry={() => void refetch()} />
        ) : (
          <Skeleton aria-busy className="h-80 rounded-2xl" />
        )}
      </ContentShell>
    </>
  );
}
