import { useEffect, useRef, useState } from "react";
import type { LoadedFile } from "~/client/api/recent-files";
import { type Hearing, openRecording } from "./open-recording";
import { decodeRecording } from "./unpack-recording";
import { waveformPeaks } from "./waveform-peaks";

export interface AudioPlayback extends Pick<Hearing, "playing" | "position"> {
  status: LoadedFile["status"];
  /** In seconds, 0 as long as it isn't known. */
  duration: number;
  /** Heights from 0 to 1, once they are known. */
  peaks: readonly number[] | undefined;
  toggle: () => void;
  /** Moves to a fraction of the length. */
  seek: (fraction: number) => void;
}

interface State extends Hearing {
  peaks?: readonly number[];
  /** By what was heard: some browsers only guess how long a recording is until it has been played. */
  heardSeconds?: number;
}

const unheard: State = { playing: false, position: 0, hasFailed: false };

/** Loudness needs no treble, and at the lowest rate a decoded recording takes the least room. */
const sampleRate = 8000;

/** Decoded, ten minutes take a hundred megabytes for a moment. What is longer keeps the plain bars. */
const longestDrawnSeconds = 10 * 60;

/** A list may hold many recordings: one is decoded after the other, and none that has left by its turn. */
let lastAnalysis = Promise.resolve();

/** Plays a recording that was loaded, and pauses it when it leaves the page. */
export function useAudioPlayback(recording: LoadedFile): AudioPlayback {
  const [{ playing, position, hasFailed, peaks, ...lengths }, setState] = useState(unheard);
  const player = useRef<ReturnType<typeof openRecording>>(null);
  const { url, file } = recording.status === "ready" ? recording : {};
  const canBeDrawn = lengths.duration !== undefined && lengths.duration <= longestDrawnSeconds;
  const duration = lengths.heardSeconds ?? lengths.duration ?? 0;

  useEffect(() => {
    if (!url || !file) return;
    const opened = openRecording({ url, file }, (news) => setState((state) => ({ ...state, ...news })));
    player.current = opened;
    return () => {
      opened.close();
      player.current = null;
      setState(unheard);
    };
  }, [url, file]);

  useEffect(() => {
    if (!file || !canBeDrawn) return;
    let isShown = true;
    lastAnalysis = lastAnalysis.then(async () => {
      if (!isShown) return;
      // What can't be decoded can be played all the same.
      const samples = await decodeRecording(file, sampleRate).catch(() => null);
      if (!isShown || !samples) return;
      const heard = { peaks: waveformPeaks(samples), heardSeconds: samples.length / sampleRate };
      setState((state) => ({ ...state, ...heard }));
    });
    return () => {
      isShown = false;
    };
  }, [file, canBeDrawn]);

  return {
    status: hasFailed ? "error" : recording.status,
    playing,
    position,
    duration,
    peaks,
    toggle: () => player.current?.toggle(),
    seek: (fraction) => player.current?.seek(fraction * duration),
  };
}
