import type { CircleScope } from "~/client/api/circle-header";
import { isApiError } from "~/client/api/errors";
import { chatStreamDefaults, decodeSseStream } from "~/client/api/event-stream";
import { meQueryOptions } from "~/client/api/me";
import { queryClient } from "~/client/base/query-cache";
import { AuthSessionStore } from "~/client/base/session";

const retryMs = 2000;
const maxRetryMs = 60_000;

interface ChangeListener {
  circle: CircleScope;
  /** Whether changes may have been missed before it listens. */
  hasGap: boolean;
  onChange: () => void;
  signal: AbortSignal;
}

/**
 * Hears of every change that the service tells of, until the signal ends it. What happened in a gap was not heard, so
 * a stream that stands again counts as a change, and so does each further attempt while too many others listen.
 */
export async function runChangeStream(
  { circle, hasGap, onChange, signal }: ChangeListener,
  { open, sleep } = chatStreamDefaults,
): Promise<void> {
  let waitMs = retryMs;
  for (let isGap = hasGap; !signal.aborted; isGap = true) {
    let isRefused = false;
    const { token } = AuthSessionStore.getState();
    try {
      const stream = await open("/v1/events", { auth: "no-refresh", circle, signal });
      waitMs = retryMs;
      for await (const { event } of decodeSseStream(stream, signal)) {
        if (event === "changed" || (event === "ready" && isGap)) onChange();
      }
    } catch (error) {
      // Whatever else ended the stream, the next attempt tells whether it still does.
      if (isApiError(error) && error.status === 401 && (await hasOtherToken(token))) continue;
      isRefused = isApiError(error) && error.status === 429;
    }
    await sleep(waitMs, signal).catch(() => undefined);
    waitMs = Math.min(2 * waitMs, maxRetryMs);
    if (isRefused && !signal.aborted) onChange();
  }
}

/** A stream must not end the session, so an ordinary request finds out what became of it: the one for the profile. */
async function hasOtherToken(refused: string | null): Promise<boolean> {
  await queryClient.fetchQuery(meQueryOptions({ query: { staleTime: 0 } })).catch(() => undefined);
  const { token } = AuthSessionStore.getState();
  return token !== null && token !== refused;
}
