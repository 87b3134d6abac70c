import type { Context } from "hono";
import { idempotencyHeader } from "./protocol";
import { Refusal } from "./refusal";

/**
 * Runs a request once for its key and gives the same answer to every repetition, also to one that arrives
 * while the first is still being worked on. A refused request may be corrected and sent again with its key.
 */
export function createIdempotentAnswers() {
  const answers = new Map<string, { request: string; answer: Promise<Response> }>();

  return async function once(c: Context, owner: string, request: unknown, run: () => Promise<Response>) {
    const key = c.req.header(idempotencyHeader);
    if (!key) throw new Refusal(400, { detail: `The header ${idempotencyHeader} is missing.` });
    const id = JSON.stringify([c.req.method, c.req.path, owner, key]);
    const fingerprint = JSON.stringify(request);
    const known = answers.get(id);
    if (known) {
      if (known.request !== fingerprint) {
        throw new Refusal(409, { detail: `This ${idempotencyHeader} belongs to another request.` });
      }
      return (await known.answer).clone();
    }
    const answer = run();
    answers.set(id, { request: fingerprint, answer });
    try {
      return (await answer).clone();
    } catch (error) {
      answers.delete(id);
      throw error;
    }
  };
}
