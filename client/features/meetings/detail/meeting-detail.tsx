/*
 * Lays out one meeting from top to bottom: a line of facts, what has become of the service's
 * notes, the user's own notes and the transcript. The status picks the part in the middle, while
 * the last two are handed their data whatever the status is. Changes go through `actions`, which
 * this component only passes on.
 */
import { formatLongMoment } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Spinner } from "~/client/ui/spinner";
import { meetingDurationText, meetingSourceText } from "../list/meeting-texts";
import type { Meeting } from "../meetings-api";
import { MeetingNotesView } from "./meeting-notes-view";
import { MeetingTranscript } from "./meeting-transcript";
import { MeetingUserNotes } from "./meeting-user-notes";
import type { MeetingActions } from "./use-meeting-actions";

interface MeetingDetailProps {
  meeting: Meeting;
  actions: MeetingActions;
}

export function MeetingDetail({ meeting, actions }: MeetingDetailProps) {
  const { t } = useTranslation("meetings");
  // Notes are drawn only under "ready". While they are being written anew, any earlier ones give
  // way to the spinner, and after a failure to the error.
  const { started_at, source, status, notes, error, transcript } = meeting;
  return (
    <article className="flex flex-col gap-8">
      <p className="text-muted text-subtitle">
        {[formatLongMoment(started_at), meetingSourceText(t, source), meetingDurationText(t, meeting)].join(
          " · ",
        )}
      </p>
      {status === "processing" && (
        <p role="status" className="flex items-center gap-2 text-muted text-sm">
          <Spinner />
          {t("status.processing")}
        </p>
      )}
      {status === "failed" && <FormAlert message={t("detail.failed", { error })} />}
      {status === "ready" && notes && <MeetingNotesView notes={notes} />}
      <MeetingUserNotes meeting={meeting} actions={actions} />
      <MeetingTranscript segments={transcript} />
    </article>
  );
}
