import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { showNotice } from "~/client/api/notices";
import { readDeviceValue, writeDeviceValue } from "~/client/base/device-storage";
import { queryClient } from "~/client/base/query-cache";
import { isDesktopShell, requirePlatformBridge } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import type { MeetingsStatus } from "~/desktop/shared/contracts/meetings";
import { forgetRecording, readLocalRecordings } from "../recorder/local-recordings";
import { isRecorderFree } from "../recorder/phases";
import { RecorderStore } from "../recorder/recorder-store";

const NOTE_TAKER_STATUS_KEY = ["desktop", "meetings", "status"];
const NOTE_TAKER_PENDING_KEY = ["desktop", "meetings", "pending"];
const NOTE_TAKER_STALE_MS = 10_000;

const MEETINGS_WATCH_KEY = "orvik.meetings.watch";

/** What this Mac has for meeting notes. The desktop starts without watching, and learns here what its user chose. */
async function readStatus(): Promise<MeetingsStatus> {
  const { meetings } = requirePlatformBridge();
  const status = await meetings.status();
  if (status.watching || !status.captureReady || readDeviceValue(MEETINGS_WATCH_KEY) !== "on") return status;
  await meetings.setWatching({ enabled: true });
  return { ...status, watching: true };
}

function refresh(): void {
  void queryClient.invalidateQueries({ queryKey: NOTE_TAKER_STATUS_KEY });
  void queryClient.invalidateQueries({ queryKey: NOTE_TAKER_PENDING_KEY });
}

/** What the desktop application has and holds for meeting notes. A browser has nothing of it. */
export function useNoteTaker() {
  const onThisMac = { enabled: isDesktopShell(), staleTime: NOTE_TAKER_STALE_MS };
  const status = useQuery({ queryKey: NOTE_TAKER_STATUS_KEY, queryFn: readStatus, ...onThisMac });
  const pending = useQuery({ queryKey: NOTE_TAKER_PENDING_KEY, queryFn: readLocalRecordings, ...onThisMac });

  const isFree = RecorderStore(isRecorderFree);
  useEffect(() => {
    // What has been recorded or sent meanwhile is on the list, or off it.
    if (isFree) refresh();
  }, [isFree]);

  return {
    status: status.data,
    pending,
    ...useModelDownload(),
    setWatching(enabled: boolean) {
      writeDeviceValue(MEETINGS_WATCH_KEY, enabled ? "on" : "off");
      queryClient.setQueryData<MeetingsStatus>(
        NOTE_TAKER_STATUS_KEY,
        (known) => known && { ...known, watching: enabled },
      );
      requirePlatformBridge().meetings.setWatching({ enabled }).catch(reportError).finally(refresh);
    },
    async forget(recordingId: string) {
      await forgetRecording(recordingId).catch(() => showNotice("error", "meetings:errors.save"));
      refresh();
    },
    openSettings(pane: "microphone" | "screen-recording") {
      requirePlatformBridge().meetings.openSettings({ pane }).catch(reportError);
    },
  };
}

export type NoteTaker = ReturnType<typeof useNoteTaker>;

function useModelDownload() {
  const [modelPercent, setModelPercent] = useState<number | null>(null);
  const [downloadFailed, setDownloadFailed] = useState(false);

  useEffect(() => {
    if (!isDesktopShell()) return;
    // A recording that is taken up may have started the download.
    return requirePlatformBridge().meetings.onProgress(({ kind, percent }) => {
      if (kind === "model") setModelPercent(percent);
    });
  }, []);

  return {
    /** How far the download is; null while there is none. */
    modelPercent,
    downloadFailed,
    async downloadModel() {
      setDownloadFailed(false);
      setModelPercent(0);
      await requirePlatformBridge()
        .meetings.downloadModel()
        .catch(() => setDownloadFailed(true));
      setModelPercent(null);
      refresh();
    },
  };
}
