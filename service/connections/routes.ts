/*
 * Lets an account list, begin, complete and remove its connections to outside providers.
 * `authorize` begins a login in `connections` and tells the caller what to do next; `complete`
 * checks what the owner entered against that login and stores the connection. Scans and consents
 * are finished on the provider pages instead, without `complete`. The manner set for a provider
 * steers the outcome at each of these steps. Only one login per account and provider is open at a
 * time, as beginning one ends the one before.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import { languages } from "~/service/account/accounts";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { reaches } from "~/service/circles/rights";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { type Provider, providerIds, providers, telegramWords } from "./providers";
import { qrPicture } from "./qr-picture";
import type { Login } from "./store";

/**
 * How long a Telegram code holds. Both the `expires_at` that is announced and the check in
 * `checkTelegram` use it, so the two agree.
 */
const codeMs = 5 * 60_000;

/** How the pages look that the service shows by itself. */
export const displayOptions = z.strictObject({
  language: z.enum(languages),
  theme: z.enum(["dark", "light"]),
  accent: z.enum(["gold", "blue"]),
});

/**
 * The phone is a plus followed by digits and spaces. It stays optional because a first call
 * without it is how a caller learns that Telegram needs one.
 */
const authorizeBody = displayOptions.extend({
  phone: z
    .string()
    .regex(/^\+[\d ]+$/)
    .optional(),
});

const filled = z.string().min(1);
/**
 * The shapes are strict, so they can't be mixed: a body with both `token` and `code` fits none of
 * them. A code may come with or without the cloud password.
 */
const completeBody = z.union([
  z.strictObject({ token: filled }),
  z.strictObject({ code: filled, credentials: z.strictObject({ password: filled }).optional() }),
  z.strictObject({ credentials: z.strictObject({ email: z.email(), app_password: filled }) }),
]);
type Proof = z.infer<typeof completeBody>;

/** Where a consent begins that the provider asks for on a page of its own. */
export const startPath = (provider: string) => `/v1/connections/${provider}/start`;

export function connectionRoutes(world: World) {
  const { connections, limiter, clock } = world;
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/connections", (c) => {
    const { account, grants } = c.var;
    const shown = providerIds.filter((provider) => reaches(grants, providers[provider].shownWith));
    const items = shown.map((provider) => {
      // Without a connection, both flags are false and the label and date are null; a lapsed one
      // has only `reauth_required` set. The label is also null whenever `grants` is set, so a
      // circle's member sees that an account is connected but not which.
      const connection = connections.find(account.id, provider);
      return {
        provider,
        connected: connection !== undefined && !connection.lapsed,
        reauth_required: connection?.lapsed ?? false,
        account_label: (!grants && connection?.label) || null,
        connected_at: connection?.connectedAt ?? null,
        auth: { method: providers[provider].method },
      };
    });
    return c.json({ items });
  });

  routes.post("/v1/connections/:provider/authorize", async (c) => {
    const provider = providerOf(c);
    const { phone } = await readBody(c, authorizeBody);
    const manner = connections.mannerOf(provider);
    // Both refusals come before any login begins, so one that is already under way stays as it
    // was.
    if (manner === "busy") throw new Refusal(503, { retryAfterSeconds: 30 });
    if (manner === "closed") throw new Refusal(404, { detail: "This account can't be connected yet." });
    // Kept as a function so that each branch decides when to begin. Calling it earlier would end
    // the open login even when the request is then refused or only asks for the phone.
    const begin = () => connections.beginLogin(c.var.account.id, provider, phone);
    switch (providers[provider].method) {
      case "phone_code": {
        if (phone === undefined) return c.json({ method: "phone_code", fields: ["phone"] });
        // Searching the short list instead of testing `manner` narrows the type to names that have
        // words in `telegramWords`.
        const refusal = numberRefusals.find((one) => one === manner);
        if (refusal) throw inTelegramsWords(refusal);
        // Taken after the refusals, so a number that Telegram turns down uses up nothing, and
        // before `begin`, so a refusal here leaves the earlier login in place.
        limiter.take("messengerCode", c.var.account.id);
        begin();
        // The new login has a new code, so wrong tries at the old one no longer count.
        limiter.forget("wrongMessengerCode", c.var.account.id);
        return c.json({
          method: "phone_code",
          fields: ["code", { name: "password", required: false, secret: true }],
          sent_to: phone,
          expires_at: new Date(clock.now() + codeMs).toISOString(),
        });
      }
      case "qr": {
        const { id, accountId } = begin();
        // Connects at once, which also ends the login just begun. The answer still carries a
        // picture, but `connected` is already true.
        if (manner === "linked") connections.connect(accountId, provider, c.var.account.email);
        return c.json({
          method: "qr",
          qr: manner === "noPicture" ? id : qrPicture(id),
          connected: manner === "linked",
        });
      }
      case "oauth_redirect": {
        // Begun for the two credential manners as well, though their answers don't carry the id:
        // `complete` compares what is entered with this login's secret.
        const { id } = begin();
        if (manner === "token") return c.json({ method: "credentials", fields: ["token"] });
        if (manner === "appPassword") {
          return c.json({ method: "credentials", fields: ["email", { name: "app_password", secret: true }] });
        }
        const { origin } = new URL(c.req.url);
        // The strange page differs in its origin alone; the path and the request id are the usual
        // ones.
        const address = `${manner === "strangePage" ? strangeOrigin : origin}${startPath(provider)}`;
        return c.json({ method: "oauth_redirect", authorize_url: `${address}?request=${id}` });
      }
    }
  });

  routes.post("/v1/connections/:provider/complete", async (c) => {
    const provider = providerOf(c);
    const proof = await readBody(c, completeBody);
    const { id, email } = c.var.account;
    const login = connections.loginOf(id, provider);
    // Telegram has its own steps and messages. For the others the secret must match; a body with
    // only a code has no secret and is refused too.
    if (provider === "telegram") checkTelegram(id, login, proof);
    else if (!login || secretIn(proof) !== login.secret) throw new Refusal(422);
    // The phone or email is only a fallback: `connect` keeps the label that the account had
    // before. It also ends the login, so the same proof can't be used twice.
    connections.connect(id, provider, login?.phone ?? email);
    return c.body(null, 204);
  });

  // Checks in a fixed order: the login, its age, the code, then the password. Each failure throws
  // before `connect`, so the login stays open. A caller can thus send the code alone, learn that a
  // password is wanted, and send both.
  function checkTelegram(accountId: string, login: Login | undefined, proof: Proof) {
    const manner = connections.mannerOf("telegram");
    if (!login || manner === "lostLogin") throw inTelegramsWords("lostLogin");
    // The last moment still counts: with a login begun at 0, a code is accepted at 300,000 ms and
    // late at 300,001.
    if (manner === "lateCode" || login.begunAt + codeMs < clock.now()) throw inTelegramsWords("lateCode");
    const isRight = "code" in proof && proof.code === login.code;
    limiter.guard("wrongMessengerCode", accountId, () => isRight, inTelegramsWords("wrongCode"));
    if (manner !== "password") return;
    const password = secretIn(proof);
    if (password === undefined) throw inTelegramsWords("password");
    if (password !== login.secret) throw inTelegramsWords("wrongPassword");
  }

  // An account has at most one connection per provider and the provider is its id, so the path is
  // enough to name it.
  routes.delete("/v1/connections/:provider", (c) => {
    const { id } = connections.get(c.var.account.id, providerOf(c));
    connections.remove(c.var.account.id, id);
    return c.body(null, 204);
  });

  return routes;
}

/** Nobody's own page, though it looks like one at a glance. */
const strangeOrigin = "https://accounts.google.com.sign-in.example";

/**
 * Turns the path's text into a known provider, or answers 404, so the routes never work with an
 * unknown name.
 */
function providerOf(c: Context): Provider {
  const provider = providerIds.find((id) => id === c.req.param("provider"));
  if (!provider) throw new Refusal(404);
  return provider;
}

/** What the owner alone could have entered. */
function secretIn(proof: Proof): string | undefined {
  if ("token" in proof) return proof.token;
  const { credentials } = proof;
  return credentials && ("password" in credentials ? credentials.password : credentials.app_password);
}

const numberRefusals = ["invalidNumber", "bannedNumber", "pause", "unconfigured"] as const;

const inTelegramsWords = (words: keyof typeof telegramWords) =>
  new Refusal(422, { detail: telegramWords[words] });
