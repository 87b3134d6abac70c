import { ApiError } from "./errors";
import { apiMutator } from "./request";
import type { ScopedRequestOptions } from "./request-options";
import { createSseDecoder, type SseFrame } from "./sse-frames";

/** The service sends a sign of life more often than this. */
const streamIdleMs = 45_000;
const idleCheckMs = 1000;

type ByteStream = ReadableStream<Uint8Array<ArrayBuffer>>;

interface StreamOptions extends Pick<ScopedRequestOptions, "auth" | "circle"> {
  signal: AbortSignal;
  /** Of an earlier stream: the service goes on after it. */
  lastEventId?: string;
}

/** Opens an event stream of the service. It is refused like any other request. */
async function openEventStream(
  path: string,
  { lastEventId, ...options }: StreamOptions,
): Promise<ByteStream> {
  const headers = new Headers({ Accept: "text/event-stream" });
  if (lastEventId !== undefined) headers.set("Last-Event-ID", lastEventId);
  const body = await apiMutator(path, { ...options, headers, responseType: "stream" });
  if (!body) throw new ApiError(204, "No stream body", null, { code: "stream_no_body" });
  return body;
}

/** The stream has said nothing for so long that nobody can be at its other end. */
export class SseIdleTimeoutError extends Error {
  override readonly name = "SseIdleTimeoutError";
  override readonly message = "sse idle timeout";
}

/**
 * The frames of an open stream, as they come. They end with the stream, or quietly when the signal gives it up; a
 * stream that breaks off or falls silent fails. Whoever stops reading has closed it.
 */
export async function* decodeSseStream(
  body: ByteStream,
  signal: AbortSignal,
  idleMs = streamIdleMs,
): AsyncGenerator<SseFrame, void> {
  const decoder = createSseDecoder();
  const reader = body.getReader();
  // A stream that has broken off can't be cancelled, and needn't be.
  const cancel = () => void reader.cancel().catch(() => undefined);
  signal.addEventListener("abort", cancel);
  try {
    while (!signal.aborted) {
      const { done, value } = await withinIdleTime(reader.read(), idleMs);
      for (const frame of done ? decoder.end() : decoder.push(value)) {
        if (signal.aborted) return;
        yield frame;
      }
      if (done) return;
    }
  } catch (error) {
    if (!signal.aborted) throw error;
  } finally {
    signal.removeEventListener("abort", cancel);
    cancel();
  }
}

/** Time goes by the clock: a timer of the whole length would stand still while the machine sleeps. */
async function withinIdleTime<Result>(read: Promise<Result>, idleMs: number): Promise<Result> {
  const begin = Date.now();
  let check: ReturnType<typeof setInterval> | undefined;
  const silence = new Promise<never>((_, reject) => {
    check = setInterval(() => {
      if (Date.now() - begin >= idleMs) reject(new SseIdleTimeoutError());
    }, idleCheckMs);
  });
  try {
    return await Promise.race([read, silence]);
  } finally {
    clearInterval(check);
  }
}

/** Waits, unless the signal gives the wait up. */
export function abortableDelay(ms: number, signal: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const abort = () => {
      clearTimeout(timer);
      reject(new DOMException("aborted", "AbortError"));
    };
    const timer = setTimeout(() => {
      signal.removeEventListener("abort", abort);
      resolve();
    }, ms);
    if (signal.aborted) abort();
    else signal.addEventListener("abort", abort, { once: true });
  });
}

/** What a loop that keeps a stream open needs of the world. Its tests put something else in the place of it. */
export const chatStreamDefaults = { open: openEventStream, sleep: abortableDelay, random: Math.random };
