import { randomUUID } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { pageOf, pageQuery } from "~/service/core/pages";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import { holdEventStream } from "~/service/core/streams";
import type { World } from "~/service/world";
import { createAssistant } from "./assistant";
import { type Conversation, messageRecord, withdraw } from "./conversations";
import {
  type ConversationRecord,
  conversationChange,
  decisionsBody,
  messageBody,
  type TurnRecord,
} from "./protocol";
import { eventId, indexAfter, isOver, type Run, runRecord } from "./runs";

const listQuery = z.strictObject(pageQuery);

type ChatContext = Context<SignedInEnv>;

export function chatRoutes(world: World) {
  const { accounts, conversations, runs, changes, clock, once } = world;
  const assistant = createAssistant(world);
  const routes = new Hono<SignedInEnv>();

  /** A member sees the conversations that they began in the owner's space; the owner sees them all. */
  const visible = ({ var: { account, user } }: ChatContext) =>
    conversations.all(account.id).filter(({ authorId }) => user === account || authorId === user.id);

  function conversationOf(c: ChatContext): Conversation {
    const found = visible(c).find(({ id }) => id === c.req.param("id"));
    if (!found) throw new Refusal(404);
    return found;
  }

  /** Nobody writes in somebody else's chat. */
  function ownConversationOf(c: ChatContext): Conversation {
    const conversation = conversationOf(c);
    if (conversation.authorId !== c.var.user.id) throw new Refusal(403, { code: "circle_chat_read_only" });
    return conversation;
  }

  const latestRun = ({ runId }: Conversation, ownerId: string) =>
    runId === undefined ? undefined : runs.get(ownerId, runId);

  function runOf(c: ChatContext): Run {
    const run = latestRun(conversationOf(c), c.var.account.id);
    if (!run) throw new Refusal(404);
    return run;
  }

  function recordOf(c: ChatContext, { id, title, updatedAt, authorId }: Conversation): ConversationRecord {
    const author = authorId === c.var.user.id ? undefined : accounts.get(authorId);
    return {
      id,
      title,
      updated_at: new Date(updatedAt).toISOString(),
      ...(author && { by: { name: author.displayName ?? author.email } }),
    };
  }

  function forget(ownerId: string, conversation: Conversation) {
    const run = latestRun(conversation, ownerId);
    conversations.remove(ownerId, conversation.id);
    if (run) void assistant.cancel(run);
    changes.announce(ownerId);
  }

  routes.get("/v1/conversations", (c) => {
    const newestFirst = visible(c).sort((a, b) => b.updatedAt - a.updatedAt);
    const { items, next_cursor } = pageOf(newestFirst, readQuery(c, listQuery));
    return c.json({ items: items.map((one) => recordOf(c, one)), next_cursor });
  });

  routes.post("/v1/conversations", async (c) => {
    const body = await readBody(c, z.strictObject({}));
    const { account, user } = c.var;
    return once(c, user.id, body, async () => {
      const conversation = conversations.put(account.id, {
        id: randomUUID(),
        authorId: user.id,
        title: null,
        updatedAt: clock.now(),
        messages: [],
      });
      changes.announce(account.id);
      return c.json(recordOf(c, conversation), 201);
    });
  });

  routes.delete("/v1/conversations", async (c) => {
    await expectNoBody(c);
    for (const conversation of visible(c)) forget(c.var.account.id, conversation);
    return c.body(null, 204);
  });

  routes.get("/v1/conversations/:id", (c) => c.json(recordOf(c, conversationOf(c))));

  routes.patch("/v1/conversations/:id", async (c) => {
    const conversation = ownConversationOf(c);
    Object.assign(conversation, await readBody(c, conversationChange));
    changes.announce(c.var.account.id);
    return c.json(recordOf(c, conversation));
  });

  routes.delete("/v1/conversations/:id", async (c) => {
    await expectNoBody(c);
    forget(c.var.account.id, conversationOf(c));
    return c.body(null, 204);
  });

  routes.get("/v1/conversations/:id/messages", (c) => {
    const { cursor = 0, limit } = readQuery(c, listQuery);
    const { messages } = conversationOf(c);
    const end = cursor + limit;
    return c.json({
      items: messages.slice(cursor, end).map(messageRecord),
      next_cursor: end < messages.length ? String(end) : null,
    });
  });

  routes.post("/v1/conversations/:id/messages", async (c) => {
    const conversation = ownConversationOf(c);
    const body = await readBody(c, messageBody);
    const { account, user } = c.var;
    return once(c, user.id, body, async () => {
      const current = latestRun(conversation, account.id);
      if (current && !isOver(current)) {
        throw new Refusal(409, { code: "conversation_busy", fields: { run_id: current.id } });
      }
      const { text, attachments } = body;
      for (const file of attachments) world.media.get(account.id, file);
      const run = runs.begin(account.id, conversation.id);
      conversation.runId = run.id;
      conversation.updatedAt = clock.now();
      conversation.messages.push({
        role: "user",
        content: text,
        runId: run.id,
        key: c.req.header("Idempotency-Key"),
        ...(attachments.length > 0 && { attachments }),
      });
      assistant.answer(run, text);
      changes.announce(account.id);
      return c.json({ run_id: run.id } satisfies TurnRecord, 202);
    });
  });

  routes.delete("/v1/conversations/:id/sends/:key", async (c) => {
    await expectNoBody(c);
    const conversation = ownConversationOf(c);
    const message = withdraw(conversation, c.req.param("key"));
    if (!message) throw new Refusal(404);
    const run = latestRun(conversation, c.var.account.id);
    if (run && run.id === message.runId) void assistant.cancel(run);
    changes.announce(c.var.account.id);
    return c.body(null, 204);
  });

  routes.get("/v1/conversations/:id/run", (c) => {
    const run = latestRun(conversationOf(c), c.var.account.id);
    return run ? c.json(runRecord(run)) : c.body(null, 204);
  });

  /** The same for a run by its own address and by its conversation's. */
  for (const [path, find] of [
    ["/v1/agent/runs/:run", (c: ChatContext) => runs.get(c.var.account.id, c.req.param("run") ?? "")],
    ["/v1/conversations/:id", runOf],
  ] as const) {
    routes.get(`${path}/events`, (c) => {
      const run = find(c);
      const start = indexAfter(run, c.req.header("Last-Event-ID"));
      return holdEventStream(c, world, async ({ send, ended }) => {
        let isOpen = true;
        void ended.then(() => {
          isOpen = false;
        });
        for (let index = start; isOpen; index += 1) {
          while (isOpen && index >= run.events.length) await Promise.race([runs.news(run), ended]);
          const event = run.events[index];
          const isLast = index === run.events.length - 1;
          // Calls that have been decided wait no more.
          if (!event || (event.type === "awaiting_approval" && !isLast)) continue;
          await send({ id: eventId(run, index), event: event.type, data: JSON.stringify(event) });
          if (event.type === "done" || event.type === "awaiting_approval") return;
        }
      });
    });

    routes.post(`${path}/approvals`, async (c) => {
      const run = find(c);
      const decisions = await readBody(c, decisionsBody);
      assistant.decide(run, decisions);
      return c.json(runRecord(run));
    });

    routes.post(`${path}/cancel`, async (c) => {
      await expectNoBody(c);
      const run = find(c);
      void assistant.cancel(run);
      return c.json(runRecord(run));
    });
  }

  routes.get("/v1/agent/runs/:run", (c) => c.json(runRecord(runs.get(c.var.account.id, c.req.param("run")))));

  return routes;
}
