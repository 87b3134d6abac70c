/*
 * Lets a client follow and steer runs: stream their events, decide on held calls, cancel, and
 * start runs that belong to no conversation. Handlers find the run first and pass the work to the
 * assistant, then mostly answer with the run's record as it stands. The streams read from the
 * run's own event list and sleep on `runs.news` when they have caught up, so a client that
 * reconnects can go on from any event of the run.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectLevel, type Grants } from "~/service/circles/rights";
import { needsFor, sees } from "~/service/circles/sight";
import { idempotencyHeader } from "~/service/core/protocol";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody } from "~/service/core/request";
import { type EventStream, holdEventStream } from "~/service/core/streams";
import type { World } from "~/service/world";
import type { Assistant } from "./assistant";
import { type Decisions, decisionsBody, fixBody } from "./protocol";
import { type ChatContext, conversationOf } from "./reach";
import { createRun, deedOf, type HeldCall, isOver, type Run, runRecord, undecided, workOf } from "./runs";

/** Runs have an address of their own, and their conversation's, by which a circle's members reach them. */
export function runRoutes(world: World, assistant: Assistant) {
  const { once, runs } = world;
  const routes = new Hono<SignedInEnv>();

  const runOf = (c: ChatContext) => runs.get(c.var.account.id, c.req.param("run") ?? "");
  /** None where it has read what isn't open any longer to whoever asks. */
  function openRunOf(c: ChatContext): Run | undefined {
    const { run } = conversationOf(world, c);
    return run && sees(c.var.grants, workOf(run)) ? run : undefined;
  }
  function latestRunOf(c: ChatContext): Run {
    const run = openRunOf(c);
    if (!run) throw new Refusal(404);
    return run;
  }

  // Logs just the circle's calls that got an answer: with decisions for a (true) and b (false) but
  // none for c, a is noted as approved, b as declined, and c is left out.
  function noteDecisions({ var: { account, user } }: ChatContext, waiting: HeldCall[], decisions: Decisions) {
    for (const { call, record } of waiting) {
      const isAllowed = decisions[record.tool_call_id];
      if (record.reason !== "circle" || isAllowed === undefined) continue;
      world.circles.note(account.id, user.id, deedOf(call, isAllowed ? "approved" : "declined"));
    }
  }

  /** Sends what has happened and what happens, until the run ends or waits for decisions. */
  async function sendEvents(run: Run, start: number, { send, ended }: EventStream) {
    let isOpen = true;
    void ended.then(() => {
      isOpen = false;
    });
    // No await lies between comparing with the length and listening for news, so an event can't
    // slip through in between. Whether the run is over is asked only after its stored events have
    // been passed, so a late client still gets them.
    for (let index = start; isOpen; index += 1) {
      while (isOpen && index >= run.events.length) {
        if (isOver(run)) return;
        await Promise.race([runs.news(run), ended]);
      }
      const event = run.events[index];
      // A question that further events follow is settled, and a replay leaves it out. Of token,
      // awaiting_approval, state, done, the indexes 0, 2 and 3 are sent, with their ids unchanged.
      const isDecided = event?.type === "awaiting_approval" && index < run.events.length - 1;
      if (!event || isDecided) continue;
      await send({ id: eventId(run, index), event: event.type, data: JSON.stringify(event) });
      // The stream ends at a question too. After the decision, the client opens it again with the
      // last id and gets what came since.
      if (event.type === "done" || event.type === "awaiting_approval") return;
    }
  }

  // Both addresses get the same three routes; `find` runs on each request, so the conversation's
  // address leads to whatever run is its latest then.
  for (const { path, find } of [
    { path: "/v1/agent/runs/:run", find: runOf },
    { path: "/v1/conversations/:id", find: latestRunOf },
  ]) {
    routes.get(`${path}/events`, (c) => {
      const run = find(c);
      // Worked out before the stream is opened, so an unknown event id is refused without starting
      // one.
      const start = indexAfter(run, c.req.header("Last-Event-ID"));
      return holdEventStream(c, world, (stream) => sendEvents(run, start, stream));
    });

    routes.post(`${path}/approvals`, async (c) => {
      const run = find(c);
      const decisions = await readBody(c, decisionsBody);
      const decide = async () => {
        // Checks the whole set before anything is decided, so one decision that isn't allowed
        // stops the others with it.
        expectDecider(run, decisions, c.var.grants);
        // Has to be taken before deciding: `undecided` leaves out a call as soon as `isAllowed` is
        // set, and the log would miss it.
        const waiting = undecided(run);
        assistant.decide(run, decisions);
        noteDecisions(c, waiting, decisions);
        return c.json(runRecord(run));
      };
      return c.req.header(idempotencyHeader) ? once(c, c.var.user.id, decisions, decide) : decide();
    });

    routes.post(`${path}/cancel`, async (c) => {
      await expectNoBody(c);
      const run = find(c);
      void assistant.cancel(run);
      return c.json(runRecord(run));
    });
  }

  // Having no run to show is an ordinary answer here, 204, where the routes built on `latestRunOf`
  // answer 404.
  routes.get("/v1/conversations/:id/run", (c) => {
    const run = openRunOf(c);
    return run ? c.json(runRecord(run)) : c.body(null, 204);
  });

  routes.get("/v1/agent/runs/:run", (c) => c.json(runRecord(runOf(c))));

  routes.post("/v1/agent/runs/:run/approvals/:call/fix", async (c) => {
    const { finding, file } = await readBody(c, fixBody);
    const run = runOf(c);
    const picked = file === undefined ? undefined : world.media.get(c.var.account.id, file);
    assistant.fix(run, c.req.param("call"), finding, picked);
    return c.json(runRecord(run));
  });

  // A text that was captured outside any chat gets a run of its own, and its answer once that has ended.
  routes.post("/v1/agent/runs", async (c) => {
    const body = await readBody(c, z.null());
    const { account } = c.var;
    return once(c, account.id, body, async () => {
      const { id } = runs.put(account.id, createRun({ ownerId: account.id, isMembers: false }));
      return c.json({ run_id: id }, 201);
    });
  });

  routes.post("/v1/agent/runs/:run/messages", async (c) => {
    const body = await readBody(c, z.strictObject({ text: z.string().trim().min(1) }));
    const run = runOf(c);
    return once(c, c.var.account.id, body, async () => {
      if (run.status !== "queued") throw new Refusal(409, { detail: "This run has its message." });
      // Awaited, unlike a chat's message, so the record is read after the assistant's promise has
      // resolved.
      await assistant.answer(run, { ...body, files: [], grants: null });
      return c.json(runRecord(run));
    });
  });

  return routes;
}

const eventId = (run: Run, index: number) => `${run.id}-${index}`;

/** Where a stream goes on after the last event that the client got. */
function indexAfter(run: Run, lastEventId: string | undefined): number {
  if (lastEventId === undefined) return 0;
  // Ids are rebuilt and compared whole, so one from another run isn't found. After "r1-4" the
  // stream goes on at index 5.
  const index = run.events.findIndex((_, at) => eventId(run, at) === lastEventId);
  if (index < 0) throw new Refusal(400, { detail: "No stream of this run has sent that event." });
  return index + 1;
}

/** What acts for the circle's owner is allowed by the owner, or by a member who may send there for them. */
function expectDecider(run: Run, decisions: Decisions, grants: Grants | null) {
  for (const { call, record } of undecided(run)) {
    // Declining, or leaving a call open, needs no rights; allowing one for the circle needs
    // sending rights in the chat and whatever the tool itself asks for.
    if (record.reason !== "circle" || !decisions[record.tool_call_id]) continue;
    expectLevel(grants, { chat: "send" });
    expectLevel(grants, needsFor(call.tool, "send"));
  }
}
