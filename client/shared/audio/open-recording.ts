/** What is known of a recording and what one hears of it. Times are in seconds, the length 0 as long as it isn't known. */
export interface Hearing {
  playing: boolean;
  position: number;
  duration: number;
  /** This browser can't play it. */
  hasFailed: boolean;
}

/** Two recordings at once can't be understood. */
let heard: HTMLAudioElement | undefined;

/** Gets a recording ready to be played, and tells whatever changes until it is closed. */
export function openRecording(url: string, tell: (news: Partial<Hearing>) => void) {
  const audio = new Audio();
  // A list of many shows their lengths and plays one.
  audio.preload = "metadata";
  audio.src = url;
  const listening = new AbortController();
  /** A recorder doesn't note the length. It is found by a jump behind the end, which nobody should see. */
  let isMeasuring = false;

  const listeners: Partial<Record<keyof HTMLMediaElementEventMap, () => void>> = {
    loadedmetadata() {
      if (Number.isFinite(audio.duration)) return;
      isMeasuring = true;
      audio.currentTime = Number.MAX_SAFE_INTEGER;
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
      tell({ playing: true });
    },
    pause: () => tell({ playing: false }),
    ended: () => tell({ playing: false, position: 0 }),
    error: () => tell({ hasFailed: true }),
  };
  for (const [type, listener] of Object.entries(listeners)) {
    audio.addEventListener(type, listener, { signal: listening.signal });
  }

  return {
    toggle() {
      if (audio.paused) audio.play().catch(() => tell({ playing: false }));
      else audio.pause();
    },
    /** Moves to a fraction of the length. */
    seek(fraction: number) {
      if (!Number.isFinite(audio.duration)) return;
      audio.currentTime = Math.min(Math.max(fraction, 0), 1) * audio.duration;
      tell({ position: audio.currentTime });
    },
    close() {
      listening.abort();
      audio.pause();
      // A browser plays only so many files at once, and counts those that nobody has cleared away yet.
      audio.removeAttribute("src");
      audio.load();
      if (heard === audio) heard = undefined;
    },
  };
}
