/*
 * Follows one card from its dismissal by a user to a lesson and the end of that lesson, with two
 * members of staff who both work on the note. The steps build on each other: the note has to be
 * dismissed with words, seen, drafted and decided before its lesson can be revoked. In between,
 * the test tries what must be refused.
 */
import { expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { clientOf, signInAs } from "~/service/testing";

const { amina, huda, jonas, maya } = cast;

/** Signs somebody in, who then talks to the service. */
async function enter(service: Service, { email }: { email: string }) {
  const call = clientOf(service);
  const token = await signInAs(service, email);
  // Object turns an answer without a body into an empty object, so reading a field of it gives
  // undefined instead of throwing.
  return async (method: string, path: string, json?: unknown) => {
    const answer = await call(method, path, { token, body: json });
    return { status: answer.status, body: Object(answer.body) };
  };
}

test("what a user writes about a card becomes a lesson, and no colleague undoes it unawares", async () => {
  const service = createService();
  service.controls.assistant.setPace(0);
  const [user, first, second] = [
    await enter(service, maya),
    await enter(service, amina),
    await enter(service, jonas),
  ];
  const notes = "/v1/admin/card-feedback";
  const lessons = "/v1/admin/card-lessons";
  const [card] = Object.values(Object((await user("GET", "/v1/proposals?state=recent")).body));
  const { id: cardId, kind, title } = Object(card);
  await user("POST", `/v1/proposals/${cardId}/dismiss`, { reason: "other", note: "I go by boat." });

  const pending = async (staff: typeof first) =>
    (await staff("GET", `${notes}?status=pending&kind=${kind}`)).body.items;
  const [note] = await pending(first);
  // The answer is dropped, as the call is made for its effect: listing marks the note as seen by
  // the second member of staff. The refusal further down then comes from the colleague's decision,
  // not from never having looked.
  await pending(second);
  expect(note).toMatchObject({
    note: "I go by boat.",
    account: { email: maya.email },
    card: { kind, title },
  });
  const { draft_lesson: lesson } = (await first("POST", `${notes}/${note.id}/draft`)).body;
  expect(lesson).toContain("I go by boat.");

  const decide = (staff: typeof first, decision: object) =>
    staff("POST", `${notes}/${note.id}/decide`, decision);
  // The blank lesson is trimmed to nothing and refused. That leaves the note as it was, so the
  // same person can decide right after.
  expect((await decide(first, { decision: "person", lesson: " " })).body.code).toBe("card_lesson_required");
  expect((await decide(first, { decision: "person", lesson })).status).toBe(204);
  // The first decision reset who has seen the note to the one who made it, so what the second one
  // saw no longer counts.
  expect((await decide(second, { decision: "denied" })).body.code).toBe("card_feedback_changed");

  const readBy = async ({ id }: { id: string }) =>
    (await first("GET", `${lessons}?kind=${kind}&account_id=${id}`)).body;
  const hers = Object.values<{ id: string; text: string }>(await readBy(maya));
  expect(hers).toContainEqual(expect.objectContaining({ text: lesson, scope: "person" }));
  // A lesson of scope "person" is read only for the one who wrote the note, so it is missing for
  // Huda.
  expect(Object.values(await readBy(huda))).not.toContainEqual(expect.objectContaining({ text: lesson }));

  const revoke = () => second("POST", `${lessons}/${hers.find(({ text }) => text === lesson)?.id}/revoke`);
  expect((await revoke()).status).toBe(204);
  // Revoking clears the lesson and with it the id that it is found by, so a second attempt finds
  // nothing.
  expect((await revoke()).body.code).toBe("card_lesson_not_found");
  const denied = (await second("GET", `${notes}?status=denied&kind=${kind}`)).body;
  // The words outlive the lesson as a draft.
  expect(denied.items[0]).toMatchObject({ draft_lesson: lesson, lesson: null, decided_by: jonas.email });
  const { audit } = (await first("GET", "/v1/admin/dashboard")).body;
  // The refused attempts left no entries, so the two deeds that succeeded stand next to each
  // other, the newest first.
  expect(audit.slice(0, 2).map(({ action }: { action: string }) => action)).toEqual([
    "card_lesson.revoke",
    "card_feedback.decide",
  ]);
});
