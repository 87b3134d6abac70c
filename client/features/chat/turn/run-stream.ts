import { ApiError, isApiError, isRetryableStatus } from "~/client/api/errors";
import { chatStreamDefaults, decodeSseStream } from "~/client/api/event-stream";
import { type RunAddress, readRun, runEventsPath } from "../chat-api";
import type { RunRecord } from "../chat-records";
import type { Attempt } from "./attempts";
import { type RunEvent, type RunNews, readRunFrame, readRunRecord } from "./run-events";

const runTransport = { open: chatStreamDefaults.open, random: chatStreamDefaults.random, readRun };

const retryDelays = [500, 1000, 2000, 4000, 8000];

/**
 * Follows a run until the service says that it is over. Whatever becomes of the connection, the token or the machine
 * meanwhile: the run is asked how it stands, and listened to again.
 */
export async function* followRunEvents(
  run: RunAddress,
  { signal, pause }: Pick<Attempt, "signal" | "pause">,
  { isResumed }: { isResumed: boolean },
  transport = runTransport,
): AsyncGenerator<RunNews, void> {
  const line = createLine(run, signal, transport);
  let isInDoubt = isResumed;
  for (let failures = 0; ; failures += 1) {
    if (isInDoubt) {
      for (const news of await line.ask()) {
        yield news;
        if (news.kind === "end") return;
      }
    }
    isInDoubt = true;
    try {
      for await (const news of line.listen()) {
        yield news;
        if (news.kind === "end") return;
        // Once it has been decided on, the run goes on at once.
        isInDoubt = news.kind !== "park";
        failures = 0;
      }
    } catch {
      signal.throwIfAborted();
    }
    const delay = retryDelays[failures] ?? 8000;
    if (isInDoubt) await pause(Math.round(delay * (1 + transport.random() * 0.3)));
  }
}

/** The line to one run, and how far it has been heard. */
function createLine(run: RunAddress, signal: AbortSignal, { open, readRun }: typeof runTransport) {
  const request = { signal, circle: run.space };
  const heardMessages = new Set<string>();
  let lastEventId: string | undefined;
  let text = "";
  let complaint: string | undefined;

  function newsOf(event: RunEvent): RunNews | null {
    switch (event.kind) {
      case "token":
        text += event.text;
        return { kind: "text", text };
      case "message":
        if (event.id !== undefined && heardMessages.has(event.id)) return null;
        if (event.id !== undefined) heardMessages.add(event.id);
        text = event.text;
        return { kind: "text", text };
      case "broken":
        complaint = event.errorCode;
        throw new ApiError(0, "Stream error", null, { code: complaint });
      case "end":
        // An answer without a word may have been lost on the way.
        if (!event.text && !text && !event.errorCode) throw new ApiError(0, "No answer", null);
        return event;
      default:
        return event;
    }
  }

  return {
    /** Goes on where the last stream ended. A run that waits or is over closes the line. */
    async *listen(): AsyncGenerator<RunNews, void> {
      const body = await open(runEventsPath(run), { ...request, lastEventId }).catch((error) => {
        if (isRefusal(error)) lastEventId = undefined;
        throw error;
      });
      complaint = undefined;
      if (lastEventId === undefined) {
        heardMessages.clear();
        text = "";
      }
      let last: RunNews | undefined;
      for await (const frame of decodeSseStream(body, signal)) {
        lastEventId = frame.id ?? lastEventId;
        const event = readRunFrame(frame);
        const news = event && newsOf(event);
        if (news?.kind === "park" || news?.kind === "end") {
          last = news;
          break;
        }
        if (news) yield news;
      }
      if (last) yield last;
    },

    /** Asks how the run stands. Nothing comes of it while the service can't tell. */
    async ask(): Promise<RunNews[]> {
      const record = await askRun(run, signal, readRun);
      if (record === undefined) return [];
      // What came of it stands in the history.
      const { run_id = run.runId } = record ?? {};
      return record && run_id === run.runId ? readRunRecord(record, complaint) : [{ kind: "end" }];
    },
  };
}

/** How the run stands; null when the service has no more to say of it, undefined while it can't tell. */
export async function askRun(
  run: RunAddress,
  signal: AbortSignal,
  read = readRun,
): Promise<RunRecord | null | undefined> {
  try {
    return await read(run, { signal, circle: run.space });
  } catch (error) {
    signal.throwIfAborted();
    return isRefusal(error) ? null : undefined;
  }
}

/** An answer that will be the same tomorrow. A session that has ended may be renewed. */
const isRefusal = (error: unknown): boolean =>
  isApiError(error) && error.status >= 400 && error.status !== 401 && !isRetryableStatus(error.status);
