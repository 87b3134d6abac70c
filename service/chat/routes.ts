/*
 * Serves conversations over HTTP: beginning, listing, renaming and removing them, and sending
 * messages or taking them back. Where a path names a conversation, the helpers from `./reach` look
 * it up, so who may see it or write in it is settled there. A sent message becomes a run, which is
 * stored and handed to the assistant without waiting for the answer. The client gets the run's id
 * and follows it through the run routes, which are mounted at the end and share the same
 * assistant.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectLevel } from "~/service/circles/rights";
import { pageOf, pageQuery } from "~/service/core/pages";
import { idempotencyHeader } from "~/service/core/protocol";
import { quotaExceeded, Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { createAssistant } from "./assistant";
import { type Conversation, openMessage, openTitle } from "./conversations";
import { type ConversationRecord, conversationChange, messageBody, type TurnRecord } from "./protocol";
import { type ChatContext, conversationOf, conversationsIn, ownConversationOf } from "./reach";
import { runRoutes } from "./run-routes";
import { createRun, isOver } from "./runs";

/**
 * Compared with `text.length`, so it counts UTF-16 units: a text of 50,000 passes, one of 50,001
 * is refused.
 */
const mostCharacters = 50_000;

const listQuery = z.strictObject(pageQuery);

export function chatRoutes(world: World) {
  const { clock, conversations, once } = world;
  const assistant = createAssistant(world);
  const routes = new Hono<SignedInEnv>();

  const recordOf = (c: ChatContext, conversation: Conversation): ConversationRecord => {
    const { id, updatedAt, author } = conversation;
    return {
      id,
      title: openTitle(c.var.grants, conversation),
      updated_at: new Date(updatedAt).toISOString(),
      by: author.id === c.var.user.id ? undefined : { name: author.name },
    };
  };

  // Stored under the account but authored by the user: a member's conversation lies in the owner's
  // space, and `conversationsIn` finds it for the member by the author's id.
  const begin = ({ var: { account, user } }: ChatContext, channel?: "telegram") =>
    conversations.put(account.id, {
      id: randomUUID(),
      author: { id: user.id, name: user.displayName ?? user.email },
      channel,
      title: null,
      updatedAt: clock.now(),
      messages: [],
    });

  function end(ownerId: string, { id, run }: Conversation) {
    conversations.remove(ownerId, id);
    if (run) void assistant.cancel(run);
  }

  routes.get("/v1/conversations", (c) => {
    // `conversationsIn` filters into a new array, so sorting in place leaves the store's own order
    // alone.
    const newestFirst = conversationsIn(world, c).sort((one, other) => other.updatedAt - one.updatedAt);
    const { items, next_cursor } = pageOf(newestFirst, readQuery(c, listQuery));
    return c.json({ items: items.map((conversation) => recordOf(c, conversation)), next_cursor });
  });

  routes.post("/v1/conversations", async (c) => {
    const body = await readBody(c, z.strictObject({}));
    return once(c, c.var.user.id, body, async () => c.json(recordOf(c, begin(c)), 201));
  });

  routes.post("/v1/conversations/channel/telegram", async (c) => {
    await expectNoBody(c);
    const known = conversationsIn(world, c).find(({ channel }) => channel === "telegram");
    return c.json(recordOf(c, known ?? begin(c, "telegram")));
  });

  routes.delete("/v1/conversations", async (c) => {
    await expectNoBody(c);
    // Runs over a filtered copy, so removing on the way skips none. An owner clears the members'
    // conversations too, a member just their own.
    for (const conversation of conversationsIn(world, c)) end(c.var.account.id, conversation);
    return c.body(null, 204);
  });

  routes.get("/v1/conversations/:id", (c) => c.json(recordOf(c, conversationOf(world, c))));

  routes.patch("/v1/conversations/:id", async (c) => {
    const conversation = ownConversationOf(world, c);
    const { title } = await readBody(c, conversationChange);
    conversation.title = title;
    return c.json(recordOf(c, conversations.put(c.var.account.id, conversation)));
  });

  routes.delete("/v1/conversations/:id", async (c) => {
    await expectNoBody(c);
    // Seeing it is enough here: an owner may remove a member's conversation, though not write in
    // it.
    end(c.var.account.id, conversationOf(world, c));
    return c.body(null, 204);
  });

  routes.get("/v1/conversations/:id/messages", (c) => {
    const { cursor = 0, limit } = readQuery(c, listQuery);
    const { messages } = conversationOf(world, c);
    // With 120 messages, cursor 50 and limit 50, `end` is 100 and the next cursor "100". From
    // there `end` is 150, past the last message, and the cursor is null.
    const end = cursor + limit;
    return c.json({
      items: messages.slice(cursor, end).map((message) => openMessage(c.var.grants, message)),
      next_cursor: end < messages.length ? String(end) : null,
    });
  });

  routes.post("/v1/conversations/:id/messages", async (c) => {
    const conversation = ownConversationOf(world, c);
    const body = await readBody(c, messageBody);
    const { account, grants, user } = c.var;
    return once(c, user.id, body, async () => {
      const { run: current } = conversation;
      // A run that waits for approval isn't over either, so it blocks the next message until it is
      // decided or cancelled. The refusal carries its id, by which the client can reach it.
      if (current && !isOver(current)) {
        throw new Refusal(409, { code: "conversation_busy", fields: { run_id: current.id } });
      }
      const { text, attachments, mentions } = body;
      // The checks and the file lookup come before the run is created and the message pushed, so a
      // refusal leaves the conversation as it was.
      if (text.length > mostCharacters) throw quotaExceeded("run_chars");
      // A member has no files here, and the owner's are not theirs to hand over.
      if (attachments.length > 0) expectLevel(grants, {});
      if (mentions.length > 0) expectLevel(grants, { contacts: "view" });
      const files = attachments.map((id) => world.media.get(account.id, id));
      const run = createRun({
        ownerId: account.id,
        conversationId: conversation.id,
        isMembers: user !== account,
      });
      // Mentions follow the order of the contacts, not of the request, and ids without a contact
      // drop out: "c", "a", "x" against contacts a, b, c gives a and c.
      conversation.messages.push({
        role: "user",
        content: text,
        attachments,
        mentions: world.contacts
          .all(account.id)
          .flatMap(({ id, name }) => (mentions.includes(id) ? { id, name } : [])),
        key: c.req.header(idempotencyHeader),
        runId: run.id,
      });
      conversation.run = world.runs.put(account.id, run);
      conversation.updatedAt = clock.now();
      conversations.put(account.id, conversation);
      void assistant.answer(run, { text, files, grants });
      return c.json({ run_id: run.id } satisfies TurnRecord, 202);
    });
  });

  // Takes a message back, with its answer.
  routes.delete("/v1/conversations/:id/sends/:key", async (c) => {
    await expectNoBody(c);
    const conversation = ownConversationOf(world, c);
    // A message that was sent without the header has no key, and so can't be found here.
    const sent = conversation.messages.find(({ key }) => key === c.req.param("key"));
    if (!sent) throw new Refusal(404);
    const { run } = conversation;
    // An older message's run needs no cancelling: the next message was accepted only once that run
    // was over.
    if (run && run.id === sent.runId) void assistant.cancel(run);
    conversation.messages = conversation.messages.filter(({ runId }) => runId !== sent.runId);
    conversations.put(c.var.account.id, conversation);
    return c.body(null, 204);
  });

  routes.route("/", runRoutes(world, assistant));

  return routes;
}
