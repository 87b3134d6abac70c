/*
 * Serves the recorded meetings of an account and has their notes written with a delay. An upload
 * or a request for new notes goes through beginWriting, which marks the meeting as processing,
 * plans finish on the clock and answers at once. When its time comes, finish stores either notes
 * with their tasks or the reason for the failure. Clients see the outcome by asking for the
 * meeting again.
 */
import { randomUUID } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { listed, type Meeting, meetingUpload } from "./meeting";
import { writeNotes } from "./write-notes";

/** How long it takes to write the notes of a meeting. */
const writingMs = 4_000;

const listQuery = z.strictObject({ limit: z.coerce.number().int().min(1).max(100).default(50) });
/**
 * Both shapes are strict, so a change carries either a title or user notes. Both together, or
 * neither, are refused.
 */
const change = z.union([
  z.strictObject({ title: z.string().max(300) }),
  z.strictObject({ user_notes: z.string().max(50_000) }),
]);

export function meetingRoutes({ clock, meetings, noteFailures, once, tasks }: World) {
  const routes = new Hono<SignedInEnv>();

  const meetingOf = (c: Context<SignedInEnv>) => meetings.get(c.var.account.id, c.req.param("id") ?? "");

  /** Has the notes written anew, which takes a while. */
  function beginWriting(account: Account, meeting: Meeting): Meeting {
    // Only the id is kept for later, so finish works with the meeting as it is by then, including
    // a title changed meanwhile.
    clock.plan(clock.now() + writingMs, () => finish(account, meeting.id));
    return meetings.put(account.id, { ...meeting, status: "processing", error: null });
  }

  function finish(account: Account, id: string) {
    const meeting = meetings.all(account.id).find((one) => one.id === id);
    // Stops for a meeting deleted meanwhile, and for a second plan: asked at 0 and 3 seconds, the
    // writing at 4 makes it ready and the one at 7 does nothing. Coming before take(), this also
    // keeps a planned failure from being used up.
    if (meeting?.status !== "processing") return;
    const error = noteFailures.take();
    if (error) return void meetings.put(account.id, { ...meeting, status: "failed", error });
    const notes = writeNotes(meeting, account.displayName ?? account.email);
    const known = meeting.notes?.action_items ?? [];
    // Earlier notes stay on the meeting while it is processing, so an item with the same text
    // keeps its task. An empty task_id counts as none, hence || and not ??.
    const action_items = notes.action_items.map((item) => ({
      ...item,
      task_id:
        known.find(({ text }) => text === item.text)?.task_id ||
        tasks.add(account.id, {
          title: item.text,
          summary: `You said so in “${meeting.title}”.`,
          tags: [`meeting:${id}`],
        }).id,
    }));
    meetings.put(account.id, { ...meeting, status: "ready", notes: { ...notes, action_items } });
  }

  routes.get("/v1/meetings", (c) => {
    const { limit } = readQuery(c, listQuery);
    const newestFirst = meetings
      .all(c.var.account.id)
      .sort((one, other) => other.started_at.localeCompare(one.started_at));
    return c.json({ items: newestFirst.slice(0, limit).map(listed) });
  });

  routes.post("/v1/meetings", async (c) => {
    const { ended_at, ...upload } = await readBody(c, meetingUpload);
    const { account } = c.var;
    // The same recording may come again with other notes, when an answer was lost.
    return once(c, account.id, upload.started_at, async () => {
      // From 06:00 to 06:10 makes 600 seconds. An end before the start gives 0.
      const duration_s = Math.max(0, (Date.parse(ended_at) - Date.parse(upload.started_at)) / 1000);
      const meeting = { ...upload, id: randomUUID(), duration_s, error: null, notes: null };
      return c.json(beginWriting(account, { ...meeting, status: "processing" }), 201);
    });
  });

  routes.get("/v1/meetings/:id", (c) => c.json(meetingOf(c)));

  // Doesn't start any writing: changed user notes reach the key points only when notes are asked
  // for again.
  routes.patch("/v1/meetings/:id", async (c) => {
    const changed = await readBody(c, change);
    return c.json(meetings.put(c.var.account.id, { ...meetingOf(c), ...changed }));
  });

  routes.delete("/v1/meetings/:id", async (c) => {
    await expectNoBody(c);
    meetings.remove(c.var.account.id, meetingOf(c).id);
    return c.body(null, 204);
  });

  routes.post("/v1/meetings/:id/notes", async (c) => {
    await expectNoBody(c);
    return c.json(beginWriting(c.var.account, meetingOf(c)));
  });

  return routes;
}
