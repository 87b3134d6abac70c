import { apiOrigin } from "./build-settings";
import { ConnectivityStore } from "./connectivity";
import { queryClient } from "./query-cache";
import { AuthSessionStore } from "./session";

/*
 * An outage that the browser may not notice: the service starts anew, a network leads nowhere. Whoever got no answer
 * says so here, and whatever failed meanwhile is tried again as soon as there are answers.
 */

const askAgainMs = 3000;
const patienceMs = 5000;

const listeners = new Set<() => void>();

/** Runs something each time that the service is back after an outage. Returns how to end that. */
export function onServiceBack(run: () => void): () => void {
  listeners.add(run);
  return () => listeners.delete(run);
}

let question: Promise<boolean> | null = null;

/** Resolves when the service answers, and tells whether it was out of reach until then. */
export function awaitService(): Promise<boolean> {
  question ??= askUntilAnswered().then((wasAway) => {
    question = null;
    if (wasAway) tellOfReturn();
    return wasAway;
  });
  return question;
}

/** Resolves at once, unless the service was out of reach when it was last tried. */
export async function untilReachable(): Promise<void> {
  if (ConnectivityStore.getState().offline) await awaitService();
}

function tellOfReturn(): void {
  void queryClient.refetchQueries({ type: "active" });
  for (const run of listeners) run();
}

async function askUntilAnswered(): Promise<boolean> {
  let wasAway = false;
  while (!(await isAnswering())) {
    wasAway = true;
    await pause();
  }
  return wasAway;
}

/** Whatever the service itself says proves that it is there. A gateway may answer in its place. */
async function isAnswering(): Promise<boolean> {
  const { setOffline } = ConnectivityStore.getState();
  const { token } = AuthSessionStore.getState();
  try {
    const { status } = await fetch(`${apiOrigin}/v1/me`, {
      headers: token === null ? {} : { Authorization: `Bearer ${token}` },
      cache: "no-store",
      signal: AbortSignal.timeout(patienceMs),
    });
    setOffline(false);
    return !isGatewayFailure(status);
  } catch {
    setOffline(true);
    return false;
  }
}

/** Whether nobody stood behind the gateway that answered. */
export const isGatewayFailure = (status: number): boolean => [502, 503, 504].includes(status);

let endPause = () => {};

function pause(): Promise<void> {
  return new Promise((resolve) => {
    endPause = resolve;
    setTimeout(resolve, askAgainMs);
  });
}

globalThis.addEventListener?.("offline", () => void awaitService());
globalThis.addEventListener?.("online", () => endPause());
// Somebody else got an answer.
ConnectivityStore.subscribe(({ offline }) => offline || endPause());
