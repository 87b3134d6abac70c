import { createAccounts } from "./account/accounts";
import { createInvites } from "./auth/invites";
import { createMailedCodes } from "./auth/mailed-codes";
import { createSessions } from "./auth/sessions";
import { createChanges } from "./changes";
import { createClock } from "./clock";
import { createIdempotentAnswers } from "./idempotency";
import { createLimiter } from "./limits";
import { createMailbox } from "./mailbox";
import { createMediaStore } from "./media-store";
import { createOpenStreams } from "./streams";

/** Everything the service knows. It lives in memory and is new at each start. */
export type World = ReturnType<typeof createWorld>;

export function createWorld() {
  const clock = createClock();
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
