import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";
import { say } from "./beats";

async function openChat() {
  const service = createService();
  service.controls.assistant.setPace(0);
  const call = clientOf(service);
  const { body } = await call("POST", "/v1/auth/login", { body: { ...samplePerson } });
  const token = body.access_token;
  const ask = (method: string, path: string, body?: unknown, key = crypto.randomUUID()) =>
    call(method, path, { token, body, headers: { "Idempotency-Key": key } });
  const chat = `/v1/conversations/${(await ask("POST", "/v1/conversations", {})).body.id}`;
  /** All that a stream sends until it ends. */
  async function follow(lastEventId?: string) {
    const headers = {
      Authorization: `Bearer ${token}`,
      ...(lastEventId && { "Last-Event-ID": lastEventId }),
    };
    const answer = await service.app.request(`${chat}/events`, { headers });
    const frames = (await answer.text()).split("\n\n").filter(Boolean);
    return frames.map((frame) => ({
      id: /^id: (.*)$/m.exec(frame)?.[1],
      ...JSON.parse(/^data: (.*)$/m.exec(frame)?.[1] ?? ""),
    }));
  }
  return { ...service.controls, ask, chat, follow };
}

test("a message is answered in pieces, and the history has both", async () => {
  const { ask, chat, follow, assistant } = await openChat();
  assistant.plan(say("Good morning, Maya."));
  const sent = await ask("POST", `${chat}/messages`, { text: "Hello" });
  const events = await follow();
  const text = events.filter(({ type }) => type === "token").map((event) => event.text);
  expect(text).toEqual(["Good", " morning,", " Maya."]);
  expect(events.at(-1)).toMatchObject({ type: "done", run_id: sent.body.run_id, last_output: text.join("") });
  const { body } = await ask("GET", `${chat}/messages`);
  expect(body).toMatchObject({
    items: [
      { role: "user", content: "Hello" },
      { role: "assistant", content: "Good morning, Maya." },
    ],
    next_cursor: null,
  });
});
