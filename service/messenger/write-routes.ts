/*
 * Registers the routes that send, forward, edit, delete and react to messages, and that mark chats
 * as read, pinned or archived. A handler checks the body and finds the chat, and the message where
 * one is named, before it changes anything; sending and forwarding also take from a limiter first.
 * The change goes to the store under the account, and then a deed is noted under the account and
 * the user who acted. A request that throws on the way therefore leaves no deed behind.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { Deed } from "~/service/circles/store";
import { Refusal } from "~/service/core/refusal";
import { checkShape, expectNoBody, readBody } from "~/service/core/request";
import { limitUpload } from "~/service/core/upload";
import type { World } from "~/service/world";
import { type Attachment, type Chat, chatsPath, type Message, messageOf, type Reaction } from "./chat";
import { letPeopleAnswer } from "./people";
import { messageIn, readableChat } from "./reach";
import { addMessage, changeMessage, ownersMessage } from "./send";

const mib = 1024 * 1024;
/**
 * 52,428,800 bytes; the upload route hands this to its limit.
 */
const mostFileBytes = 50 * mib;
/** As many as one may forward at once. */
const mostForwarded = 100;

/**
 * Trimming comes first, so a text of blanks fails the minimum, and blanks at the ends don't count
 * towards the 4096.
 */
const text = z.string().trim().min(1).max(4096);
const messageId = z.int().positive();
const writtenText = z.strictObject({ text, reply_to_id: messageId.optional() });
/**
 * Form fields arrive as text, so the id is turned into a number before its check and voice is read
 * from words such as "true" and "false".
 */
const writtenFile = z.strictObject({
  file: z.file().min(1),
  caption: text.optional(),
  reply_to_id: z.coerce.number().pipe(messageId).optional(),
  voice: z.stringbool().optional(),
});
const forwardBody = z.strictObject({
  message_ids: z.array(messageId).min(1).max(mostForwarded),
  to_chat_id: z.string(),
});
/** None takes the reaction back. */
const reactionBody = z.strictObject({ emoji: z.union([z.literal(""), z.emoji()]) });

/** All that changes the chats in the messengers themselves. */
export function writeRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  const chatOf = (c: Context<SignedInEnv>) => readableChat(world, c.var, c.req.param("chat") ?? "");

  // The name is put behind a common prefix: "send" is noted as telegram.send.
  function note(c: Context<SignedInEnv>, verb: Deed["verb"], what: string, summary: string) {
    const action = `telegram.${what}`;
    world.circles.note(c.var.account.id, c.var.user.id, { verb, area: "messengers", action, summary });
  }

  // Text and file messages both end here, so the limit, the deed and the people's answer are the
  // same for both.
  function write(
    c: Context<SignedInEnv>,
    chat: Chat,
    message: Pick<Message, "text" | "reply_to_id" | "media">,
  ) {
    const { account, user, grants } = c.var;
    // What is found isn't used; the lookup is there for its check, and runs before the limiter so
    // that a throw costs nothing.
    if (message.reply_to_id !== undefined) messageIn(chat, String(message.reply_to_id));
    // The limit counts against the user who acts, not the account, and a request with grants draws
    // on a limit of its own.
    world.limiter.take(grants ? "circleSend" : "messageSend", user.id);
    const sent = addMessage(world, account.id, chat.id, { ...ownersMessage(world, account.id), ...message });
    // A message without text is noted by the name of its file.
    note(c, "sent", "send", `${chat.title}: ${message.text || message.media?.filename}`);
    // By the time of an answer the account may be gone.
    void letPeopleAnswer(world, account.id, chat.id, sent).catch(() => undefined);
    // The response doesn't wait for the people's answer, which goes on by itself.
    return c.json(messageOf(sent), 201);
  }

  routes.post(`${chatsPath}/dialogs/:chat/messages`, async (c) =>
    write(c, chatOf(c), await readBody(c, writtenText)),
  );

  // The upload limit stands before the handler, which reads the whole body into memory.
  routes.post(`${chatsPath}/dialogs/:chat/messages/media`, limitUpload(mostFileBytes), async (c) => {
    const chat = chatOf(c);
    const {
      file,
      caption = "",
      reply_to_id,
      voice,
    } = checkShape(await c.req.parseBody(), writtenFile, "body");
    // The voice mark is spread last and so wins over the kind found by type: an audio/ogg file
    // becomes "voice" with it and stays "audio" without.
    const media = { ...(await attachmentOf(file)), ...(voice && { kind: "voice" as const }) };
    return write(c, chat, { text: caption, reply_to_id, media });
  });

  routes.post(`${chatsPath}/dialogs/:chat/messages/forward`, async (c) => {
    const { message_ids, to_chat_id } = await readBody(c, forwardBody);
    const chat = chatOf(c);
    const target = readableChat(world, c.var, to_chat_id);
    // Every message is looked up before the first is written, so one that can't be forwarded stops
    // the whole batch.
    const forwarded = message_ids.map((id) => messageIn(chat, String(id)));
    if (forwarded.some(({ service }) => service))
      throw new Refusal(422, { detail: "Nobody wrote this message." });
    world.limiter.take(c.var.grants ? "circleSend" : "messageSend", c.var.user.id);
    // The copies follow the order of the ids asked for. Messages grouped in the source stay
    // together under a new group name, since target isn't read again in the loop: group 7 sent to
    // a chat of 12 messages becomes "7 in 12" throughout. A message that was forwarded before
    // keeps its first author.
    for (const { text, media, forwarded_from, sender_name, grouped_id } of forwarded) {
      addMessage(world, c.var.account.id, target.id, {
        ...ownersMessage(world, c.var.account.id),
        text,
        media,
        grouped_id: grouped_id && `${grouped_id} in ${target.messages.length}`,
        forwarded_from: forwarded_from ?? sender_name,
      });
    }
    // One deed stands for the whole batch.
    note(c, "sent", "forward", target.title);
    return c.body(null, 204);
  });

  function ownMessageOf(c: Context<SignedInEnv>): { chat: Chat; message: Message } {
    const chat = chatOf(c);
    const message = messageIn(chat, c.req.param("message") ?? "");
    // A service message is refused even when it counts as the owner's own.
    if (!message.out || message.service) throw new Refusal(403, { code: "not_your_message" });
    return { chat, message };
  }

  routes.patch(`${chatsPath}/dialogs/:chat/messages/:message`, async (c) => {
    // Just the text may be sent: the picked shape is still strict, so a reply_to_id is refused
    // here.
    const { text } = await readBody(c, writtenText.pick({ text: true }));
    const { chat, message } = ownMessageOf(c);
    changeMessage(world, c.var.account.id, chat.id, message.id, { text, edited: true });
    note(c, "changed", "edit", `${chat.title}: ${text}`);
    // changeMessage returns nothing, so the answer repeats the same change on the message found
    // before.
    return c.json(messageOf({ ...message, text, edited: true }));
  });

  routes.delete(`${chatsPath}/dialogs/:chat/messages/:message`, (c) => {
    const { chat, message } = ownMessageOf(c);
    changeMessage(world, c.var.account.id, chat.id, message.id, null);
    // The text comes from the message read before the deletion.
    note(c, "deleted", "delete", `${chat.title}: ${message.text}`);
    return c.body(null, 204);
  });

  routes.post(`${chatsPath}/dialogs/:chat/messages/:message/reaction`, async (c) => {
    const { emoji } = await readBody(c, reactionBody);
    const chat = chatOf(c);
    // Any message found in the chat will do here, not just the owner's own.
    const { id, reactions = [] } = messageIn(chat, c.req.param("message"));
    changeMessage(world, c.var.account.id, chat.id, id, { reactions: withOwnReaction(reactions, emoji) });
    note(c, "changed", "react", chat.title);
    return c.body(null, 204);
  });

  routes.post(`${chatsPath}/dialogs/:chat/read`, async (c) => {
    await expectNoBody(c);
    const chat = chatOf(c);
    // An empty chat is read up to 0, one below the first id that addMessage gives.
    world.messengers.put(c.var.account.id, { ...chat, readUpTo: chat.messages.at(-1)?.id ?? 0 });
    note(c, "changed", "dialog.read", chat.title);
    return c.body(null, 204);
  });

  routes.post(`${chatsPath}/dialogs/:chat/pin`, async (c) => {
    const { pinned } = await readBody(c, z.strictObject({ pinned: z.boolean() }));
    const chat = chatOf(c);
    // The body states the wanted value instead of flipping it, so repeating a request leaves the
    // chat as it was.
    world.messengers.put(c.var.account.id, { ...chat, pinned });
    note(c, "changed", "dialog.pin", chat.title);
    return c.body(null, 204);
  });

  routes.post(`${chatsPath}/dialogs/:chat/archive`, async (c) => {
    const { archived } = await readBody(c, z.strictObject({ archived: z.boolean() }));
    const chat = chatOf(c);
    world.messengers.put(c.var.account.id, { ...chat, archived });
    note(c, "changed", "dialog.archive", chat.title);
    return c.body(null, 204);
  });

  return routes;
}

/** What a messenger makes of a file, by its type. */
const kinds: readonly (readonly [RegExp, Attachment["kind"]])[] = [
  [/^image\/(png|jpeg|webp)$/, "photo"],
  [/^video\/(mp4|webm)$/, "video"],
  [/^audio\//, "audio"],
];

/**
 * A type that no pattern matches becomes a document: image/png is a photo, image/gif isn't.
 */
const attachmentOf = async (file: File): Promise<Attachment> => ({
  kind: kinds.find(([types]) => types.test(file.type))?.[1] ?? "document",
  filename: file.name,
  mime: file.type || "application/octet-stream",
  bytes: new Uint8Array(await file.arrayBuffer()),
});

/** Everybody has one reaction to a message at most. */
function withOwnReaction(reactions: Reaction[], choice: string): Reaction[] {
  // The mark that asks for a coloured form belongs to the one who draws it.
  const emoji = choice.replaceAll("\uFE0F", "");
  // The own reaction is taken out first and a count of zero dropped. From a thumb counted 3 with
  // the own one, choosing a heart leaves the thumb at 2 and adds a heart at 1; choosing the thumb
  // again gives 3 as before.
  const ofOthers = reactions
    .map(({ mine, ...reaction }) => ({ ...reaction, count: reaction.count - Number(mine ?? false) }))
    .filter(({ count }) => count > 0);
  if (emoji === "") return ofOthers;
  const known = ofOthers.find((reaction) => reaction.emoji === emoji);
  if (!known) return [...ofOthers, { emoji, count: 1, mine: true }];
  return ofOthers.map((one) => (one === known ? { ...one, count: one.count + 1, mine: true } : one));
}
