/*
 * Serves the web pages on which a waiting login gets its answer from the provider's side. The
 * login is begun by the connection routes and kept in `connections`, where these pages find it by
 * its id. Allowing it on the consent page or scanning it on the phone page calls `connect`, which
 * stores the connection and ends the login, so the same id leads to the 404 page from then on. The
 * phone page also sets the manner of each provider, which the connection routes read when somebody
 * connects.
 */
import { type Context, Hono } from "hono";
import { html } from "hono/html";
import { z } from "zod";
import type { ServiceEnv } from "~/service/auth/signed-in";
import { page } from "~/service/core/page";
import { servicePages } from "~/service/core/protocol";
import { checkShape } from "~/service/core/request";
import type { World } from "~/service/world";
import { type Manner, mannerNames, mannersOf, type Provider, providerIds, providers } from "./providers";
import { startPath } from "./routes";
import type { Login } from "./store";

export const consentForm = z.object({ request: z.string(), answer: z.enum(["agree", "refuse"]) });
/**
 * Two forms post to the phone page, and the union tells them apart by their fields. `scan` holds a
 * login's id; the other form names a provider and its new manner.
 */
const phoneForm = z.union([
  z.object({ scan: z.string() }),
  z.object({ provider: z.enum(providerIds), manner: z.enum(mannerNames) }),
]);

/**
 * Plays the providers: the page on which one agrees or refuses, and one with all that an account's owner finds on their
 * phone. There one also chooses how each provider treats whoever connects.
 */
export function providerPages({ connections, accounts }: World) {
  const routes = new Hono<ServiceEnv>();
  // Searches the logins of all accounts, since the id is all that a visitor of these pages brings
  // along.
  const loginWith = (id = "") => connections.logins().find((login) => login.id === id);
  const emailOf = ({ accountId }: Login) => accounts.get(accountId)?.email ?? "";

  // With ":provider" put in, `startPath` yields the route's pattern instead of one address. The
  // provider in the path isn't read: the login found by `request` decides whose consent page is
  // shown.
  routes.get(startPath(":provider"), (c) =>
    c.redirect(`${servicePages.consent}?${new URLSearchParams({ request: c.req.query("request") ?? "" })}`),
  );

  routes.get(servicePages.consent, (c) => {
    const login = loginWith(c.req.query("request"));
    return login
      ? c.html(consentPage(login.id, providers[login.provider].name, emailOf(login)))
      : outdated(c);
  });

  routes.post(servicePages.consent, async (c) => {
    const { request, answer } = checkShape(await c.req.parseBody(), consentForm, "form");
    const login = loginWith(request);
    // A login may be gone by the time the form is sent, for example because the same account began
    // another one with this provider, which replaces it.
    if (!login) return outdated(c);
    const { accountId, provider } = login;
    // Whoever refuses may think again: the same page can be opened once more.
    if (answer === "agree") connections.connect(accountId, provider, emailOf(login));
    return c.html(consentEnd(answer));
  });

  routes.get(servicePages.providers, (c) => {
    const logins = connections
      .logins()
      .map((login) => loginCard(login, emailOf(login), connections.mannerOf(login.provider)));
    // Has the browser load the page again every ten seconds, so that a login begun elsewhere turns
    // up without a click.
    c.header("Refresh", "10");
    return c.html(
      page(
        "Phone and providers",
        html`<h1>Phone and providers</h1>
          <p class="quiet">This page plays them. Nothing leaves this machine.</p>
          ${logins.length === 0 ? html`<div class="card">Nobody is connecting an account right now.</div>` : logins}
          <section>
            <h2>How each provider treats whoever connects</h2>
            ${providerIds.map((provider) => mannerChoice(provider, connections.mannerOf(provider)))}
          </section>`,
      ),
    );
  });

  routes.post(servicePages.providers, async (c) => {
    const form = checkShape(await c.req.parseBody(), phoneForm, "form");
    // Only the form for manners has this key, so the check also narrows the type: below this block
    // `form.scan` is known to exist.
    if ("manner" in form) {
      connections.setManner(form.provider, form.manner);
      // Status 303 makes the browser fetch the page with GET, so reloading it doesn't send the
      // form again.
      return c.redirect(servicePages.providers, 303);
    }
    const login = loginWith(form.scan);
    if (!login) return outdated(c);
    // A provider that drops the service still ends the login, but its connection is stored as
    // lapsed. The list of connections then gives `connected: false` and `reauth_required: true`.
    const lapsed = connections.mannerOf(login.provider) === "dropped";
    connections.connect(login.accountId, login.provider, emailOf(login), { lapsed });
    return c.redirect(servicePages.providers, 303);
  });

  return routes;
}

/**
 * Answers for a login that has ended and for an id that never existed alike, with status 404.
 */
export const outdated = (c: Context) =>
  c.html(
    page("Request not found", html`<h1>This request has ended</h1><p>Go back to ORVIK and start again.</p>`),
    404,
  );

/** Where one lets ORVIK into an outside account, or not. */
export function consentPage(request: string, name: string, email: string) {
  return page(
    name,
    html`<h1>ORVIK asks for access</h1>
      <p>To the ${name} account of ${email}.</p>
      <p class="quiet">This page plays ${name}'s part. Nothing leaves this machine.</p>
      <form method="post">
        <input type="hidden" name="request" value="${request}" />
        <button class="card action" name="answer" value="agree">Allow</button>
        <button class="card" name="answer" value="refuse">Refuse</button>
      </form>`,
  );
}

export function consentEnd(answer: z.infer<typeof consentForm>["answer"]) {
  const end = answer === "agree" ? "ORVIK has access" : "ORVIK gets no access";
  return page(end, html`<h1>${end}</h1><p>You can close this page and go back to ORVIK.</p>`);
}

/** What only the owner has, where a provider wants it. */
const secretNames: Partial<Record<Manner, string>> = {
  password: "Cloud password",
  token: "Access token",
  appPassword: "App password",
};

/**
 * Shows what the owner needs for this login, by the provider's method and manner. Telegram under
 * "password" shows both the login code and the cloud password. Google under "token" shows the
 * access token but no consent link, because the secret is then typed in where the connecting
 * began.
 */
function loginCard({ id, provider, code, secret }: Login, email: string, manner: Manner) {
  const { name, method } = providers[provider];
  const secretName = secretNames[manner];
  return html`<article class="card">
    <h2>${name}</h2>
    <p class="quiet">For ${email}</p>
    ${method === "phone_code" ? html`<p>Login code <code>${code}</code></p>` : ""}
    ${secretName ? html`<p>${secretName} <code>${secret}</code></p>` : ""}
    ${method === "qr" ? html`<form method="post"><button class="card action" name="scan" value="${id}">Scan the code</button></form>` : ""}
    ${method === "oauth_redirect" && !secretName ? html`<p><a href="${servicePages.consent}?request=${id}">ORVIK asks for access</a></p>` : ""}
  </article>`;
}

/**
 * Each provider gets a form of its own, with the hidden field saying whose manner changes. The
 * choice is sent as soon as it is made; the button appears only where scripts are off.
 */
function mannerChoice(provider: Provider, chosen: Manner) {
  return html`<form method="post" class="card">
    <input type="hidden" name="provider" value="${provider}" />
    <label>
      ${providers[provider].name}
      <select name="manner" onchange="this.form.submit()">
        ${mannersOf(provider).map(
          ([manner, label]) =>
            html`<option value="${manner}" ${manner === chosen ? "selected" : ""}>${label}</option>`,
        )}
      </select>
    </label>
    <noscript><button class="action">Choose</button></noscript>
  </form>`;
}
