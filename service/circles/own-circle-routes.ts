/*
 * Routes through which owners list their circle, read its log, invite people and change or remove
 * members. Each handler starts from the circle of the signed-in user, so ids from other circles
 * aren't found. Refusals are thrown before anything is changed or mailed. Changes to a member are
 * noted in the log and end that member's open streams.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import { normalizeEmail } from "~/service/account/accounts";
import { expectVerified, type SignedInEnv } from "~/service/auth/signed-in";
import { pageOf, pageQuery } from "~/service/core/pages";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { type Invite, inviteMail, isExpired, newLink } from "./invites";
import { type Access, areas, levels, presetGrants } from "./rights";
import type { Activity, Circle, Member } from "./store";

/** Members and invites that still work. */
const mostPlaces = 8;

/**
 * Shared by both bodies, so inviting and changing accept the same access. Whether `grants` may be
 * there depends on `preset`, which the schema leaves to `accessOf`.
 */
const accessFields = {
  preset: z.enum(["assistant", "family", "custom"]),
  grants: z.record(z.enum(areas), z.enum(levels)).optional(),
};
const accessBody = z.strictObject(accessFields);
/**
 * The address is normalised while it is parsed, so the comparisons below can use plain equality.
 */
const inviteBody = z.strictObject({ email: z.email().max(254).transform(normalizeEmail), ...accessFields });

/** Named presets bring their own levels. */
function accessOf({ preset, grants }: z.infer<typeof accessBody>): Access {
  if (preset === "custom" && grants) return { preset, grants };
  // Catches both mismatches: a custom preset without levels, and a named preset that brings some.
  if (preset === "custom" || grants) throw new Refusal(422, { code: "circle_grants_invalid" });
  // A copy, so that an invite or member doesn't share its levels with the preset and with
  // everybody else who has it.
  return { preset, grants: { ...presetGrants[preset] } };
}

/** The circle as its owner sees and changes it. */
export function ownCircleRoutes(world: World) {
  const { accounts, circles, clock, limiter, mailbox, streams } = world;
  const routes = new Hono<SignedInEnv>();

  // When the account can't be found, the member is still listed, with an empty name and null as
  // the address.
  const memberRecord = ({ id, accountId, preset, grants, paused }: Member) => {
    const account = accounts.get(accountId);
    return {
      id,
      name: account?.displayName ?? account?.email ?? "",
      email: account?.email ?? null,
      preset,
      status: paused ? "paused" : "active",
      grants,
    };
  };

  // Leaves out the token, so these routes pass it on only by mail and the owner can't read it from
  // a response.
  const inviteRecord = (invite: Invite) => {
    const { id, email, preset, grants, expiresAt } = invite;
    const expires_at = new Date(expiresAt).toISOString();
    return { id, email, preset, grants, expires_at, expired: isExpired(invite, clock) };
  };

  routes.get("/v1/circle", (c) => {
    const { members, invites, sendsEnabled } = circles.of(c.var.user.id);
    // Used invites are hidden, as they have become members. Expired ones stay in the list, marked,
    // so that the owner can resend or cancel them.
    return c.json({
      members: members.map(memberRecord),
      invites: invites.filter(({ isUsed }) => !isUsed).map(inviteRecord),
      sends_enabled: sendsEnabled,
    });
  });

  routes.get("/v1/circle/activity", (c) => {
    const { items, next_cursor } = pageOf(
      circles.of(c.var.user.id).activity,
      readQuery(c, z.strictObject(pageQuery)),
    );
    return c.json({ items: items.map(activityRecord), next_cursor });
  });

  function memberOf(circle: Circle, id: string): Member {
    const member = circle.members.find((one) => one.id === id);
    if (!member) throw new Refusal(404, { code: "circle_member_not_found" });
    return member;
  }

  function inviteOf(circle: Circle, id: string): Invite {
    // A used invite counts as not found, but an expired one is found, or it could not be resent.
    const invite = circle.invites.find((one) => one.id === id && !one.isUsed);
    if (!invite) throw new Refusal(404, { code: "circle_invite_not_found" });
    return invite;
  }

  /** Each address has one invite at most, which keeps its place. */
  function expectPlaceFor(email: string, { members, invites }: Circle) {
    // Leaves out the address itself, since its old invite gives way to the new one. With 3 members
    // and 4 other open invites, 7 places are taken and one more fits; a fifth open invite makes 8,
    // and the request is refused.
    const others = invites.filter((one) => !one.isUsed && !isExpired(one, clock) && one.email !== email);
    if (members.length + others.length >= mostPlaces) throw new Refusal(409, { code: "circle_full" });
  }

  routes.post("/v1/circle/invites", async (c) => {
    const { email, ...access } = await readBody(c, inviteBody);
    const { user } = c.var;
    expectVerified(user, "circle_email_unverified");
    const circle = circles.of(user.id);
    if (email === user.email) throw new Refusal(409, { code: "circle_invite_self" });
    if (circle.members.some(({ accountId }) => accounts.get(accountId)?.email === email)) {
      throw new Refusal(409, { code: "circle_already_member" });
    }
    expectPlaceFor(email, circle);
    // `accessOf` may still refuse here, so this line stays before the limiter: an invite turned
    // down for its levels or for lack of places doesn't use up the day's allowance.
    const invite = { ...accessOf(access), id: randomUUID(), email, isUsed: false, ...newLink(clock) };
    limiter.take("circleInvite", user.id);
    // Drops the unused invite for the same address, expired or not, and with it the old link. Used
    // ones are kept.
    circle.invites = [...circle.invites.filter((one) => one.isUsed || one.email !== email), invite];
    mailbox.send(inviteMail(invite, user.displayName ?? user.email, new URL(c.req.url).origin));
    return c.json(inviteRecord(invite), 201);
  });

  routes.post("/v1/circle/invites/:id/resend", async (c) => {
    await expectNoBody(c);
    const { user } = c.var;
    const circle = circles.of(user.id);
    const invite = inviteOf(circle, c.req.param("id"));
    // An expired invite has given up its place, so it must find a free one again. One that still
    // runs is checked the same way and doesn't count itself.
    expectPlaceFor(invite.email, circle);
    limiter.take("circleInviteResend", invite.id);
    // Changes the invite in place: id and access stay, while the new token makes the earlier link
    // unknown and the seven days start over.
    Object.assign(invite, newLink(clock));
    mailbox.send(inviteMail(invite, user.displayName ?? user.email, new URL(c.req.url).origin));
    return c.json(inviteRecord(invite));
  });

  routes.delete("/v1/circle/invites/:id", async (c) => {
    await expectNoBody(c);
    const circle = circles.of(c.var.user.id);
    const invite = inviteOf(circle, c.req.param("id"));
    // Once the invite is gone, its link matches nothing and counts as invalid, not as expired.
    circle.invites = circle.invites.filter((one) => one !== invite);
    return c.body(null, 204);
  });

  routes.patch("/v1/circle/members/:id", async (c) => {
    // Levels are checked before the member is looked up, so bad ones get 422 even with an unknown
    // id.
    const access = accessOf(await readBody(c, accessBody));
    const circle = circles.of(c.var.user.id);
    const member = memberOf(circle, c.req.param("id"));
    // Preset and grants are replaced together and can't drift apart. The id, the account and a
    // pause stay as they were.
    Object.assign(member, access);
    circles.noteMember(circle, member, "changed");
    // What the member listens to may be closed to them now.
    streams.endIn(member.id);
    return c.json(memberRecord(member));
  });

  routes.delete("/v1/circle/members/:id", async (c) => {
    await expectNoBody(c);
    const circle = circles.of(c.var.user.id);
    const member = memberOf(circle, c.req.param("id"));
    circle.members = circle.members.filter((one) => one !== member);
    // `member` is still in hand after leaving the list, so the log entry and the end of the
    // streams can use it.
    circles.noteMember(circle, member, "removed");
    streams.endIn(member.id);
    return c.body(null, 204);
  });

  return routes;
}

const activityRecord = ({ id, memberName, at, area, verb, action, summary }: Activity) => ({
  id,
  member_name: memberName,
  at: new Date(at).toISOString(),
  area,
  verb,
  action,
  summary,
});
