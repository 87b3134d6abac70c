/*
 * Follows meetings over HTTP from upload to written notes and the tasks made of them. Notes are
 * planned on the service's clock, so each test moves it on by hand before looking at the result. A
 * new service before each test keeps meetings, tasks and planned failures apart.
 */
import { beforeEach, expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { enter } from "~/service/testing";

let service: Service;
let call: Awaited<ReturnType<typeof enter>>;

beforeEach(async () => {
  service = createService({ now: new Date("2026-10-14T10:20:00+04:00") });
  call = await enter(service, cast.maya);
});

const ask = async (method: string, path: string, body?: unknown, key?: string) =>
  Object((await call(method, path, body, key)).body);

const said = (speaker: string, text: string) => ({ start: 0, end: 1, speaker, text });
const recording = {
  title: "Oak",
  source: "zoom",
  started_at: "2026-10-14T06:00:00.000Z",
  ended_at: "2026-10-14T06:10:00.000Z",
  language: "en",
  transcript: [said("them", "Which oak do you want?"), said("me", "I'll send a photo. Good day!")],
  user_notes: "",
  attendees: [],
  calendar_event_id: null,
  calendar_provider: null,
  meeting_url: null,
};

test("what was promised in a meeting is a task, also after the notes are written anew", async () => {
  const { id, status } = await ask("POST", "/v1/meetings", recording, "one");
  expect(status).toBe("processing");
  // The repeated key brings back the first meeting although user_notes differ, since only the
  // start time is passed on for comparison.
  expect((await ask("POST", "/v1/meetings", { ...recording, user_notes: "Later" }, "one")).id).toBe(id);
  service.controls.advanceClock(5);
  // Writing again must find the earlier action item by its text and keep its task. A second task
  // would make the list below too long.
  await ask("POST", `/v1/meetings/${id}/notes`);
  service.controls.advanceClock(5);

  const { notes } = await ask("GET", `/v1/meetings/${id}`);
  expect(notes.open_questions).toEqual(["Which oak do you want?"]);
  const { items } = await ask("GET", "/v1/tasks?limit=100");
  const made = items.filter(({ tags }: { tags: string[] }) => tags.includes(`meeting:${id}`));
  expect(made.map((task: { id: string; title: string }) => [task.id, task.title])).toEqual([
    [notes.action_items[0].task_id, "Send a photo"],
  ]);
});

test("notes that can't be written say why", async () => {
  // Has to be planned before the clock moves, because the reason is taken when writing ends, not
  // at upload.
  service.controls.failMeetingNotes("nobody spoke");
  const { id } = await ask("POST", "/v1/meetings", recording);
  service.controls.advanceClock(5);
  expect(await ask("GET", `/v1/meetings/${id}`)).toMatchObject({ status: "failed", error: "nobody spoke" });
});
