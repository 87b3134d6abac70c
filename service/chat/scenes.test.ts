/*
 * Plays the example of each scene in a fresh world and checks that the scene with the expected
 * title answers it. A run that stops for approval has its open calls allowed and is then polled
 * until done, so the beats after the question end up in the checked output too. The last test
 * instead takes up a run that the new world already holds.
 */
import { expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createWorld } from "~/service/world";
import { createAssistant } from "./assistant";
import { createRun, type Run, undecided } from "./runs";
import { topics } from "./scenes";

const { maya, samir } = cast;

function startAssistant() {
  const world = createWorld(new Date("2026-10-14T10:20:00+04:00"));
  world.director.setPace(0);
  const assistant = createAssistant(world);
  async function allowAll(run: Run) {
    assistant.decide(
      run,
      Object.fromEntries(undecided(run).map(({ record }) => [record.tool_call_id, true])),
    );
    await expect.poll(() => run.status).toBe("done");
  }
  return { world, assistant, allowAll };
}

/**
 * A topic without an owner is played in Maya's space.
 */
const scenes = topics.flatMap(({ of: owner = maya, scenes }) => scenes.map((scene) => ({ ...scene, owner })));

test.each(scenes)(
  "“$example” is understood and answered to the end",
  async ({ owner: { id: ownerId }, ...scene }) => {
    const { world, assistant, allowAll } = startAssistant();
    const run = world.runs.put(ownerId, createRun({ ownerId, conversationId: "new", isMembers: false }));
    await assistant.answer(run, { text: scene.example, files: [], grants: null });
    if (run.status === "awaiting_approval") await allowAll(run);
    // This fails too when an earlier scene's pattern catches the example, since the first match
    // gives the title.
    expect(run.title).toBe(scene.title);
    expect(run.output).toMatch(/\S/);
    expect(run.output).not.toMatch(/undefined|NaN|\[object/);
  },
);

test("what was allowed happens: Samir gets an answer to his quote", async () => {
  const { world, allowAll } = startAssistant();
  const [{ run } = {}] = world.conversations.all(maya.id);
  if (run) await allowAll(run);
  const mails = world.mail.all(maya.id);
  // The day in the text follows from the fixed clock: 29 days after 14 October is 12 November.
  expect(mails.at(-1)).toMatchObject({
    thread_id: mails.findLast(({ sender_email }) => sender_email === samir.email)?.thread_id,
    recipients: samir.name,
    body_text: "Dear Samir, please go ahead with quote 2231. Does 12 November still hold?",
  });
});
