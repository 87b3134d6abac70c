/*
 * Serves the HTTP routes on which cards are listed, prepared, accepted, dismissed, snoozed, undone
 * and rewritten. Cards live in world.proposals under the account's id, while the user in the
 * context is whoever asks. A handler that changes a card checks its input first, then looks the
 * card up, and puts a changed copy back. Accepting leaves inner.done behind when the deed has an
 * undo, and the undo route depends on that record.
 */
import { randomUUID } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { memberIn } from "~/service/circles/doer";
import { expectLevel } from "~/service/circles/rights";
import { areaOf } from "~/service/circles/sight";
import type { Deed } from "~/service/circles/store";
import { Refusal } from "~/service/core/refusal";
import { checkShape, expectNoBody, readBody, readJson, readQuery } from "~/service/core/request";
import { dropFilesOf, fileFor } from "~/service/media/member-files";
import { taskIdOf } from "~/service/tasks/store";
import type { World } from "~/service/world";
import { deedOf } from "./deeds";
import { actionIndex, withDraftChanges } from "./drafts";
import { editsSchema, withEdits } from "./edits";
import { fixFinding, fixRequest, holdBack } from "./findings";
import { approveHoliday, holidayChanges } from "./holiday";
import { expectMayDecide, expectMayRun, isWithinSight, openCard } from "./member-rights";
import { hasOrigin } from "./origin";
import { contentOf, draftTitle, preparedDraft } from "./prepare";
import { promisesIn } from "./promises";
import { putOff, snooze } from "./snooze";
import type { Proposal, ProposalAction } from "./store";

const listQuery = z.strictObject({
  state: z.literal("recent").optional(),
  prepared_by: z.literal("me").optional(),
});

/**
 * The action is a zero-based place in the card's list. Its upper end isn't known here, so actionOf
 * checks it once the card is loaded.
 */
const acceptance = z.strictObject({
  action: z.int().min(0),
  edits: editsSchema.optional(),
  findings_seen: z.array(z.string()).optional(),
});

/** An empty one takes back what a member prepared. */
const dismissal = z.union([
  z.strictObject({ reason: z.enum(["not_relevant", "already_done", "wrong_person"]) }),
  z.strictObject({ reason: z.literal("other"), note: z.string().trim().min(1).max(500) }),
  z.strictObject({}),
]);

/** For so long something that was done can be taken back. */
const undoMs = 10 * 60_000;

type ProposalContext = Context<SignedInEnv>;

export function proposalRoutes(world: World) {
  const { proposals, clock } = world;
  const routes = new Hono<SignedInEnv>();

  /** Keeps a card, with the name of the member who changed it. */
  const keep = (c: ProposalContext, proposal: Proposal) =>
    proposals.put(c.var.account.id, { ...proposal, by: memberIn(c.var) });

  /** Tells the owner what a member did with a card. */
  const note = (c: ProposalContext, proposal: Proposal, verb: Deed["verb"], area = areaOf(proposal.source)) =>
    world.circles.note(c.var.account.id, c.var.user.id, {
      verb,
      area: area ?? "needs_you",
      action: `proposals.${verb}`,
      summary: proposal.title,
    });

  // ProposalContext isn't tied to a path, so the parameter is typed as possibly undefined. The
  // routes that come here all have an :id, and the empty string only satisfies the type.
  const undecided = (c: ProposalContext) => proposals.undecided(c.var.account.id, c.req.param("id") ?? "");

  /** One that whoever asks may put off, turn down or rewrite. */
  function own(c: ProposalContext) {
    // The card has to be loaded before the check, because the right to decide depends on the card
    // itself.
    const proposal = undecided(c);
    expectMayDecide(c.var.grants, c.var.user.id, proposal);
    return proposal;
  }

  // Binds the request, so that contentOf and fixFinding can look up a file by its id alone.
  const fileOf = (c: ProposalContext) => (id: string) => fileFor(world, c, id);

  routes.get("/v1/proposals", (c) => {
    const { prepared_by } = readQuery(c, listQuery);
    const { account, user, grants } = c.var;
    const answer = (cards: Proposal[]) =>
      c.json(cards.map((card) => proposals.answerOf(openCard(grants, card), user.language)));
    // What a member prepared is answered before the level check, so it can be listed without view
    // rights on needs_you.
    if (prepared_by) return answer(proposals.preparedBy(account.id, user.id));
    expectLevel(grants, { needs_you: "view" });
    return answer(
      proposals
        .recent(account.id)
        .filter((proposal) => isWithinSight(grants, proposal) && hasOrigin(world, account.id, proposal)),
    );
  });

  routes.get("/v1/proposals/promises", (c) => {
    expectLevel(c.var.grants, { needs_you: "view" });
    const { id: ownerId } = c.var.account;
    // Both filters run before promisesIn, so a promise on a card out of the member's sight doesn't
    // reach the answer.
    const shown = proposals
      .all(ownerId)
      .filter((proposal) => isWithinSight(c.var.grants, proposal) && hasOrigin(world, ownerId, proposal));
    return c.json(promisesIn(shown, world, ownerId));
  });

  routes.post("/v1/proposals/prepare", async (c) => {
    const { account, user, grants } = c.var;
    const draft = await readBody(c, preparedDraft);
    if (!grants) throw new Refusal(409, { code: "not_in_circle" });
    const { action, ...content } = contentOf(world, account, { grants, fileOf: fileOf(c) }, draft);
    // Taken after contentOf, so a draft that throws there uses up nothing of the allowance.
    world.limiter.take("circleSend", user.id);
    // The content is spread first, so the fields set below win. The id in inner.preparedBy is what
    // dismissing compares, and prepared_by is what clearing looks at.
    const proposal = proposals.put(account.id, {
      ...content,
      id: randomUUID(),
      title: draftTitle(action, content.evidence),
      actions: [action],
      kind: "circle_draft",
      state: "new",
      created_at: new Date(clock.now()).toISOString(),
      prepared_by: nameOf(c),
      inner: { preparedBy: user.id },
    });
    note(c, proposal, "prepared");
    return c.json(proposals.answerOf(proposal, user.language), 201);
  });

  routes.post("/v1/proposals/clear", async (c) => {
    const { ids } = await readBody(c, z.strictObject({ ids: z.array(z.string()).min(1) }));
    const { id: ownerId } = c.var.account;
    // Ids that match no card are passed over, and so are finished and prepared cards. With a, b
    // and c asked for, b done and c prepared, only a is removed and answered.
    const cleared = proposals
      .recent(ownerId)
      .filter(({ id, state, prepared_by }) => ids.includes(id) && state !== "done" && !prepared_by)
      .map(({ id }) => id);
    for (const id of cleared) proposals.remove(ownerId, id);
    return c.json({ cleared });
  });

  routes.post("/v1/proposals/:id/accept", async (c) => {
    const { action: index, edits, findings_seen = [] } = await readBody(c, acceptance);
    const proposal = undecided(c);
    const action = actionOf(proposal, index);
    expectMayRun(c.var.grants, proposal, action);
    const deed = deedOf(action);
    const edited = edits ? withEdits(world, action, edits) : action;
    if (action.kind === "draft_reply") {
      // The findings are stored on the action as it stood, not on the edited one, so edits aren't
      // saved to the card by this step.
      holdBack(edited, findings_seen, (findings) =>
        proposals.put(c.var.account.id, withAction(proposal, index, { ...action, findings })),
      );
    }
    // Stands before the run, so a limit that throws leaves the deed undone and the card undecided.
    if (c.var.grants && deed.run) world.limiter.take("circleSend", c.var.user.id);

    const changed = withAction(proposal, index, edited);
    // Called before the card is kept as done: if the call throws, the card stays open and can be
    // accepted again.
    deed.run?.({
      world,
      ownerId: c.var.account.id,
      by: memberIn(c.var),
      proposal: changed,
      action: edited,
    });
    // Read once, so both times agree. Finished at 10:00:00, a card can be undone up to and
    // including 10:10:00, since undo refuses only when undoUntil lies before now. A deed without
    // undo gets no done entry and is refused there.
    const now = clock.now();
    keep(c, {
      ...changed,
      state: "done",
      feedback: `accepted:${action.kind}`,
      inner: {
        ...proposal.inner,
        finishedAt: now,
        ...(deed.undo && { done: { action: index, undoUntil: now + undoMs } }),
      },
    });
    dropFilesOf(world, c.var.account.id, changed);
    note(c, proposal, deed.verb ?? "approved");
    return c.json({ outcome: deed.outcome });
  });

  routes.post("/v1/proposals/:id/dismiss", async (c) => {
    const why = await readBody(c, dismissal);
    const proposal = own(c);
    // Only the "other" reason carries a note, so this test also narrows the union.
    if ("note" in why) {
      const member_name = memberIn(c.var)?.name ?? null;
      world.cardNotes.add({ note: why.note, accountId: c.var.account.id, member_name, card: proposal });
    }
    // With wrong_person the feedback becomes "dismissed:wrong_person". An empty body leaves the
    // feedback as it was.
    keep(c, {
      ...proposal,
      state: "dismissed",
      ...("reason" in why && { feedback: `dismissed:${why.reason}` }),
    });
    dropFilesOf(world, c.var.account.id, proposal);
    // What isn't promised any more is no task either.
    world.tasks.remove(c.var.account.id, taskIdOf(proposal.id));
    // Compares user ids, not names, to tell a member who takes back their own draft from someone
    // who turns a card down.
    const isWithdrawn = proposal.inner.preparedBy === c.var.user.id;
    note(c, proposal, isWithdrawn ? "deleted" : "declined", "needs_you");
    return c.body(null, 204);
  });

  routes.post("/v1/proposals/:id/snooze", async (c) => {
    const backAt = putOff(clock, await readBody(c, snooze));
    const proposal = own(c);
    keep(c, { ...proposal, state: "snoozed", inner: { ...proposal.inner, backAt } });
    const { id: ownerId } = c.var.account;
    // The planned call only announces a change to the owner's account. It doesn't touch the card,
    // whose return time is kept in inner.backAt.
    clock.plan(backAt, () => world.changes.announce(ownerId));
    return c.body(null, 204);
  });

  routes.post("/v1/proposals/:id/undo", async (c) => {
    await expectNoBody(c);
    const { id: ownerId } = c.var.account;
    // Uses get, because undoing needs a card that is already done.
    const proposal = proposals.get(ownerId, c.req.param("id"));
    // Taking done out of inner keeps the spent undo record from being stored again with the
    // reopened card.
    const { done, ...inner } = proposal.inner;
    if (proposal.state !== "done" || !done || done.undoUntil < clock.now()) {
      throw new Refusal(409, { code: "proposal_not_undoable" });
    }
    const action = actionOf(proposal, done.action);
    expectMayRun(c.var.grants, proposal, action);
    deedOf(action).undo?.({ world, ownerId, by: memberIn(c.var), proposal, action });
    // The old feedback moves to inner.undone: "accepted:draft_reply" leaves the card itself but
    // stays on record there.
    const { feedback: undone, ...open } = proposal;
    keep(c, { ...open, state: "new", inner: { ...inner, undone } });
    return c.body(null, 204);
  });

  routes.patch("/v1/proposals/:id/draft", async (c) => {
    // Read raw, because only the action's place is checked here. The whole body goes on to
    // withDraftChanges.
    const body = await readJson(c);
    const { action: index } = checkShape(body, actionIndex, "body");
    const proposal = own(c);
    const draft = actionOf(openCard(c.var.grants, proposal), index);
    // Files the draft already carries are fetched from the owner's media. Any other id goes
    // through fileFor with the request of whoever edits.
    const files = draft.attachments?.map(({ id }) => id) ?? [];
    const action = withDraftChanges(draft, body, (id) =>
      files.includes(id) ? world.media.get(c.var.account.id, id) : fileFor(world, c, id),
    );
    // Put directly, without keep, so the edit is recorded in draft_edited_by and leaves by alone.
    // A circle_draft has its title derived from its action, so it is derived anew.
    proposals.put(c.var.account.id, {
      ...withAction(proposal, index, action),
      draft_edited_by: nameOf(c),
      ...(proposal.kind === "circle_draft" && { title: draftTitle(action, proposal.evidence) }),
    });
    note(c, proposal, "edited");
    return c.body(null, 204);
  });

  routes.post("/v1/proposals/:id/fix", async (c) => {
    const request = await readBody(c, fixRequest);
    const proposal = own(c);
    const action = actionOf(proposal, request.action);
    // Returns the replacement for this one action, and the rest of the card is stored as it was.
    const fixed = fixFinding(proposal, action, request, fileOf(c));
    proposals.put(c.var.account.id, withAction(proposal, request.action, fixed));
    return c.body(null, 204);
  });

  routes.post("/v1/proposals/:id/holiday", async (c) => {
    const { changes } = await readBody(c, holidayChanges);
    const { results, proposal, isDecided, isKept } = approveHoliday(
      world,
      c.var.account.id,
      undecided(c),
      changes,
    );
    // The card that approveHoliday hands back is stored either way. Its state and feedback change
    // only once isDecided is true.
    keep(c, {
      ...proposal,
      ...(isDecided && { state: "done", feedback: isKept ? "resolved:kept" : "accepted:holiday_plan" }),
      inner: { ...proposal.inner, finishedAt: clock.now() },
    });
    return c.json({ results });
  });

  return routes;
}

const nameOf = ({ var: { user } }: ProposalContext) => ({ name: user.displayName ?? user.email });

/**
 * Turns a place outside the list into a 422 refusal: on a card with two actions, 0 and 1 pass and
 * 2 is refused.
 */
function actionOf({ actions }: Proposal, index: number): ProposalAction {
  const action = actions[index];
  if (!action) throw new Refusal(422, { detail: `The card has no action ${index}.` });
  return action;
}

/**
 * The stored card's array isn't changed, because with() copies it. It throws a RangeError for a
 * place outside the list, so the handlers call actionOf first.
 */
const withAction = (proposal: Proposal, index: number, action: ProposalAction): Proposal => ({
  ...proposal,
  actions: proposal.actions.with(index, action),
});
