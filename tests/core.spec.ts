/*
 * Calls the client's core directly inside browser pages and judges it by its results and by the
 * requests that the service counted. The tabs of a test belong to one browser context and so share
 * its cookies, while each page has its own copy of the core. Many tests plant a delay or a failure
 * first, start a call without awaiting it, wait until the request is on its way, and only then act
 * against it. The last group replaces the browser's session by a credential store like the
 * desktop's.
 */
import { expect, type Page } from "@playwright/test";
import { samplePerson } from "~/service/account/sample";
import { authenticatorCode, authenticatorStep } from "~/service/auth/authenticator";
import { holdAnswer } from "./held-answer";
import { test as journey } from "./journey";
import type {} from "./pages/core";
import { newcomer, registrationOf, timesAsked } from "./service";

declare global {
  /** What the desktop's credential store holds. */
  var storedSession: unknown;
}

/** Tests of the client's core, in a page that shows nothing. */
const test = journey.extend<{ openTab: () => Promise<Page>; signedIn: Page }>({
  // Hands the test a function, so that a test can open as many tabs as it needs. Each one waits
  // for the global `core`, which the calls to evaluate refer to.
  openTab: async ({ context }, use) => {
    await use(async () => {
      const page = await context.newPage();
      await page.goto("/pages/core.html");
      await page.waitForFunction(() => "core" in globalThis);
      return page;
    });
  },
  /** A tab in which the sample person is signed in. */
  signedIn: async ({ openTab }, use) => {
    const page = await openTab();
    // The callback runs in the page and cannot see variables of the test, so the person is passed
    // as an argument. The same holds for the other calls to evaluate.
    await page.evaluate((person) => core.signIn(person), samplePerson);
    await use(page);
  },
});

/**
 * These are the paths for a session kept by the browser. The desktop tests below expect
 * `/v1/auth/refresh` and `/v1/auth/logout` instead.
 */
const refreshPath = "/v1/auth/web/refresh";
const logoutPath = "/v1/auth/web/logout";

test("twenty requests with an expired token share one refresh", async ({ service, signedIn }) => {
  service.controls.expireAccessTokens();
  const names = await signedIn.evaluate(async () => {
    // The twenty calls start together with the same expired token. If each renewed the session for
    // itself, the count below would be 20 instead of 1.
    const profiles = await Promise.all(Array.from({ length: 20 }, () => core.getMe()));
    return profiles.map((profile) => profile.display_name);
  });
  expect(names).toEqual(Array(20).fill("Maya Haddad"));
  expect(timesAsked(service, refreshPath)).toBe(1);
});

test("two tabs that refresh at once both stay signed in", async ({ signedIn, openTab }) => {
  const other = await openTab();
  // The second tab gets its session from what the browser already holds, without signing in by
  // password.
  await other.evaluate(() => core.restoreBrowserSession());
  // Which tab comes first is a matter of timing, so the race is run five times.
  for (const _ of Array(5)) {
    const results = await Promise.all(
      [signedIn, other].map((tab) => tab.evaluate(() => core.refreshSession())),
    );
    expect(results.map(({ status }) => status)).toEqual(["refreshed", "refreshed"]);
  }
});

test("a tab that is closed while it refreshes signs nobody out", async ({ service, signedIn, openTab }) => {
  service.controls.fail({ path: refreshPath, how: { kind: "delay", ms: 1000 } });
  // The wait is set up before the call, since a request sent earlier would be missed.
  const isSent = signedIn.waitForRequest(`**${refreshPath}`);
  // With `void` the callback returns nothing, so evaluate comes back without waiting for the
  // delayed refresh.
  await signedIn.evaluate(() => void core.refreshSession());
  await isSent;
  await signedIn.close();
  const page = await openTab();
  expect(await page.evaluate(() => core.restoreBrowserSession())).toEqual({ status: "established" });
});

test("nobody is signed out by an answer that comes after the page was loaded anew three times", async ({
  service,
  signedIn,
}) => {
  // The two seconds leave the first refresh unanswered while the page is reloaded, so its answer
  // can arrive after those of later ones.
  service.controls.fail({ path: refreshPath, how: { kind: "delay", ms: 2000 } });
  const isSent = signedIn.waitForRequest(`**${refreshPath}`);
  await signedIn.evaluate(() => void core.refreshSession());
  await isSent;
  const restore = () => signedIn.evaluate(() => core.restoreBrowserSession());
  for (const _ of Array(3)) {
    await signedIn.reload();
    expect(await restore()).toEqual({ status: "established" });
  }
  // One refresh from before the reloads and one for each of the three restores make four.
  await expect.poll(() => timesAsked(service, refreshPath)).toBe(4);
  // Moves the service 900 seconds on. The session must still be renewable then, whichever of the
  // answers came last.
  service.controls.advanceClock(15 * 60);
  expect(await restore()).toEqual({ status: "established" });
});

test("a change that is answered after the user has gone leaves the next one alone", async ({
  service,
  signedIn,
}) => {
  service.controls.fail({ path: "/v1/me", method: "PATCH", how: { kind: "delay", ms: 600 } });
  const [change, cached] = await signedIn.evaluate(async (other) => {
    // The three calls overlap on purpose: the change is sent, its user leaves, and another
    // registers within the 600 ms delay. The late change must end as aborted and must not put the
    // first user's profile into the cache of the second.
    const late = core.updateMe({ display_name: "Late" }).catch((error) => error.name);
    core.signOutLocally();
    await core.signUp(other);
    return [await late, core.cachedProfile()] as const;
  }, registrationOf(service));
  expect(change).toBe("AbortError");
  expect(cached).toBeUndefined();
});

test("a refused request is not sent again in the name of another user", async ({ service, signedIn }) => {
  service.controls.fail({ path: "/v1/me", method: "PATCH", how: { kind: "delay", ms: 600 } });
  // Not awaited yet, because the first user's sessions must be ended while the delayed change is
  // still open. Its refusal then arrives after the newcomer has signed up.
  const change = signedIn.evaluate(async (other) => {
    const refused = core.updateMe({ display_name: "Late" }).catch((error) => error.status);
    core.signOutLocally();
    await core.signUp(other);
    return [await refused, (await core.getMe()).email];
  }, registrationOf(service));
  service.controls.endSessions(samplePerson.email);
  expect(await change).toEqual([401, newcomer.email]);
  // A refusal normally leads to a refresh and a second try. Here that would send the change with
  // the newcomer's token, so no refresh may happen.
  expect(timesAsked(service, refreshPath)).toBe(0);
});

test("a refresh that stalls in the middle of its answer ends by its time-out", async ({
  clock,
  service,
  signedIn,
}) => {
  service.controls.fail({ path: refreshPath, how: { kind: "stall-body" } });
  const refresh = signedIn.evaluate(async () => {
    const result = await core.refreshSession();
    // Yields false for any other status, which then fails the comparison with "timeout".
    return result.status === "retryable" && result.error.code;
  });
  // The request has to be out before the page's clock moves on, so that its time-out is already
  // running. The 31 seconds then pass without real waiting.
  await expect.poll(() => timesAsked(service, refreshPath)).toBe(1);
  await clock.runFor(31_000);
  expect(await refresh).toBe("timeout");
  // A time-out says nothing about the session, so the user keeps the token.
  expect(await signedIn.evaluate(() => core.session().token)).not.toBeNull();
});

test("an answer that breaks off is an error, not an empty one", async ({ service, signedIn }) => {
  service.controls.fail({ path: "/v1/me", how: { kind: "cut-body" } });
  expect(await signedIn.evaluate(() => core.getMe().catch((error) => error.code))).toBe("network_error");
});

test("a token goes to the API only", async ({ signedIn, service }) => {
  const elsewhere = service.url.replace("localhost", "127.0.0.1");
  const refused = await signedIn.evaluate(
    (addresses) =>
      Promise.all(addresses.map((address) => core.apiMutator(address).catch((error) => error.code))),
    [`${elsewhere}/v1/me`, `${elsewhere.replace("http:", "")}/v1/me`],
  );
  expect(refused).toEqual(["address_refused", "address_refused"]);
  expect(timesAsked(service, "/v1/me")).toBe(0);
});

test("a sign-out that the service missed is made good at the next start", async ({
  service,
  signedIn,
  openTab,
}) => {
  // The first refusal meets the sign-out itself and the second meets the first new tab. The second
  // new tab makes the third attempt, which gets through, so the loop expects totals of 2 and 3.
  service.controls.fail({ path: logoutPath, times: 2, how: { kind: "refuse", status: 503 } });
  expect(await signedIn.evaluate(() => core.signOutEverywhere())).toMatchObject({ revocation: "failed" });

  for (const attempts of [2, 3]) {
    const page = await openTab();
    expect(await page.evaluate(() => core.restoreBrowserSession())).toEqual({ status: "signed-out" });
    expect(timesAsked(service, logoutPath)).toBe(attempts);
  }

  await signedIn.evaluate((person) => core.signIn(person), samplePerson);
  const page = await openTab();
  // Once the missed sign-out is settled, it must not be repeated against the session that was
  // opened afterwards.
  expect(await page.evaluate(() => core.restoreBrowserSession())).toEqual({ status: "established" });
});

test("a sign-out leaves whoever signs in meanwhile in another tab alone", async ({
  service,
  signedIn,
  openTab,
}) => {
  const other = await openTab();
  const answer = await holdAnswer(other, "/v1/auth/web/register");
  const signUp = other.evaluate((registration) => core.signUp(registration), registrationOf(service));
  // The registration is held on its way back while the other tab signs out, so the two sessions of
  // one browser cross.
  await answer.given;
  const end = signedIn.evaluate(() => core.signOutEverywhere());
  // The token disappears from the page at once, before the sign-out has finished.
  await expect.poll(() => signedIn.evaluate(() => core.session().token)).toBeNull();
  answer.release();
  await signUp;
  await end;
  // Forces the newcomer's tab to renew its session, which would fail if the sign-out had ended the
  // wrong one.
  service.controls.expireAccessTokens();
  expect(await other.evaluate(() => core.getMe())).toMatchObject({ email: newcomer.email });
});

test("signing out of a session that has ended already is no failure", async ({ service, signedIn }) => {
  service.controls.fail({ path: logoutPath, how: { kind: "refuse", status: 401 } });
  expect(await signedIn.evaluate(() => core.signOutEverywhere())).toMatchObject({ revocation: "revoked" });
});

test("a proof by code outlives an expired token and replaces the session", async ({ service, signedIn }) => {
  const { secret } = await signedIn.evaluate(() => core.startTotpEnrolment());
  service.controls.expireAccessTokens();
  // The code is reckoned from the service's clock, which the tests can move, and not from the
  // machine's.
  const code = authenticatorCode(secret, authenticatorStep(service.controls.now()));
  expect(await signedIn.evaluate((typed) => core.confirmTotpEnrolment(typed), code)).not.toHaveLength(0);
  expect(await signedIn.evaluate(() => core.getMfaStatus())).toMatchObject({
    enabled: true,
    session_mfa: true,
  });

  const next = service.controls.authenticatorCode(samplePerson.email);
  await signedIn.evaluate((typed) => core.turnOffTwoFactor(typed), next);
  expect(await signedIn.evaluate(() => core.getMfaStatus())).toMatchObject({ enabled: false });
});

test("requests that are refused while a proof replaces the session go out with the new one", async ({
  service,
  signedIn,
}) => {
  const { secret } = await signedIn.evaluate(() => core.startTotpEnrolment());
  // The proof is held back so that the two requests below still go out with the old token.
  const answer = await holdAnswer(signedIn, "/v1/auth/web/mfa/totp/confirm");
  const code = authenticatorCode(secret, authenticatorStep(service.controls.now()));
  const codes = signedIn.evaluate((typed) => core.confirmTotpEnrolment(typed), code);
  await answer.given;
  const names = signedIn.evaluate(async () => {
    const profiles = await Promise.all([core.getMe(), core.updateMe({ language: "ru" })]);
    return profiles.map((profile) => profile.display_name);
  });
  // Both requests have reached the service once before the proof arrives. They must then wait for
  // the new session and repeat themselves with it, without a refresh in between.
  await expect.poll(() => timesAsked(service, "/v1/me")).toBe(2);
  answer.release();
  expect(await codes).toHaveLength(10);
  expect(await names).toEqual(["Maya Haddad", "Maya Haddad"]);
  expect(timesAsked(service, refreshPath)).toBe(0);
});

test("a sign-out has its time also when it waits for a slow refresh", async ({
  clock,
  signedIn,
  openTab,
}) => {
  const other = await openTab();
  await other.evaluate(() => core.restoreBrowserSession());
  const answer = await holdAnswer(other, refreshPath);
  const refresh = other.evaluate(() => core.refreshSession());
  await answer.given;
  const end = signedIn.evaluate(() => core.signOutEverywhere());
  await expect.poll(() => signedIn.evaluate(() => core.session().token)).toBeNull();
  // Ten seconds pass while the sign-out is still waiting for the other tab's refresh. That wait
  // must not use up the time for its own request, so it still ends as revoked.
  await clock.runFor(10_000);
  answer.release();
  await refresh;
  expect(await end).toMatchObject({ revocation: "revoked" });
});

test.describe("in the desktop application", () => {
  /** A tab that finds a credential in the desktop's store, whose access token has expired. */
  test.beforeEach(async ({ service, context }) => {
    // This login is the first request the service records, which is why the tests below drop one
    // entry with slice(1).
    const answer = await context.request.post(`${service.url}/v1/auth/login`, { data: samplePerson });
    const { access_token, refresh_token } = await answer.json();
    service.controls.expireAccessTokens();
    // Runs before the page's own scripts, so the store is in place when the core looks for it. The
    // tokens go in as an argument because the function is carried over to the page as text.
    await context.addInitScript(
      (stored) => {
        const auth = {
          getSession: async () => globalThis.storedSession,
          setSession: async (session: unknown) => {
            globalThis.storedSession = session;
          },
          clearSession: async () => {
            globalThis.storedSession = null;
          },
        };
        Object.assign(globalThis, { platform: { auth }, storedSession: stored });
      },
      { token: access_token, refreshToken: refresh_token, method: "password" },
    );
  });

  test("the start renews the stored session and stores it again", async ({ service, openTab }) => {
    const page = await openTab();
    const start = await page.evaluate(async () => {
      // The writer starts before the session is renewed. Otherwise the store would keep the
      // expired tokens.
      core.startSessionWriter();
      const { display_name } = await core.bootSession().getProfile();
      return { name: display_name, stored: globalThis.storedSession, session: core.session() };
    });
    expect(start.name).toBe("Maya Haddad");
    const { token, refreshToken } = start.session;
    expect(start.stored).toEqual({ token, refreshToken, method: "password" });
    const asked = service.controls.requests().map(({ path, status }) => `${path} ${status}`);
    expect(asked.slice(1)).toEqual(["/v1/me 401", "/v1/auth/refresh 200", "/v1/me 200"]);
  });

  test("a sign-out ends the session although its token has expired", async ({ service, openTab }) => {
    const page = await openTab();
    const end = await page.evaluate(async () => {
      core.installSession(globalThis.storedSession);
      return { result: await core.signOutEverywhere(), stored: globalThis.storedSession };
    });
    expect(end).toEqual({ result: { revocation: "revoked", storage: "cleared" }, stored: null });
    const asked = service.controls.requests().map(({ path, status }) => `${path} ${status}`);
    // The refused sign-out is followed by a refresh and a second attempt, since the service
    // accepts the request only with a valid token.
    expect(asked.slice(1)).toEqual(["/v1/auth/logout 401", "/v1/auth/refresh 200", "/v1/auth/logout 204"]);
  });
});
