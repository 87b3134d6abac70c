import { useEffect, useRef, useState } from "react";
import type { LoadedFile } from "~/client/api/recent-files";
import { type Hearing, openRecording } from "./open-recording";
import { computeWaveformPeaks } from "./waveform-peaks";

export interface AudioPlayback extends Omit<Hearing, "hasFailed"> {
  status: LoadedFile["status"];
  /** Heights from 0 to 1, once they are known. */
  peaks: readonly number[] | undefined;
  toggle: () => void;
  /** Moves to a fraction of the length. */
  seek: (fraction: number) => void;
}

interface State extends Hearing {
  peaks?: readonly number[] | undefined;
}

const unheard: State = { playing: false, position: 0, duration: 0, hasFailed: false };

/** Decoded, ten minutes take a hundred megabytes for a moment. What is longer keeps the plain bars. */
const longestDrawnSeconds = 10 * 60;

/** A list may hold many recordings: one is decoded after the other, and none that has left by its turn. */
let lastAnalysis = Promise.resolve();

/** Plays a recording that was loaded, and pauses it when it leaves the page. */
export function useAudioPlayback(recording: LoadedFile): AudioPlayback {
  const [{ hasFailed, peaks, ...hearing }, setState] = useState(unheard);
  const player = useRef<ReturnType<typeof openRecording>>(null);
  const { url, file } = recording.status === "ready" ? recording : {};
  const canBeDrawn = hearing.duration > 0 && hearing.duration <= longestDrawnSeconds;

  useEffect(() => {
    if (!url) return;
    const opened = openRecording(url, (news) => setState((state) => ({ ...state, ...news })));
    player.current = opened;
    return () => {
      opened.close();
      player.current = null;
      setState(unheard);
    };
  }, [url]);

  useEffect(() => {
    if (!file || !canBeDrawn) return;
    let isShown = true;
    lastAnalysis = lastAnalysis.then(async () => {
      const computed = isShown ? await computeWaveformPeaks(file) : undefined;
      if (isShown) setState((state) => ({ ...state, peaks: computed }));
    });
    return () => {
      isShown = false;
    };
  }, [file, canBeDrawn]);

  return {
    ...hearing,
    status: hasFailed ? "error" : recording.status,
    peaks,
    toggle: () => player.current?.toggle(),
    seek: (fraction) => player.current?.seek(fraction),
  };
}
