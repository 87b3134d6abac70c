import { unpackRecording } from "./unpack-recording";

/** What is known of a recording and what one hears of it. Times are in seconds. */
export interface Hearing {
  playing: boolean;
  position: number;
  /** As the browser has it, once it has any. */
  duration?: number;
  /** This browser can't play it. */
  hasFailed: boolean;
}

interface Recording {
  url: string;
  file: Blob;
}

/** Two minutes of speech, as a browser records them. */
const largestUnpackedBytes = 3 * 1024 * 1024;

/** Two recordings at once can't be understood. */
let heard: HTMLAudioElement | undefined;

/** Gets a recording ready to be played, and tells whatever changes until it is closed. */
export function openRecording({ url, file }: Recording, tell: (news: Partial<Hearing>) => void) {
  const audio = new Audio();
  // A list of many shows their lengths and plays one.
  audio.preload = "metadata";
  audio.src = url;
  const listening = new AbortController();
  /** A recorder doesn't note the length. It is found by a jump behind the end, which nobody should see. */
  let isMeasuring = false;
  let unpackedUrl = "";
  /** Whoever has moved there by hand stays there. */
  let isMovedToEnd = false;

  const play = () => audio.play().catch(() => tell({ playing: false }));

  async function playUnpacked(): Promise<void> {
    if (unpackedUrl || file.size > largestUnpackedBytes) throw new Error("The recording can't be unpacked.");
    const unpacked = await unpackRecording(file);
    if (listening.signal.aborted) return;
    unpackedUrl = URL.createObjectURL(unpacked);
    const isPlaying = !audio.paused;
    audio.src = unpackedUrl;
    if (isPlaying) play();
  }

  const listeners: Partial<Record<keyof HTMLMediaElementEventMap, () => void>> = {
    loadedmetadata() {
      if (Number.isFinite(audio.duration)) return;
      audio.currentTime = Number.MAX_SAFE_INTEGER;
      isMeasuring = audio.seeking;
      // Firefox finds no way in the WebM that it once recorded, but plays it even so.
      if (!isMeasuring) playUnpacked().catch(() => undefined);
    },
    durationchange() {
      if (!Number.isFinite(audio.duration)) return;
      tell({ duration: audio.duration });
      if (isMeasuring) audio.currentTime = 0;
      isMeasuring = false;
    },
    timeupdate() {
      if (!isMeasuring) tell({ position: audio.currentTime });
    },
    play() {
      if (heard !== audio) heard?.pause();
      heard = audio;
      isMovedToEnd = false;
      tell({ playing: true });
    },
    pause: () => tell({ playing: false }),
    ended: () => tell({ playing: false, ...(!isMovedToEnd && { position: 0 }) }),
    // Chromium doesn't play that WebM at all.
    error: () => void playUnpacked().catch(() => tell({ hasFailed: true })),
  };
  for (const [type, listener] of Object.entries(listeners)) {
    audio.addEventListener(type, listener, { signal: listening.signal });
  }

  return {
    toggle() {
      if (audio.paused) play();
      else audio.pause();
    },
    seek(position: number) {
      audio.currentTime = position;
      isMovedToEnd = position >= audio.duration;
      tell({ position: audio.currentTime });
    },
    close() {
      listening.abort();
      audio.pause();
      // A browser plays only so many files at once, and counts those that nobody has cleared away yet.
      audio.removeAttribute("src");
      audio.load();
      URL.revokeObjectURL(unpackedUrl);
      if (heard === audio) heard = undefined;
    },
  };
}
