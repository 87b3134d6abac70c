/*
 * Reports, makes and removes the tie between an account and the bot. The status route hands out a
 * link with the account's code, the page behind it offers a button while that code is waiting, and
 * pressing it uses the code up, after which the status says linked and gives no link.
 */
import { Hono } from "hono";
import { html } from "hono/html";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { page } from "~/service/core/page";
import { servicePages } from "~/service/core/protocol";
import type { World } from "~/service/world";

/** The bot's link opens a page that plays Telegram's side: pressing Start binds the chat to the account. */
export function telegramBotRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/telegram-bot", (c) => {
    const { id } = c.var.account;
    // Must be known before a code is asked for: codeOf would replace the null that marks a linked
    // account with a new code and so undo the link.
    const linked = world.telegramBot.isLinked(id);
    return c.json({
      enabled: true,
      reachable: true,
      username: "orvik_bot",
      link_url: linked ? null : `${servicePages.telegramBot}?start=${world.telegramBot.codeOf(id)}`,
      linked,
      chat_source: linked ? "linked" : null,
    });
  });

  // Removes a waiting code as well as a link, so the next status request makes a new code.
  routes.delete("/v1/telegram-bot/link", (c) => {
    world.telegramBot.forget(c.var.account.id);
    return c.body(null, 204);
  });

  routes.get(servicePages.telegramBot, (c) =>
    world.telegramBot.isWaiting(c.req.query("start") ?? "")
      ? c.html(page("Telegram bot", startPage()))
      : c.html(
          page("Telegram bot", html`<h1>This link has been used</h1><p>ORVIK's settings have a new one.</p>`),
          404,
        ),
  );

  routes.post(servicePages.telegramBot, (c) => {
    world.telegramBot.link(c.req.query("start") ?? "");
    return c.html(page("Telegram bot", html`<h1>The bot is linked</h1><p>You can go back to ORVIK.</p>`));
  });

  return routes;
}

/**
 * The form names no address, so the browser posts to the one it is on, and the code in the query
 * reaches the POST route that way.
 */
function startPage() {
  return html`<h1>ORVIK in Telegram</h1>
    <p class="quiet">This page plays Telegram's part. Nothing leaves this machine.</p>
    <form method="post"><button class="card action">Start</button></form>`;
}
