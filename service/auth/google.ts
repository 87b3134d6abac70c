/*
 * Signs people in through a choice page on the service's own origin. Authorize stores the start
 * under a request id and returns the address of that page; the posted choice consumes the request
 * and redirects to the starting origin with a code or an error; the exchange trades the code,
 * together with the nonce from the start, for an account that goes on to continueSignIn. Pending
 * starts and handoffs live in two maps in memory, so they are lost when the process ends.
 */
import { randomBytes, randomUUID } from "node:crypto";
import { Hono } from "hono";
import { html } from "hono/html";
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import { page } from "~/service/core/page";
import { servicePages } from "~/service/core/protocol";
import { Refusal } from "~/service/core/refusal";
import { checkShape, readBody } from "~/service/core/request";
import { cast } from "~/service/sample/cast";
import type { World } from "~/service/world";
import { signOutEverywhere } from "./session-answer";
import type { ContinueSignIn } from "./sign-in";
import type { ServiceEnv } from "./signed-in";

const handoffMs = 5 * 60 * 1000;

/** People whom the choice offers besides the accounts that exist; each has a Google account only. */
const otherPeople = [cast.yusuf];

const startBody = z.strictObject({
  platform: z.literal("web"),
  return_as: z.literal("code"),
  return_nonce: z.string().min(32).max(128),
  remember: z.boolean(),
  return_origin: z.url(),
  invite_code: z.string().optional(),
  circle_invite: z.string().optional(),
});
const exchangeBody = z.strictObject({ code: z.string().min(1).max(1024), nonce: z.string().min(1) });
const choiceForm = z.object({ request: z.string(), email: z.union([z.email(), z.literal("")]) });

type Start = z.infer<typeof startBody>;

/** Plays Google's side of the sign-in: a page where the user picks an account, and the way back. */
export function googleRoutes(world: World, continueSignIn: ContinueSignIn) {
  const starts = new Map<string, Start>();
  const handoffs = new Map<string, { start: Start; email: string; validUntil: number }>();
  const routes = new Hono<ServiceEnv>();

  routes.post("/v1/auth/google/authorize", async (c) => {
    const start = await readBody(c, startBody);
    const own = new URL(c.req.url);
    // The redirect after the choice goes to whatever origin is stored here, so a foreign one has
    // to be refused now.
    if (!isSameSite(new URL(start.return_origin), own)) {
      throw new Refusal(403, { code: "return_origin_not_allowed" });
    }
    const request = randomUUID();
    starts.set(request, start);
    return c.json({ authorize_url: `${own.origin}${servicePages.google}?request=${request}` });
  });

  routes.get(servicePages.google, (c) => {
    const request = c.req.query("request") ?? "";
    if (!starts.has(request)) return c.html(outdatedPage(), 404);
    // Once somebody in otherPeople has an account, the filter drops them, so they aren't offered
    // twice.
    const people = [
      ...world.accounts.all().map(({ email, displayName }) => ({ email, name: displayName })),
      ...otherPeople.filter(({ email }) => !world.accounts.findByEmail(email)),
    ];
    return c.html(choicePage(request, people));
  });

  routes.post(servicePages.google, async (c) => {
    const { request, email } = checkShape(await c.req.parseBody(), choiceForm, "form");
    const start = starts.get(request);
    if (!start) return c.html(outdatedPage(), 404);
    // Makes the form good for one post: sending it again finds no start and gets the 404 page.
    starts.delete(request);
    // Only the origin of return_origin is kept, as the path is fixed. The answer travels in the
    // fragment, which browsers don't send to a server, and 303 makes the browser follow the form
    // post with a GET.
    return c.redirect(
      `${new URL(start.return_origin).origin}/auth/social#${new URLSearchParams(answerOf(start, email))}`,
      303,
    );
  });

  /** What the browser brings back to the page that started the sign-in. */
  function answerOf(start: Start, email: string): Record<string, string> {
    // The Cancel button posts an empty email, which choiceForm accepts beside real addresses.
    if (email === "") return { error: "access_denied" };
    // An existing account needs no invitation, so the invite matters only for an unknown address.
    if (!world.accounts.findByEmail(email)) {
      const problem = world.invites.problemWith(start, email);
      // Whoever comes back isn't told more than that. The invite itself says why.
      if (problem) return { error: problem === "invite_required" ? problem : "invite_invalid" };
    }
    const code = randomBytes(24).toString("base64url");
    // The whole start goes along because the exchange still needs its nonce, its remember flag and
    // its invitation.
    handoffs.set(code, { start, email, validUntil: world.clock.now() + handoffMs });
    return { code, provider: "google" };
  }

  routes.post("/v1/auth/web/social/exchange", async (c) => {
    const { code, nonce } = await readBody(c, exchangeBody);
    const handoff = handoffs.get(code);
    // Deleted before any check, so a code gets one attempt: a wrong nonce or a late try spends it
    // too.
    handoffs.delete(code);
    if (!handoff || handoff.start.return_nonce !== nonce || handoff.validUntil <= world.clock.now()) {
      throw new Refusal(400, { code: "handoff_invalid" });
    }
    const { email, start } = handoff;
    world.bans.expectWelcome(email);
    // Looked up anew, because the account may have been created since the choice was made.
    const account = world.accounts.findByEmail(email) ?? createAccount(email, start);
    if (!account.emailVerified) takeOver(account);
    return continueSignIn(c, account, { transport: "cookie", method: "google", remember: start.remember });
  });

  /** Whoever set the password never proved that the address is theirs; Google's user has. */
  function takeOver(account: Account) {
    account.emailVerified = true;
    account.password = null;
    // Without this, sessions opened under the earlier password would stay open.
    signOutEverywhere(world, account.id);
  }

  function createAccount(email: string, start: Start) {
    // Checked a second time because the invite can be used up, revoked or outdated between the
    // choice and the exchange. It throws before anything is created.
    world.invites.check(start, email);
    const displayName = otherPeople.find((person) => person.email === email)?.name ?? null;
    const consentPrompt = "sign_up";
    const account = world.accounts.create({ email, displayName, emailVerified: true, consentPrompt });
    world.invites.use(start, account);
    return account;
  }

  return routes;
}

/** The service's own address, also under its names for the other surfaces (admin.localhost, tg.localhost). */
function isSameSite(page: URL, own: URL): boolean {
  // Both admin.localhost and tg.localhost reduce to localhost, while protocol and port must still
  // match. A host that doesn't end in .localhost is compared as it is.
  const siteOf = (url: URL) =>
    `${url.protocol}//${url.hostname.replace(/^.+\.localhost$/, "localhost")}:${url.port}`;
  return siteOf(page) === siteOf(own);
}

/**
 * Each person gets a form of their own whose button carries the email, so one click both picks and
 * posts; the hidden request id ties the post to its start. Cancel has a separate form too, so the
 * required address field doesn't block it.
 */
function choicePage(request: string, people: { email: string; name: string | null }[]) {
  return page(
    "Choose an account",
    html`<h1>Choose an account</h1>
      <p class="quiet">This page plays Google's part in the sign-in. Nothing leaves this machine.</p>
      ${people.map(
        ({ email, name }) => html`<form method="post">
          <input type="hidden" name="request" value="${request}" />
          <button class="card" name="email" value="${email}">
            ${name ? html`<h2>${name}</h2>` : ""}<span class="quiet">${email}</span>
          </button>
        </form>`,
      )}
      <form method="post">
        <input type="hidden" name="request" value="${request}" />
        <label class="quiet" for="email">Another address</label>
        <input class="card" id="email" name="email" type="email" required autocomplete="off" />
        <button class="card action">Continue with this address</button>
      </form>
      <form method="post">
        <input type="hidden" name="request" value="${request}" />
        <button class="card" name="email" value="">Cancel</button>
      </form>`,
  );
}

function outdatedPage() {
  return page(
    "Sign-in not found",
    html`<h1>This sign-in has ended</h1><p>Go back to ORVIK and start again.</p>`,
  );
}
