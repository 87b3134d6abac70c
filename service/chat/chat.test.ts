/*
 * Runs whole conversations through the service's HTTP interface, mostly with planned scripts in
 * place of the assistant's own choices. startChats makes a fresh service and hands out its
 * controls along with signIn, whose result sends requests as one person and reads an event stream
 * to its end. A script has to be planned before the message that uses it is sent. Where a run
 * stops for decisions its stream ends too, so the tests follow it again to read on.
 */
import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { circleHeader, idempotencyHeader } from "~/service/core/protocol";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";
import { type AskedCall, ask, fail, say, suggest, use } from "./beats";

function startChats() {
  const service = createService();
  service.controls.assistant.setPace(0);
  const call = clientOf(service);

  // With `circle` each request names the space to act in, so one person can be signed in twice,
  // once at home and once in another's space.
  async function signIn(email: string, circle?: unknown) {
    const { body } = await call("POST", "/v1/auth/login", { body: { ...samplePerson, email } });
    const token = body.access_token;
    const inCircle: Record<string, string> = circle ? { [circleHeader]: String(circle) } : {};
    // A new key by default makes each request its own; a test passes a key to send the same
    // request again.
    const request = (method: string, path: string, body?: unknown, key: string = crypto.randomUUID()) =>
      call(method, path, { token, body, headers: { [idempotencyHeader]: key, ...inCircle } });

    return {
      request,
      token,
      openChat: async () => `/v1/conversations/${(await request("POST", "/v1/conversations", {})).body.id}`,
      /** What a stream sends until it ends. */
      async follow(path: string, lastEventId?: string) {
        const headers = {
          Authorization: `Bearer ${token}`,
          ...inCircle,
          ...(lastEventId && { "Last-Event-ID": lastEventId }),
        };
        const answer = await service.app.request(`${path}/events`, { headers });
        // A refused stream gives its status number and not a list, which is why callers wrap the
        // result before taking its last event.
        if (!answer.ok) return answer.status;
        const frames = (await answer.text()).split("\n\n").filter(Boolean);
        return frames.map((frame) => ({
          id: /^id: (.*)$/m.exec(frame)?.[1],
          ...JSON.parse(/^data: (.*)$/m.exec(frame)?.[1] ?? ""),
        }));
      },
    };
  }

  return { ...service.controls, signIn };
}

const textOf = (events: unknown) =>
  [events]
    .flat()
    .map((event) => Object(event).text ?? "")
    .join("");

const letter: AskedCall = {
  tool: "gmail_send",
  effect: "write",
  summary: "A letter",
  args: { email_to: cast.samir.email },
  result: "Sent",
};

test("a message is answered in pieces, and the history has both when the answer has ended", async () => {
  const { assistant, signIn } = startChats();
  const { request, openChat, follow } = await signIn(cast.maya.email);
  const chat = await openChat();
  const reply = { kind: "reply", label: "Thanks", text: "Thank you" } as const;
  assistant.plan(
    use("web_search", { query: "weather" }, "Sunny"),
    say("Good morning, Maya."),
    suggest(reply),
  );
  const { body } = await request("POST", `${chat}/messages`, { text: "Hello" });

  const events = await follow(chat);
  // The array must match in length and order, while each object may hold more than is named. The
  // text comes in three pieces that keep their leading spaces, so joined they give `last_output`.
  expect(events).toMatchObject([
    { type: "state", status: "running" },
    { type: "tool", seq: 1, status: "running" },
    { type: "tool", seq: 1, status: "completed", result: "Sunny" },
    { type: "step", seq: 2, label: "final_answer", status: "running" },
    { type: "token", text: "Good" },
    { type: "token", text: " morning," },
    { type: "token", text: " Maya." },
    { type: "step", seq: 2, status: "completed" },
    { type: "done", status: "done", run_id: body.run_id, last_output: "Good morning, Maya." },
  ]);
  // The answer is put into the history before the closing event goes out, so it can be read here
  // without waiting.
  expect(await request("GET", `${chat}/messages`)).toMatchObject({
    body: {
      items: [
        { role: "user", content: "Hello" },
        { role: "assistant", content: "Good morning, Maya.", actions: [reply] },
      ],
      next_cursor: null,
    },
  });
});

test("a conversation has one run at a time, and a key stands for one message", async () => {
  const { assistant, signIn } = startChats();
  const { request, openChat, follow } = await signIn(cast.maya.email);
  const chat = await openChat();
  const send = (text: string, key?: string) => request("POST", `${chat}/messages`, { text }, key);

  assistant.hold();
  const first = await send("One", "key-1");
  expect(await send("One", "key-1")).toEqual(first);
  expect(await send("Two", "key-1")).toMatchObject({
    status: 409,
    body: { detail: expect.stringContaining("another request") },
  });
  // A refused message does not use up its key: key-2 is turned away here and accepted once the run
  // is over.
  expect(await send("Two", "key-2")).toMatchObject({
    status: 409,
    body: { code: "conversation_busy", run_id: first.body.run_id },
  });
  assistant.letGo();
  await follow(chat);
  const second = await send("Two", "key-2");
  expect(second.status).toBe(202);
  await follow(chat);

  // Taking back a message removes its answer as well, so only the second pair is left. Another
  // attempt finds nothing.
  expect((await request("DELETE", `${chat}/sends/key-1`)).status).toBe(204);
  expect((await request("DELETE", `${chat}/sends/key-1`)).status).toBe(404);
  expect(await request("GET", `${chat}/messages`)).toMatchObject({
    body: { items: [{ content: "Two" }, { role: "assistant" }] },
  });
});

test("a run waits for its decisions, and its stream goes on behind them", async () => {
  const { assistant, signIn } = startChats();
  const { request, openChat, follow } = await signIn(cast.maya.email);
  const chat = await openChat();
  const decide = (decisions: object, key?: string) => request("POST", `${chat}/approvals`, decisions, key);
  // `next` receives only the allowed calls, so one yes and one no lead to "1 sent."
  assistant.plan(
    say("Two letters."),
    ask([letter, { ...letter, effect: "read" }], (allowed) => [say(`${allowed.length} sent.`)]),
  );
  await request("POST", `${chat}/messages`, { text: "Write" });

  const park = [await follow(chat)].flat().at(-1);
  const [one, two] = park.pending_approvals.map((call: { tool_call_id: string }) => call.tool_call_id);
  // One unknown id refuses the whole set. The valid yes beside it is not kept, as the next request
  // still has to decide that call.
  expect(await decide({ [one]: true, other: true })).toMatchObject({ body: { code: "approval_stale" } });
  expect(await decide({ [one]: true }, "key")).toMatchObject({
    body: { status: "awaiting_approval", pending_approvals: [{ tool_call_id: two }] },
  });
  expect(await decide({ [two]: false })).toMatchObject({ body: { status: "running" } });
  // Under its old key the request is answered as before, though the call is already decided. Under
  // a new key it is stale.
  expect((await decide({ [one]: true }, "key")).status).toBe(200);
  expect(await decide({ [two]: true })).toMatchObject({ status: 409, body: { code: "approval_stale" } });

  // Goes on behind the event that parked the run. Ten entries are expected: the state, two for
  // each call, four for the sentence and the closing one. The partial decision adds none.
  const rest = await follow(chat, park.id);
  expect(rest).toMatchObject([
    { status: "running" },
    {},
    { result: "Sent" },
    {},
    { result: "denied" },
    {},
    {},
    {},
    {},
    {},
  ]);
  expect(textOf(rest)).toBe("\n\n1 sent.");
  expect(textOf(await follow(chat))).toBe("Two letters.\n\n1 sent.");
  expect(await follow(chat, "elsewhere-3")).toBe(400);
});

test.each([
  ["cancelled", [say("One"), ask([letter], () => [])]],
  ["failed", [say("One"), fail, say("two")]],
])("what was said stays when a run is %s", async (status, script) => {
  const { assistant, signIn } = startChats();
  const { request, openChat, follow } = await signIn(cast.maya.email);
  const chat = await openChat();
  assistant.plan(...script);
  await request("POST", `${chat}/messages`, { text: "Count" });
  // Waits until the run has parked or failed, so that "One" has been said before the cancel.
  await follow(chat);
  // Ends the parked run. The failed one is over already, so its status and output stay as they
  // are.
  await request("POST", `${chat}/cancel`);
  expect([await follow(chat)].flat().at(-1)).toMatchObject({ type: "done", status, last_output: "One" });
  expect(await request("GET", `${chat}/messages`)).toMatchObject({
    body: { items: [{}, { content: "One" }] },
  });
});

test("a finding is mended once, and the letter goes out as mended", async () => {
  const { assistant, signIn } = startChats();
  const { request, openChat, follow } = await signIn(cast.maya.email);
  const chat = await openChat();
  const sent: unknown[] = [];
  // The undefined value overrides the copy's address when the arguments are merged, and the
  // comparisons below treat it like a missing one.
  const fix = { kind: "remove_recipient", label: "Omar", args: { email_cc: undefined } } as const;
  const held: AskedCall = {
    ...letter,
    args: { ...letter.args, email_cc: cast.omar.email },
    findings: [{ message: "Omar gets a copy.", fix }, { message: "It is late." }],
    change: (_world, _ownerId, args) => sent.push({ ...args }),
  };
  assistant.plan(ask([held], () => []));
  const { body } = await request("POST", `${chat}/messages`, { text: "Write" });
  const [{ tool_call_id: id }] = [await follow(chat)].flat().at(-1).pending_approvals;

  // Findings are numbered from 1 in the order of the list, and a number stays when another finding
  // is mended: with "1" gone, "It is late." is still "2".
  const mend = (finding: string) =>
    request("POST", `/v1/agent/runs/${body.run_id}/approvals/${id}/fix`, { finding });
  expect(await mend("1")).toMatchObject({
    body: { pending_approvals: [{ arguments: letter.args, findings: [{ id: "2", fix: null }] }] },
  });
  // The two refusals differ: the first finding is no longer there, while the second is there but
  // has no fix.
  expect(await mend("1")).toMatchObject({ status: 409, body: { code: "finding_gone" } });
  expect(await mend("2")).toMatchObject({ status: 422, body: { code: "fix_unavailable" } });
  await request("POST", `${chat}/approvals`, { [id]: true });
  expect(sent).toEqual([letter.args]);
  // Once decided, the call can no longer be changed, and this is checked before the finding is
  // looked up.
  expect(await mend("2")).toMatchObject({ status: 409, body: { code: "approval_changed" } });
});

test("a member has chats of their own in the owner's space, and what acts for the owner is the owner's to allow", async () => {
  const { assistant, signIn } = startChats();
  const maya = await signIn(cast.maya.email);
  const circles = await (await signIn(cast.lina.email)).request("GET", "/v1/circles");
  const lina = await signIn(cast.lina.email, Object(circles.body[0]).id);
  const titles = async ({ request }: typeof lina) =>
    Object(await request("GET", "/v1/conversations")).body.items.map((one: { title: string }) => one.title);
  expect(await titles(lina)).toHaveLength(2);
  expect(await titles(maya)).toHaveLength(9);

  const chat = await lina.openChat();
  const [file] = Object(await maya.request("GET", "/v1/media?limit=1")).body;
  const withFile = { text: "Read this", attachments: [file.id] };
  expect((await lina.request("POST", `${chat}/messages`, withFile)).status).toBe(403);
  assistant.plan(ask([letter], () => [say("Sent.")]));
  await lina.request("POST", `${chat}/messages`, { text: "Write Samir" });
  const [call] = [await lina.follow(chat)].flat().at(-1).pending_approvals;
  expect(call.reason).toBe("circle");
  const yes = { [call.tool_call_id]: true };
  // Lina's yes is refused and leaves the call open, so Maya can still give hers below.
  expect(await lina.request("POST", `${chat}/approvals`, yes)).toMatchObject({
    status: 403,
    body: { code: "circle_not_allowed" },
  });

  expect(await maya.request("GET", chat)).toMatchObject({ body: { by: { name: cast.lina.name } } });
  expect(await maya.request("POST", `${chat}/messages`, { text: "Hello" })).toMatchObject({
    body: { code: "circle_chat_read_only" },
  });
  await maya.request("POST", `${chat}/approvals`, yes);
  expect(textOf(await lina.follow(chat))).toBe("Sent.");
});

test("a member allows what acts where they may send, and the owner reads who did what", async () => {
  const { assistant, signIn } = startChats();
  const maya = await signIn(cast.maya.email);
  const [{ id, grants }] = Object(await (await signIn(cast.lina.email)).request("GET", "/v1/circles")).body;
  const lina = await signIn(cast.lina.email, id);
  const chat = await lina.openChat();
  assistant.plan(ask([letter], () => []));
  await lina.request("POST", `${chat}/messages`, { text: "Write Samir" });
  const [call] = [await lina.follow(chat)].flat().at(-1).pending_approvals;
  // Starts from the original grants each time, so levels do not add up: in the second try the
  // calendar is back to what it was. A refused approval leaves the call waiting for the next try.
  const allowWith = async (levels: object) => {
    const access = { preset: "custom", grants: { ...grants, ...levels } };
    await maya.request("PATCH", `/v1/circle/members/${id}`, access);
    return (await lina.request("POST", `${chat}/approvals`, { [call.tool_call_id]: true })).status;
  };
  // The letter needs "send" for both chat and mail; "send" in another area does not help.
  expect(await allowWith({ chat: "send", calendar: "send" })).toBe(403);
  expect(await allowWith({ chat: "prepare", mail: "send" })).toBe(403);
  expect(await allowWith({ chat: "send", mail: "send" })).toBe(200);

  // The newest comes first. The three changes are the three calls of allowWith, and the two
  // refused approvals leave no entry.
  const { body } = await maya.request("GET", "/v1/circle/activity?limit=6");
  expect(body).toMatchObject({
    items: [
      { verb: "approved", area: "mail", member_name: cast.lina.name, summary: letter.summary },
      { verb: "changed", area: null },
      { verb: "changed" },
      { verb: "changed" },
      { verb: "prepared", area: "mail", summary: letter.summary },
      { verb: "opened", area: null },
    ],
  });
});

test("a history of any length comes page by page, the oldest message first, each once", async () => {
  const { addLongChat, signIn } = startChats();
  const { request } = await signIn(cast.maya.email);
  const chat = `/v1/conversations/${addLongChat(cast.maya.email, 5000)}`;
  const questions = new Set<string>();
  let pages = 0;
  for (let cursor: unknown = ""; cursor !== null; pages += 1) {
    const query = new URLSearchParams({ limit: "100", ...(cursor ? { cursor: String(cursor) } : {}) });
    const { body } = await request("GET", `${chat}/messages?${query}`);
    for (const { role, content } of Object(body).items) if (role === "user") questions.add(content);
    cursor = body.next_cursor;
  }
  // 5000 messages at 100 a page make 50 pages, and half of the messages are questions. The set
  // drops repeats, so 2500 means that none was lost.
  expect([pages, questions.size]).toEqual([50, 2500]);
});
