/*
 * Serves the console's pages for notes on dismissed cards and for the lessons made of them. Staff
 * list the notes, may have a lesson drafted, and decide what the note teaches and whom. Listing is
 * part of the protocol: it records who has seen a note, and cardNotes refuses a decision from
 * anybody who hasn't seen its present state. Decisions and revocations go to the trail once they
 * have succeeded, while drafts don't.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { type CardNote, changedMeanwhile, noteStatuses } from "./card-notes";
import { draftLesson, longestLesson } from "./lesson-drafts";
import { adminPath } from "./staff";

/** How long it takes to think of a rule. */
const draftingMs = 900;

const listQuery = z.strictObject({ status: z.enum(noteStatuses), kind: z.string().optional() });

const lessonsQuery = z.strictObject({ kind: z.string().optional(), account_id: z.string().optional() });

/**
 * "pending" is a decision too and opens a decided note again. Whether a lesson is needed depends
 * on the decision, so cardNotes checks that and not this schema.
 */
const decisionBody = z.strictObject({
  decision: z.enum(noteStatuses),
  lesson: z.string().trim().max(longestLesson).optional(),
});

export function cardFeedbackRoutes({ accounts, audit, cardNotes, director }: World) {
  const routes = new Hono<SignedInEnv>().basePath(adminPath);

  // Null once the account is gone, as a note may outlive its writer.
  const emailOf = ({ accountId }: Pick<CardNote, "accountId">) => accounts.get(accountId)?.email ?? null;

  // Takes out seenBy, which is for cardNotes alone, and puts the account with its email in place
  // of the bare id.
  const shown = ({ accountId, seenBy: _, ...note }: CardNote) => ({
    ...note,
    account: { id: accountId, email: emailOf({ accountId }) },
  });

  // A list of one or none, so that flatMap drops the notes that teach nothing.
  const lessonOf = ({ lesson, card: { kind }, status, accountId }: CardNote) =>
    lesson ? [{ ...lesson, kind, scope: status, account: { email: emailOf({ accountId }) } }] : [];

  routes.get("/card-feedback", (c) => {
    const { status, kind } = readQuery(c, listQuery);
    const all = cardNotes.all();
    // The counts cover every status of the chosen kind, and the kinds come from all notes. So
    // neither shrinks with the status that is being looked at.
    const ofKind = all.filter(({ card }) => kind === undefined || card.kind === kind);
    const items = ofKind.filter((note) => note.status === status);
    // Only the notes in this answer count as seen. Without this step, staff could decide nothing
    // that they find here.
    cardNotes.noteSight(c.var.user, items);
    return c.json({
      items: items.map(shown),
      counts: Object.fromEntries(
        noteStatuses.map((one) => [one, ofKind.filter((note) => note.status === one).length]),
      ),
      kinds: [...new Set(all.map(({ card }) => card.kind))],
    });
  });

  routes.post("/card-feedback/:id/draft", async (c) => {
    await expectNoBody(c);
    const { id } = cardNotes.get(c.req.param("id"));
    await director.pause(draftingMs);
    // Read again, because a colleague may have decided during the pause. The first lookup gives an
    // unknown id its 404 without the wait.
    const note = cardNotes.get(id);
    if (note.status !== "pending") throw changedMeanwhile();
    return c.json(shown(cardNotes.keepDraft(id, draftLesson(note))));
  });

  routes.post("/card-feedback/:id/decide", async (c) => {
    const decision = await readBody(c, decisionBody);
    const note = cardNotes.decide(c.req.param("id"), c.var.user, decision);
    audit.note(c.var.user, {
      action: "card_feedback.decide",
      target: emailOf(note),
      detail: { decision: note.status, ...(note.lesson && { lesson: note.lesson.text }) },
    });
    return c.body(null, 204);
  });

  routes.get("/card-lessons", (c) => {
    const { kind, account_id } = readQuery(c, lessonsQuery);
    // For one account, this keeps the lessons for everyone and those from its own notes. Its
    // pending and denied notes pass as well, but lessonOf yields nothing for them.
    const isRead = ({ status, accountId, card }: CardNote) =>
      (kind === undefined || card.kind === kind) &&
      (account_id === undefined || status === "everyone" || accountId === account_id);
    return c.json(cardNotes.all().filter(isRead).flatMap(lessonOf));
  });

  routes.post("/card-lessons/:id/revoke", async (c) => {
    await expectNoBody(c);
    const note = cardNotes.revoke(c.req.param("id"), c.var.user);
    // The lesson itself is null by now. Its text was moved to draft_lesson when the note was
    // settled.
    audit.note(c.var.user, {
      action: "card_lesson.revoke",
      target: emailOf(note),
      detail: { lesson: note.draft_lesson },
    });
    return c.body(null, 204);
  });

  return routes;
}
