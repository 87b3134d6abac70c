/*
 * Serves what a signed-in account may see of its chats: the status of its messengers, the list of
 * dialogs, one chat's details, photo, history and media, transcripts, and search. A handler takes
 * the account from `c.var` and gets its chats through `shownChats` for a list or `readableChat`
 * for one named in the path, so what may be seen is decided in `./reach`. The changes to chats
 * come from `writeRoutes`, mounted at the end. The one state kept here is a count of running
 * transcripts, which lives as long as the routes do.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readQuery } from "~/service/core/request";
import { createSearch } from "~/service/core/search";
import { placeInList, snoozeMark } from "~/service/follow-ups/store";
import { cast } from "~/service/sample/cast";
import type { World } from "~/service/world";
import { type Chat, chatsPath, dialogOf, messageOf } from "./chat";
import { presenceIn } from "./presence";
import { linkedMessengers, messageIn, notLinked, readableChat, shownChats, withinLimits } from "./reach";
import { writeRoutes } from "./write-routes";

/**
 * Query values arrive as text, so "20" becomes 20. There is no default: a missing limit fails just
 * as "0", "101" or "2.5" do.
 */
const limit = z.coerce.number().int().min(1).max(100);
/**
 * `stringbool` reads the word, so "false" is false; plain coercion to a boolean would make it
 * true, as it does any text that isn't empty.
 */
const dialogsQuery = z.strictObject({ limit, snoozed: z.stringbool().default(false) });
const historyQuery = z.strictObject({ limit, before_id: z.coerce.number().int().optional() });
/**
 * Trimming comes before the length check, so a search for nothing but spaces is refused.
 */
const searchQuery = z.strictObject({ q: z.string().trim().min(1), limit });

/** How long it takes to write down what is said, and how many recordings are listened to at once. */
const listening = { ms: 1200, most: 2 };

export function messengerRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  /** How many recordings of each account are being listened to. */
  const heard = new Map<string, number>();

  routes.get(`${chatsPath}/status`, (c) => {
    const { id, displayName } = c.var.account;
    const sources = linkedMessengers(world, id);
    const label = world.connections.all(id).find((one) => one.id === "telegram")?.label ?? "";
    const person = Object.values(cast).find((one) => one.id === id);
    return c.json({
      connected: sources.telegram || sources.whatsapp,
      sources,
      me:
        sources.telegram && person
          ? { id: person.chatId, name: displayName ?? "", username: /^@(.+)/.exec(label)?.[1] }
          : null,
    });
  });

  routes.get(`${chatsPath}/dialogs`, (c) => {
    const { limit, snoozed } = readQuery(c, dialogsQuery);
    const { telegram, whatsapp } = linkedMessengers(world, c.var.account.id);
    if (!telegram && !whatsapp) throw notLinked();
    const isOffLimits = world.offLimits.chatTest(c.var.account.id);
    const snoozes = world.followUps.snoozes(c.var.account.id);
    // The place is a text, compared as text with the greatest first. A chat without messages
    // passes an empty date.
    const placeOf = ({ id, messages }: Chat) => placeInList(snoozes.get(id), messages.at(-1)?.date ?? "");
    // Only `returned === false` counts as still snoozed. A chat that was never snoozed gives
    // undefined and one that came back gives true, so both belong to the ordinary list. The filter
    // makes a new array, which the sort may then reorder.
    const dialogs = shownChats(world, c.var)
      .filter(({ id }) => (snoozes.get(id)?.returned === false) === snoozed)
      .sort((one, other) => placeOf(other).localeCompare(placeOf(one)))
      .map((chat) => ({
        ...dialogOf(chat),
        off_limits: isOffLimits(chat),
        snooze: snoozeMark(snoozes.get(chat.id)),
      }));
    return c.json(dialogs.slice(0, limit));
  });

  routes.get(`${chatsPath}/dialogs/:chat`, (c) => {
    const chat = readableChat(world, c.var, c.req.param("chat"));
    // An undefined `members` would vanish from the JSON, so a chat without a count says null.
    return c.json({ members: chat.members ?? null, ...presenceIn(chat, world.clock.now()) });
  });

  routes.get(`${chatsPath}/dialogs/:chat/photo`, (c) => {
    const { photo } = readableChat(world, c.var, c.req.param("chat"));
    if (!photo) return c.body(null, 204);
    return c.body(photo, 200, { "Content-Type": "image/webp" });
  });

  routes.get(`${chatsPath}/dialogs/:chat/messages`, (c) => {
    // Each id is below infinity, so a request without `before_id` gets the newest page.
    const { limit, before_id = Number.POSITIVE_INFINITY } = readQuery(c, historyQuery);
    const { messages } = readableChat(world, c.var, c.req.param("chat"));
    const older = messages.filter(({ id }) => id < before_id);
    // Needs the messages oldest first. With ids 1 to 50 and a limit of 20, the first page holds 31
    // to 50 and names 31 as the next `before_id`; then come 11 to 30 with 11; then 1 to 10 with
    // null, as 10 older ones are not more than the limit. The page is turned newest first on the
    // mapped copy, so the chat keeps its order.
    const items = older.slice(-limit);
    return c.json({
      items: items.map(messageOf).reverse(),
      next_before_id: older.length > limit ? items[0]?.id : null,
    });
  });

  const mediaIn = (chat: Chat, messageId: string) => {
    const { media } = messageIn(chat, messageId);
    if (!media) throw new Refusal(404);
    return media;
  };

  routes.get(`${chatsPath}/dialogs/:chat/messages/:message/media`, (c) => {
    const chat = readableChat(world, c.var, c.req.param("chat"));
    const { bytes, mime } = mediaIn(chat, c.req.param("message"));
    return c.body(bytes, 200, { "Content-Type": mime });
  });

  routes.post(`${chatsPath}/dialogs/:chat/messages/:message/transcript`, async (c) => {
    await expectNoBody(c);
    const { id } = c.var.account;
    const { kind, transcript = "" } = mediaIn(
      readableChat(world, c.var, c.req.param("chat")),
      c.req.param("message"),
    );
    // Stands before the counting, so asking for the text of a picture takes neither a place nor
    // anything from the limiter.
    if (kind !== "voice" && kind !== "audio") throw new Refusal(404);
    const others = heard.get(id) ?? 0;
    // Comes before `limiter.take`, so being turned away as busy uses up nothing there. Nothing is
    // awaited between reading the count and raising it, so two requests cannot both take the last
    // place.
    if (others >= listening.most) throw new Refusal(429, { code: "transcription_busy" });
    world.limiter.take("transcription", id);
    heard.set(id, others + 1);
    await world.director.pause(listening.ms);
    // The count is read anew, since others may have come or gone during the pause. If two are
    // running and the first ends, 2 becomes 1; going back to its own `others`, 0, would forget the
    // second.
    heard.set(id, (heard.get(id) ?? 1) - 1);
    return c.json({ text: transcript });
  });

  routes.get(`${chatsPath}/search`, (c) => {
    const { q, limit } = readQuery(c, searchQuery);
    const { finds } = createSearch(q);
    const chats = shownChats(world, c.var).filter(({ source }) => source === "telegram");
    const found = withinLimits(world, c.var.account.id, chats).flatMap(
      ({ id: chat_id, title: chat_title, messages }) =>
        messages
          .filter(({ sender_name, text }) => finds(chat_title, sender_name, text))
          .map(({ id, date, sender_name, text }) => ({ id, date, sender_name, text, chat_id, chat_title })),
    );
    // Sorted across the chats before the cut, so the limit keeps the newest finds of them all and
    // not those of the first chat.
    found.sort((one, other) => other.date.localeCompare(one.date));
    return c.json(found.slice(0, limit));
  });

  routes.route("/", writeRoutes(world));
  return routes;
}
