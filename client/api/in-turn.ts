import { noteSignIn } from "~/client/base/session";

const lastTurns = new Map<string, Promise<unknown>>();

/**
 * Sends the requests of one queue one after another, in the order in which the user asked for them. Those of a user
 * who leaves while they wait are never sent.
 */
export async function inTurn<Answer>(queue: string, send: () => Promise<Answer>): Promise<Answer> {
  const before = lastTurns.get(queue);
  const turn = before ? sendAfter(before, send) : send();
  lastTurns.set(queue, turn);
  try {
    return await turn;
  } finally {
    if (lastTurns.get(queue) === turn) lastTurns.delete(queue);
  }
}

async function sendAfter<Answer>(before: Promise<unknown>, send: () => Promise<Answer>): Promise<Answer> {
  const isSameSignIn = noteSignIn();
  await Promise.allSettled([before]);
  if (!isSameSignIn()) throw new DOMException("The session that asked has ended.", "AbortError");
  return send();
}
