/*
 * Lists recordings that still wait on this Mac, each with a way to retry or discard it. The list
 * comes from the noteTaker that the screen shares, and discarding goes back through it, which also
 * reads the list again. Retrying goes to the recorder, whose state each row reads for itself to
 * know what is allowed just now.
 */
import { Trash2 } from "lucide-react";
import { formatShortDateTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { LoadError } from "~/client/ui/load-error";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import type { LocalRecording } from "~/desktop/shared/contracts/meetings";
import { isRecorderFree } from "../recorder/phases";
import { useMeetingRecorder } from "../recorder/use-meeting-recorder";
import { MeetingConfirmDialog } from "./meeting-confirm-dialog";
import type { NoteTaker } from "./use-note-taker";

/** Recordings that no meeting has come of yet. */
export function PendingRecordings({ noteTaker: { pending, forget } }: { noteTaker: NoteTaker }) {
  const { t } = useTranslation("meetings");
  // Data is undefined while loading and in a browser, which counts as an empty list. A recording
  // still being made is left out, since there is nothing to retry or discard yet.
  const recordings = (pending.data ?? []).filter(({ stage }) => stage !== "recording");
  // A failed refetch also lands here, so the error takes the place of rows read earlier.
  if (pending.isError) return <LoadError onRetry={() => void pending.refetch()} />;
  // The wrapper stays when there are no rows, and its margin applies only when it has content, so
  // an empty one takes no space. With tabIndex -1 it can be focused from code but is not a Tab
  // stop.
  return (
    <div tabIndex={-1} className={mergeClasses(focusRingClass, "not-empty:mb-7")}>
      {recordings.length > 0 && (
        <SettingsGroup label={t("pending.title")}>
          <p className="py-2 text-muted text-subtitle">{t("pending.hint")}</p>
          {recordings.map((recording) => (
            <PendingRow
              key={recording.recordingId}
              recording={recording}
              onForget={() => void forget(recording.recordingId)}
            />
          ))}
        </SettingsGroup>
      )}
    </div>
  );
}

interface PendingRowProps {
  recording: LocalRecording;
  /**
   * Takes no id: the parent has already bound it to this row's recording.
   */
  onForget: () => void;
}

function PendingRow({ recording, onForget }: PendingRowProps) {
  const { t } = useTranslation("meetings");
  const recorder = useMeetingRecorder();
  const isFree = isRecorderFree(recorder);
  // A matching id counts only while the recorder is busy. Retry is barred on every row then, as
  // the recorder is shared, but discarding only on the row being worked on: with A in work, B can
  // still be discarded.
  const isInWork = !isFree && recorder.recordingId === recording.recordingId;
  return (
    <SettingsRow
      label={recording.context.title || t("untitled")}
      description={formatShortDateTime(recording.startedAt)}
    >
      <Button
        variant="outline"
        size="sm"
        aria-disabled={!isFree}
        onClick={() => void recorder.retry(recording)}
      >
        {t("pending.retry")}
      </Button>
      <MeetingConfirmDialog
        title={t("pending.discard")}
        description={t("pending.discardConfirm")}
        onConfirm={onForget}
      >
        <IconButton
          icon={Trash2}
          label={t("pending.discard")}
          variant="ghost"
          size="icon-sm"
          aria-disabled={isInWork}
        />
      </MeetingConfirmDialog>
    </SettingsRow>
  );
}
