import { randomBytes } from "node:crypto";
import { Hono } from "hono";
import { html } from "hono/html";
import { emailVerified, type ServiceEnv, type SignedInEnv, signedIn } from "~/service/auth/signed-in";
import { page } from "~/service/core/page";
import { servicePages } from "~/service/core/protocol";
import type { World } from "~/service/world";

/** The bot's link opens a page that plays Telegram's side: pressing Start binds the chat to the account. */
export function telegramBotRoutes(world: World) {
  const api = new Hono<SignedInEnv>();
  const pages = new Hono<ServiceEnv>();
  const linked = new Set<string>();
  const linkCodes = new Map<string, string>();

  function linkCodeOf(accountId: string): string {
    const known = [...linkCodes].find(([, owner]) => owner === accountId);
    if (known) return known[0];
    const code = randomBytes(12).toString("base64url");
    linkCodes.set(code, accountId);
    return code;
  }

  api.use(signedIn(world), emailVerified);

  api.get("/", (c) => {
    const { id } = c.var.account;
    const isLinked = linked.has(id);
    return c.json({
      enabled: true,
      reachable: true,
      username: "orvik_bot",
      link_url: isLinked ? null : `${servicePages.telegramBot}?start=${linkCodeOf(id)}`,
      linked: isLinked,
      chat_source: isLinked ? "linked" : null,
    });
  });

  api.delete("/link", (c) => {
    linked.delete(c.var.account.id);
    return c.body(null, 204);
  });

  pages.get("/", (c) =>
    linkCodes.has(c.req.query("start") ?? "")
      ? c.html(page("Telegram bot", startPage()))
      : c.html(
          page("Telegram bot", html`<h1>This link has been used</h1><p>ORVIK's settings have a new one.</p>`),
          404,
        ),
  );

  pages.post("/", (c) => {
    const code = c.req.query("start") ?? "";
    const accountId = linkCodes.get(code);
    if (accountId) linked.add(accountId);
    linkCodes.delete(code);
    return c.html(page("Telegram bot", html`<h1>The bot is linked</h1><p>You can go back to ORVIK.</p>`));
  });

  return { api, pages };
}

function startPage() {
  return html`<h1>ORVIK in Telegram</h1>
    <p class="quiet">This page plays Telegram's part. Nothing leaves this machine.</p>
    <form method="post"><button class="card action">Start</button></form>`;
}
