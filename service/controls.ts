import { Hono } from "hono";
import { z } from "zod";
import { authenticatorCode, authenticatorStep } from "./auth/authenticator";
import { type Failure, failureSchema, type PlannedFailures } from "./failures";
import type { Mail } from "./mailbox";
import { Refusal } from "./refusal";
import { readBody, readQuery } from "./request";
import type { World } from "./world";

export type AnsweredRequest = { method: string; path: string; status: number };

/** What a test can see and do behind the client's back. */
export type Controls = {
  fail(failure: Failure): void;
  /** Every access token issued so far counts as expired from now on. */
  expireAccessTokens(): void;
  /** Ends all sessions of an account, as a sign-out elsewhere does. */
  endSessions(email: string): void;
  /** Moves the service's clock: links, codes, tokens and limits run out. */
  advanceClock(seconds: number): void;
  clearLimits(): void;
  dropStreams(): void;
  announceChange(email: string): void;
  /** Asks the account for its consent again: as a step of its own, or as a prompt over the app. */
  askConsent(email: string, prompt: "sign_up" | "updated"): void;
  inviteCode(): string;
  /** The mails to an address, the newest first. */
  mails(email: string): Mail[];
  /** A code that the account's authenticator app would show and that hasn't been used. */
  authenticatorCode(email: string): string;
  /** Every request to the API since the start, in the order of the answers. */
  requests(): readonly AnsweredRequest[];
};

export function createControls(
  world: World,
  failures: PlannedFailures,
  requests: AnsweredRequest[],
): Controls {
  function accountOf(email: string) {
    const account = world.accounts.findByEmail(email);
    if (!account) throw new Refusal(404, { detail: `There is no account ${email}.` });
    return account;
  }

  return {
    fail: failures.add,
    expireAccessTokens: world.sessions.expireAccessTokens,
    endSessions: (email) => world.sessions.endAll(accountOf(email).id),
    advanceClock: world.clock.advance,
    clearLimits: world.limiter.clear,
    dropStreams: world.streams.closeAll,
    announceChange: (email) => world.changes.announce(accountOf(email).id),
    askConsent(email, prompt) {
      accountOf(email).consentPrompt = prompt;
    },
    inviteCode: world.invites.current,
    mails: world.mailbox.to,
    authenticatorCode(email) {
      const { twoFactor } = accountOf(email);
      if (!twoFactor) throw new Refusal(409, { detail: `${email} has no authenticator.` });
      const step = Math.max(authenticatorStep(world.clock.now()), twoFactor.lastStep + 1);
      return authenticatorCode(twoFactor.secret, step);
    },
    requests: () => requests,
  };
}

const noInput = z.strictObject({});
const emailInput = z.strictObject({ email: z.string() });

/** The same controls for a test in another process: POST to act, GET to read. */
export function controlRoutes(controls: Controls) {
  const routes = new Hono();

  function action<Input>(name: string, input: z.ZodType<Input>, run: (input: Input) => void) {
    routes.post(`/${name}`, async (c) => {
      run(await readBody(c, input));
      return c.body(null, 204);
    });
  }
  action("fail", failureSchema, controls.fail);
  action("expire-access-tokens", noInput, controls.expireAccessTokens);
  action("end-sessions", emailInput, ({ email }) => controls.endSessions(email));
  action("advance-clock", z.strictObject({ seconds: z.number() }), ({ seconds }) =>
    controls.advanceClock(seconds),
  );
  action("clear-limits", noInput, controls.clearLimits);
  action("drop-streams", noInput, controls.dropStreams);
  action("announce-change", emailInput, ({ email }) => controls.announceChange(email));
  action(
    "ask-consent",
    z.strictObject({ email: z.string(), prompt: z.enum(["sign_up", "updated"]) }),
    ({ email, prompt }) => controls.askConsent(email, prompt),
  );

  function reading<Input>(name: string, input: z.ZodType<Input>, read: (input: Input) => unknown) {
    routes.get(`/${name}`, (c) => Response.json(read(readQuery(c, input))));
  }
  reading("invite-code", noInput, controls.inviteCode);
  reading("mails", emailInput, ({ email }) => controls.mails(email));
  reading("authenticator-code", emailInput, ({ email }) => controls.authenticatorCode(email));
  reading("requests", noInput, controls.requests);

  return routes;
}
