/*
 * Polls the meeting applications while it is started and reports those with a live call, unless a
 * meeting is being recorded. A tick checks the cooldown before it probes an application. Offers
 * and dismissals set the same time for a source, which outlives a stop and a new start.
 */
import { errorFields, log } from "~/desktop/main/observability/log";
import type { MeetingApp, MeetingSource } from "~/desktop/shared/contracts/meetings";
import { probeLive } from "./live-probe";
import { isWatched, listMeetingApps } from "./meeting-apps";

const WATCH_POLL_MS = 8_000;
const PROMPT_COOLDOWN_MS = 5 * 60_000;

interface WatcherOptions {
  /** Whether a meeting is being recorded. */
  isBusy: () => boolean;
  onDetected: (app: MeetingApp) => void;
}

/** Looks for a meeting application with a live call, and offers each at most every five minutes. */
export function createMeetingWatcher({ isBusy, onDetected }: WatcherOptions) {
  let timer: NodeJS.Timeout | null = null;
  // Keeps a tick that outlasts the interval from overlapping with the next.
  let looking = false;
  /** When an application was last offered or declined. */
  const offeredAt = new Map<MeetingSource, number>();

  // A source without a time is due at once; one dismissed at minute 4 is due again from minute 9.
  const isDue = ({ source }: MeetingApp) =>
    isWatched(source) &&
    Date.now() - (offeredAt.get(source) ?? Number.NEGATIVE_INFINITY) >= PROMPT_COOLDOWN_MS;

  async function look() {
    if (looking || isBusy()) return;
    looking = true;
    try {
      for (const app of await listMeetingApps()) {
        if (!isDue(app) || !(await probeLive(app.pids))) continue;
        // A recording may have started while the probe was awaited.
        if (isBusy()) return;
        offeredAt.set(app.source, Date.now());
        onDetected(app);
      }
    } catch (error) {
      log.warn("meeting watcher tick failed", { message: errorFields(error).message });
    } finally {
      looking = false;
    }
  }

  return {
    start() {
      timer ??= setInterval(look, WATCH_POLL_MS);
    },
    stop() {
      if (timer) clearInterval(timer);
      timer = null;
    },
    dismiss(source: MeetingSource) {
      offeredAt.set(source, Date.now());
    },
    isWatching: () => timer !== null,
  };
}
