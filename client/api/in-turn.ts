import { whilePageIsOpen } from "~/client/base/page-leave";
import { noteSignIn } from "~/client/base/session";

const lastTurns = new Map<string, Promise<unknown>>();

interface Turn {
  /** When the page is left, the request goes out without waiting any longer. */
  leavesWithPage?: boolean;
}

/**
 * Sends the requests of one queue one after another, in the order in which the user asked for them. Those of a user
 * who leaves while they wait are never sent.
 */
export async function inTurn<Answer>(
  queue: string,
  send: () => Promise<Answer>,
  { leavesWithPage = false }: Turn = {},
): Promise<Answer> {
  const before = lastTurns.get(queue)?.then(ignore, ignore);
  const turn = before ? sendAfter(leavesWithPage ? whilePageIsOpen(before, ignore) : before, send) : send();
  lastTurns.set(queue, turn);
  try {
    return await turn;
  } finally {
    if (lastTurns.get(queue) === turn) lastTurns.delete(queue);
  }
}

async function sendAfter<Answer>(before: Promise<void>, send: () => Promise<Answer>): Promise<Answer> {
  const isSameSignIn = noteSignIn();
  await before;
  if (!isSameSignIn()) throw new DOMException("The session that asked has ended.", "AbortError");
  return send();
}

const ignore = () => undefined;
