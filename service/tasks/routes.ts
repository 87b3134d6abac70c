/*
 * Serves an account's tasks over HTTP: reading, changing the due date, deleting, going on in a
 * chat and stopping a watch. Handlers that name a task or a watch look it up in the list that the
 * grants let through, so a hidden task gives the same 404 as one that doesn't exist. What the
 * client gets has passed through the store's answerOf, which leaves out inner.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import { createRepeats } from "~/service/asks/repeats";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { conversationsIn } from "~/service/chat/reach";
import { memberIn } from "~/service/circles/doer";
import { expectLevel } from "~/service/circles/rights";
import type { Deed } from "~/service/circles/store";
import { idOf } from "~/service/core/ids";
import { pageOf, pageQuery } from "~/service/core/pages";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import type { Task } from "./store";

type TaskContext = Context<SignedInEnv>;

/**
 * Strict, so that a body which also names another field, such as progress, is refused. A day like
 * "2026-10-14" fits, one with a time doesn't.
 */
const change = z.strictObject({ due_date: z.iso.date() });

export function taskRoutes(world: World) {
  const { conversations, tasks } = world;
  const answerDue = createRepeats(world);
  const routes = new Hono<SignedInEnv>();

  const tasksIn = ({ var: { account, grants } }: TaskContext) => tasks.within(account.id, grants);

  function taskOf(c: TaskContext, id = c.req.param("id")): Task {
    const found = tasksIn(c).find((task) => task.id === id);
    if (!found) throw new Refusal(404);
    return found;
  }

  /** Tells the owner what a member did with a task. */
  const note = ({ var: { account, user } }: TaskContext, task: Task, verb: Deed["verb"]) =>
    world.circles.note(account.id, user.id, {
      verb,
      area: "tasks",
      action: `tasks.${verb}`,
      summary: tasks.answerOf(task).title,
    });

  const answerOf = ({ var: { grants } }: TaskContext, task: Task) => tasks.answerOf(task, grants);

  routes.get("/v1/tasks", (c) => {
    answerDue(c.var.account.id);
    const { items, next_cursor } = pageOf(tasksIn(c), readQuery(c, z.strictObject(pageQuery)));
    return c.json({ items: items.map((task) => answerOf(c, task)), next_cursor });
  });

  routes.delete("/v1/tasks", async (c) => {
    await expectNoBody(c);
    const { id: ownerId } = c.var.account;
    tasks.forget(ownerId);
    world.changes.announce(ownerId);
    return c.body(null, 204);
  });

  routes.get("/v1/tasks/:id", (c) => c.json(answerOf(c, taskOf(c))));

  routes.patch("/v1/tasks/:id", async (c) => {
    const changed = await readBody(c, change);
    const task = taskOf(c);
    note(c, task, "changed");
    // Spreads the stored task, not its answer, because the answer has no inner and the write would
    // lose it.
    return c.json(answerOf(c, tasks.put(c.var.account.id, { ...task, ...changed, by: memberIn(c.var) })));
  });

  routes.delete("/v1/tasks/:id", async (c) => {
    await expectNoBody(c);
    const task = taskOf(c);
    tasks.remove(c.var.account.id, task.id);
    note(c, task, "deleted");
    return c.body(null, 204);
  });

  // The parameter takes in the suffix: "abc:refresh" arrives whole, and is cut to "abc" before the
  // lookup.
  routes.post("/v1/tasks/:id{[^/]+:refresh}", async (c) => {
    await expectNoBody(c);
    return c.json(tasks.answerOf(taskOf(c, c.req.param("id").replace(/:refresh$/, ""))));
  });

  // The chat in which a task goes on: its run's own, or one that begins with the question and the answer.
  routes.post("/v1/tasks/:id/chat", async (c) => {
    await expectNoBody(c);
    const { account, user, grants } = c.var;
    expectLevel(grants, { tasks: "view" });
    const task = taskOf(c);
    const { inner } = task;
    const { title, summary, run_id } = answerOf(c, task);
    const areas = ["tasks", ...tasks.areasOf(task, grants)] as const;
    // The summary steps in when no run has that id; an empty output still counts as the answer.
    const answer = world.runs.all(account.id).find(({ id }) => id === run_id)?.output ?? summary;
    // Made from task and user, so that a second request by the same person finds the first
    // conversation, while another member gets their own.
    const ownId = idOf("conversation", task.id, user.id);
    const known = conversationsIn(world, c).find(
      ({ id }) => id === ownId || id === inner.run?.conversationId,
    );
    const { id } =
      known ??
      conversations.put(account.id, {
        id: ownId,
        author: { id: user.id, name: user.displayName ?? user.email },
        title,
        updatedAt: world.clock.now(),
        messages: [
          { role: "user", content: inner.question ?? title, areas },
          { role: "assistant", content: answer ?? "", areas },
        ],
      });
    return c.json({ conversation_id: id });
  });

  routes.post("/v1/watches/:id/stop", async (c) => {
    await expectNoBody(c);
    const task = tasksIn(c).find(({ watch }) => watch?.id === c.req.param("id"));
    if (!task) throw new Refusal(404);
    // Keeps the steps of ahead that are already due. The emptied inner drops those still to come,
    // which could otherwise overwrite the stopped task.
    const { watch: _, ...stopped } = tasks.current(task);
    tasks.put(c.var.account.id, { ...stopped, tags: [...stopped.tags, "cancelled"], inner: {} });
    return c.body(null, 204);
  });

  return routes;
}
