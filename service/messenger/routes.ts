import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { readQuery } from "~/service/core/request";
import { createSearch } from "~/service/core/search";
import type { World } from "~/service/world";
import { type Chat, dialogOf } from "./chat";

/** The chats of both messengers are found at Telegram's address. */
const chatsPath = "/v1/messenger/telegram";

const dialogsQuery = z.strictObject({
  limit: z.coerce.number().int().min(1).max(100),
  snoozed: z.stringbool().optional(),
});
const searchQuery = z.strictObject({
  q: z.string().trim().min(1),
  limit: z.coerce.number().int().min(1).max(100),
});

export function messengerRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  /** The account's chats without what is off-limits. */
  function readable(accountId: string): Chat[] {
    const offLimits = world.offLimits.all(accountId).map(({ value }) => value);
    return world.messengers.all(accountId).filter(({ id }) => !offLimits.includes(id));
  }

  routes.get(`${chatsPath}/dialogs`, (c) => {
    const { limit, snoozed } = readQuery(c, dialogsQuery);
    const dialogs = readable(c.var.account.id)
      .map(dialogOf)
      .filter(({ snooze }) => !snoozed || snooze)
      .sort(byNewestMessage);
    return c.json(dialogs.slice(0, limit));
  });

  routes.get(`${chatsPath}/search`, (c) => {
    const { q, limit } = readQuery(c, searchQuery);
    const { finds } = createSearch(q);
    const found = readable(c.var.account.id).flatMap(({ id, title, messages }) =>
      messages
        .filter(({ sender_name, text }) => finds(title, sender_name, text))
        .map(({ out, ...message }) => ({ ...message, chat_id: id, chat_title: title })),
    );
    found.sort((one, other) => other.date.localeCompare(one.date));
    return c.json(found.slice(0, limit));
  });

  return routes;
}

const byNewestMessage = (one: ReturnType<typeof dialogOf>, other: ReturnType<typeof dialogOf>) =>
  (other.last_message?.date ?? "").localeCompare(one.last_message?.date ?? "");
