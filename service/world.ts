import { createAccounts } from "./account/accounts";
import { createInvites } from "./auth/invites";
import { createMailedCodes } from "./auth/mailed-codes";
import { createSessions } from "./auth/sessions";
import { createChanges } from "./changes/store";
import { createClock } from "./core/clock";
import { createIdempotentAnswers } from "./core/idempotency";
import { createLimiter } from "./core/limits";
import { createOpenStreams } from "./core/streams";
import { createMailbox } from "./mailbox/store";
import { createMediaStore } from "./media/store";

/** Everything the service knows. It lives in memory and is new at each start. */
export type World = ReturnType<typeof createWorld>;

export function createWorld(start: Date) {
  const clock = createClock(start);
  const streams = createOpenStreams();
  const limiter = createLimiter(clock);
  return {
    clock,
    accounts: createAccounts(),
    sessions: createSessions(clock, (session) => streams.closeOf(session.id)),
    streams,
    invites: createInvites(clock),
    mailbox: createMailbox(clock),
    limiter,
    mailedCodes: createMailedCodes(clock, limiter),
    changes: createChanges(),
    media: createMediaStore(),
    once: createIdempotentAnswers(),
  };
}
