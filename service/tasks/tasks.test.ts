/*
 * Exercises tasks over the service's HTTP API, along with the chats, proposals, asks, watches,
 * briefs and member rights that change them. Before a test runs, a new service is made at a fixed
 * moment, and signIn gives the test helpers that act for one person. The test sends requests with
 * ask, moves the service's clock where time matters, and reads the tasks again through page, find
 * or task. What a decision sets going in a run is polled for, as it may come after the request has
 * been answered.
 */
import { beforeEach, expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { enter } from "~/service/testing";
import type { Task } from "./store";

const { maya, lina } = cast;

let service: Service;

// A service of its own for each test, because tests move, delete and approve the same sample
// tasks. The moment is 10:20 on a Wednesday in Dubai, which the repeating ask and the expected due
// dates count on.
beforeEach(() => {
  service = createService({ now: new Date("2026-10-14T06:20:00Z") });
  service.controls.assistant.setPace(0);
});

/**
 * A task as a client gets it: without inner, and with the two ids that a decision on its approval
 * has to name.
 */
type Shown = Omit<Task, "inner"> & { approval?: { run_id: string; tool_call_id: string } | null };

/** Signs somebody in, who then acts in their own space or, as a member, in the one that they were let into. */
async function signIn(person: { email: string }, space?: { asMember: boolean }) {
  const call = await enter(service, person, space);
  // Without a key, undefined is passed on and enter falls back to a fresh random one, so two equal
  // requests count as two. Pass a key to repeat a request as the same one.
  const ask = (method: string, path: string, body?: unknown, key?: string) =>
    call(method, `/v1${path}`, body, key);
  const page = async (query = "") => Object((await ask("GET", `/tasks?limit=100${query}`)).body);
  // Searches the first page of 100 alone and takes the first title that contains the text. A task
  // further down gives undefined, just like one that doesn't exist.
  const find = async (title: string) => {
    const { items }: { items: Shown[] } = await page();
    return items.find((task) => task.title.includes(title));
  };
  // For tasks that have to be there: it fails with the title instead of letting a later line trip
  // over undefined. Use find where absence is a valid result.
  const task = async (title: string) => {
    const found = await find(title);
    if (!found) throw new Error(`There is no task ${title}.`);
    return found;
  };
  return { ask, page, find, task };
}

const isWaiting = ({ tags }: Shown) => tags.includes("awaiting-approval");

test("a day fills more than one page, each task comes once, and one waits on the second", async () => {
  const { page } = await signIn(maya);
  const first = await page();
  const second = await page(`&cursor=${first.next_cursor}`);
  // The null cursor shows that the second page is the last, so the two pages together are the
  // whole list.
  expect([first.items.length, second.next_cursor, second.items.some(isWaiting)]).toEqual([100, null, true]);
  const ids = [...first.items, ...second.items].map(({ id }: Shown) => id);
  // A set drops repeats: if one of 130 ids came on both pages, the set would hold 129 and differ
  // from the list's length.
  expect(new Set(ids).size).toBe(ids.length);
});

test("tasks get on by themselves: one ends, another begins to wait", async () => {
  const { task } = await signIn(maya);
  expect(await task("Compare worktops")).toMatchObject({ progress: 64 });
  // The clock is moved in seconds, so this is four minutes. The tasks are fetched again
  // afterwards, since the ones read before are copies from an earlier answer.
  service.controls.advanceClock(4 * 60);
  expect(await task("Compare worktops")).toMatchObject({ progress: 100 });
  expect(isWaiting(await task("Book a van"))).toBe(true);
});

test("a decision on the card is the chat's as well, and counts once", async () => {
  const { ask, task } = await signIn(maya);
  const { id, approval } = await task("Mail to Samir");
  // The key is built from the run, the tool call and the decision. A second decide(true) therefore
  // goes out under the same idempotency key as the first, while decide(false) has a key of its own
  // and is judged as a new request.
  const decide = (isAllowed: boolean) =>
    ask(
      "POST",
      `/agent/runs/${approval?.run_id}/approvals`,
      { [approval?.tool_call_id ?? ""]: isAllowed },
      `feed:${approval?.run_id}:${approval?.tool_call_id}:${isAllowed}`,
    );
  // Opening the chat first gives a conversation through which the same run can be read after the
  // card's decision.
  const { body } = await ask("POST", `/tasks/${id}/chat`);
  await decide(true);
  // The id must stay the same: the waiting task itself gets done, rather than a second one taking
  // its place.
  await expect.poll(() => task("Mail to Samir")).toMatchObject({ id, progress: 100, approval: null });
  expect((await ask("GET", `/conversations/${body.conversation_id}/run`)).body.status).toBe("done");
  expect((await decide(true)).status).toBe(200);
  expect((await decide(false)).body.code).toBe("approval_stale");
  // Two approvals were sent, yet one letter went out.
  expect(service.controls.mails(cast.samir.email)).toHaveLength(1);
  // Nobody asks for the same letter again.
  const cards = Object.values(Object((await ask("GET", "/proposals?state=recent")).body));
  expect(cards.find((card) => Object(card).title.includes("holds the oak"))).toMatchObject({
    completed: true,
  });
});

test("what is turned down in the chat is stopped, not done", async () => {
  const { ask, task } = await signIn(maya);
  const { id, approval } = await task("Mail to Samir");
  const { body } = await ask("POST", `/tasks/${id}/chat`);
  // The decision goes to the conversation here, not to the run as the card does it, but names the
  // tool call in the same way.
  await ask("POST", `/conversations/${body.conversation_id}/approvals`, {
    [approval?.tool_call_id ?? ""]: false,
  });
  // The array has to match in full, so awaiting-approval must be gone from the tags as well.
  await expect.poll(() => task("Mail to Samir")).toMatchObject({ tags: ["cancelled"], approval: null });
});

test("a card's task comes with its promise, and goes when that is taken back", async () => {
  const { ask, find, task } = await signIn(maya);
  // Asks the service on each call, so that the same question can be put before and after every
  // step.
  const promised = async () =>
    Object.values(Object((await ask("GET", "/proposals/promises")).body)).find(
      (promise) => Object(promise).who === cast.khalid.name,
    );
  const { id } = Object(await promised());
  await ask("POST", `/proposals/${id}/accept`, { action: 1 });
  expect(await task("Draw the seats")).toMatchObject({ due_date: "2026-10-16", progress: 0 });
  // Accepting makes a task but doesn't fulfil the promise, which stays open and overdue.
  expect(await promised()).toMatchObject({ status: "open", due_state: "overdue" });
  // Undo takes the task back. The promise needs a dismissal of its own before it leaves the list.
  await ask("POST", `/proposals/${id}/undo`);
  expect(await find("Draw the seats")).toBeUndefined();
  await ask("POST", `/proposals/${id}/dismiss`, {});
  expect(await promised()).toBeUndefined();
});

test("a saved ask goes on in one chat, with its question and its answer", async () => {
  const { ask, task } = await signIn(maya);
  const { id, summary } = await task("Brief me for today");
  const { body } = await ask("POST", `/tasks/${id}/chat`);
  // Asking for the chat a second time gives the same conversation, not another one.
  expect((await ask("POST", `/tasks/${id}/chat`)).body).toEqual(body);
  // The list must match in length too, so the second request has added no message.
  expect((await ask("GET", `/conversations/${body.conversation_id}/messages`)).body.items).toMatchObject([
    { role: "user", content: "Brief me for today" },
    { role: "assistant", content: summary },
  ]);
});

test("a saved ask that repeats is answered at its time, once", async () => {
  const { ask, page } = await signIn(maya);
  const [{ id }] = Object.values(Object((await ask("GET", "/asks")).body)) as [{ id: string }];
  // The service starts at 10:20 in Dubai. After 60 seconds it is 10:21 and nothing is due; after
  // another 60 it is 10:22 and the count goes from 1 to 2.
  await ask("PUT", `/asks/${id}/repeat`, { every: "weekdays", time: "10:22" });
  const countAnswers = async () =>
    Object(await page()).items.filter(({ title }: Shown) => title === "Brief me for today").length;
  expect(await countAnswers()).toBe(1);
  service.controls.advanceClock(60);
  expect(await countAnswers()).toBe(1);
  service.controls.advanceClock(60);
  expect(await countAnswers()).toBe(2);
  // Reading the list again at the same minute must not bring a third answer.
  expect(await countAnswers()).toBe(2);
});

test("a watch is stopped once", async () => {
  const { ask, task } = await signIn(maya);
  // The watch is read before it is stopped, so both requests name the same id.
  const { watch } = await task("Flights");
  expect((await ask("POST", `/watches/${watch?.id}/stop`)).status).toBe(204);
  expect((await task("Flights")).tags).toContain("cancelled");
  expect((await ask("POST", `/watches/${watch?.id}/stop`)).status).toBe(404);
});

test("a member moves and removes tasks, sees none about what is kept from them, and the owner reads of it", async () => {
  const owner = await signIn(maya);
  const member = await signIn(lina, { asMember: true });
  const { id } = await member.task("Pay invoice 0412");
  await member.ask("PATCH", `/tasks/${id}`, { due_date: "2026-10-15" });
  // The owner sees the new date and who set it, so both work on one task and not on copies.
  expect(await owner.task("Pay invoice 0412")).toMatchObject({
    due_date: "2026-10-15",
    by: { name: lina.name },
  });
  await member.ask("DELETE", `/tasks/${id}`);
  expect((await owner.ask("GET", `/tasks/${id}`)).status).toBe(404);
  // The newest entry comes first: the deletion, then the change of date before it.
  expect(Object((await owner.ask("GET", "/circle/activity?limit=2")).body).items).toMatchObject([
    { verb: "deleted", area: "tasks", summary: "Pay invoice 0412" },
    { verb: "changed", area: "tasks" },
  ]);

  // These are refused for what they are. The task has just been deleted and no watch is called
  // "any", yet the answer is 403 and not 404, so the right is checked before the thing is looked
  // up.
  for (const [method, path] of [
    ["DELETE", "/tasks"],
    ["POST", `/tasks/${id}:refresh`],
    ["POST", "/watches/any/stop"],
  ] as const) {
    expect([path, (await member.ask(method, path)).status]).toEqual([path, 403]);
  }
  // Only tasks can still be viewed. Tasks that tell of closed areas must vanish, and the last
  // check shows that the list itself still works.
  service.controls.storeAccess(lina.email, { preset: "custom", grants: { ...offGrants, tasks: "view" } });
  expect(await member.find("Mail to Samir")).toBeUndefined();
  expect(await member.find("Save a memory")).toBeUndefined();
  expect(await member.find("Compare worktops")).toBeUndefined();
  expect(await member.find("Check in for the flight")).toBeDefined();
});

test("a chat that a member began with a task says nothing of it once tasks are closed", async () => {
  const member = await signIn(lina, { asMember: true });
  const { id, title } = await member.task("Check in for the flight");
  const { conversation_id } = (await member.ask("POST", `/tasks/${id}/chat`)).body;
  // Turns both answers, the list of chats and the messages, into one text, so the title is found
  // wherever it stands.
  const said = async () =>
    JSON.stringify([
      await member.ask("GET", "/conversations"),
      await member.ask("GET", `/conversations/${conversation_id}/messages`),
    ]);
  // The title has to be there first; otherwise its absence after the change would prove nothing.
  expect(await said()).toContain(title);
  service.controls.storeAccess(lina.email, { preset: "custom", grants: { ...offGrants, chat: "view" } });
  expect(await said()).not.toContain(title);
});

/**
 * Every area closed. Tests spread this first and then name what stays open, as the later key wins.
 * It may stand below the tests because their bodies run after the whole module has been loaded.
 */
const offGrants = {
  calendar: "off",
  tasks: "off",
  mail: "off",
  messengers: "off",
  contacts: "off",
  memory: "off",
  needs_you: "off",
  chat: "off",
} as const;

test("a wrap-up names tasks and promises that can be moved, put off and dropped", async () => {
  const { ask, page, task } = await signIn(maya);
  await ask("POST", "/briefs/wrapup");
  const wrapups = Object(await page()).items.filter(({ title }: Shown) => title.includes("wrap-up"));
  expect(wrapups).toHaveLength(2);
  for (const { tags } of wrapups) {
    // The first tag carries the brief's id behind a prefix, so "brief:b1" is cut to "b1".
    const { content } = (await ask("GET", `/briefs/${tags[0].slice("brief:".length)}`)).body;
    const { open_tasks, promises } = Object(content);
    expect([open_tasks.length > 0, promises.length > 0]).toEqual([true, true]);
    // The ids come out of the brief's content, so a 200 shows that the wrap-up points at real
    // tasks and not just at their titles.
    for (const { id } of open_tasks) {
      const moved = await ask("PATCH", `/tasks/${id}`, { due_date: "2026-10-15" });
      expect(moved.status).toBe(200);
    }
    for (const { id } of promises) {
      expect((await ask("POST", `/proposals/${id}/snooze`, { preset: "tomorrow" })).status).toBe(204);
    }
  }
  // Read back from the task list, not from the answers to the changes.
  expect(await task("Pay invoice 0412")).toMatchObject({ due_date: "2026-10-15" });
});

test("a brief that is asked for is a task, and is read by its tag", async () => {
  const { ask } = await signIn(lina);
  const { body } = await ask("POST", "/briefs?kind=daily");
  // The answer to the request names the task; the task's first tag then leads to the brief itself.
  const { tags } = (await ask("GET", `/tasks/${body.task_id}`)).body as unknown as Shown;
  expect(tags).toContain("digest");
  expect((await ask("GET", `/briefs/${tags[0]?.slice("brief:".length)}`)).body.content).toMatchObject({
    kind: "daily",
    agenda: [{ time: "08:15" }, { time: "11:30" }],
  });
});
