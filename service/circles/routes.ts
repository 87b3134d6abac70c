/*
 * Lets a member list the circles they have joined, switch card notices for one of them, and look
 * at or accept an invite by its link. The preview works without an account and accepting needs
 * one, yet both resolve the token through the same check, so a link that no longer opens anything
 * ends in a 410 either way. Circles and members are the store's own objects, and changes are made
 * on them directly.
 */
import { Hono } from "hono";
import { z } from "zod";
import { expectVerified, type ServiceEnv, type SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { linkProblem, maskEmail } from "./invites";
import { ownCircleRoutes } from "./own-circle-routes";
import type { Circle, Member } from "./store";

const tokenBody = z.strictObject({ token: z.string().min(1).max(128) });

/** What a link belongs to, as long as it lets anybody in. */
function openInvite({ circles, clock }: World, token: string) {
  const found = circles.findInvite(token);
  const problem = linkProblem(found?.invite, clock);
  // An unknown token is refused even if no problem is named for it, and whoever calls this can
  // rely on getting both circle and invite.
  if (!found || problem) throw new Refusal(410, { code: problem ?? undefined });
  return found;
}

/** Whoever holds an invite's link sees what it opens, without an account. */
export function invitePreviewRoutes(world: World) {
  return new Hono<ServiceEnv>().post("/v1/circle/invites/preview", async (c) => {
    const { token } = await readBody(c, tokenBody);
    const { circle, invite } = openInvite(world, token);
    const owner = world.accounts.get(circle.ownerId);
    return c.json({
      owner: { name: owner?.displayName, email: owner?.email },
      preset: invite.preset,
      grants: invite.grants,
      email_masked: maskEmail(invite.email),
      expires_at: new Date(invite.expiresAt).toISOString(),
    });
  });
}

export function circleRoutes(world: World) {
  const { accounts, circles } = world;
  const routes = new Hono<SignedInEnv>();

  // One shape for listing, changing and accepting. An owner whose account is gone gets an empty
  // name, and the undefined email drops out of the JSON.
  const membershipRecord = (circle: Circle, member: Member) => {
    const owner = accounts.get(circle.ownerId);
    return {
      id: member.id,
      owner: { name: owner?.displayName ?? "", email: owner?.email },
      preset: member.preset,
      status: member.paused ? "paused" : "active",
      grants: member.grants,
      sends_enabled: circle.sendsEnabled,
      notify_cards: member.notifyCards,
    };
  };

  routes.get("/v1/circles", (c) =>
    c.json(circles.joinedBy(c.var.user.id).map(({ circle, member }) => membershipRecord(circle, member))),
  );

  routes.patch("/v1/circles/:id", async (c) => {
    const { notify_cards } = await readBody(c, z.strictObject({ notify_cards: z.boolean() }));
    // Searches the user's own memberships alone, so somebody else's id gets the same 404 as one
    // that doesn't exist.
    const joined = circles.joinedBy(c.var.user.id).find(({ member }) => member.id === c.req.param("id"));
    if (!joined) throw new Refusal(404, { code: "circle_membership_not_found" });
    // The member comes from the store by reference, so this assignment is already the save.
    joined.member.notifyCards = notify_cards;
    return c.json(membershipRecord(joined.circle, joined.member));
  });

  routes.post("/v1/circle/invites/accept", async (c) => {
    const { token } = await readBody(c, tokenBody);
    const { user } = c.var;
    // findInvite matches on the token alone, so the owner and people who are already members are
    // recognised whatever state the invite is in.
    const known = circles.findInvite(token)?.circle;
    if (known?.ownerId === user.id) throw new Refusal(409, { code: "circle_invite_self" });
    // Also when it was this very link: the answer to the first time may never have arrived.
    if (known?.members.some(({ accountId }) => accountId === user.id)) {
      throw new Refusal(409, { code: "circle_already_member" });
    }
    const { circle, invite } = openInvite(world, token);
    if (invite.email !== user.email) {
      const fields = { invited_email: invite.email };
      throw new Refusal(403, { code: "circle_invite_email_mismatch", fields });
    }
    // Has to stay ahead of join, which marks the invite as used and adds the member at once. A
    // refusal up to here leaves the invite as it was.
    expectVerified(user, "circle_email_unverified");
    return c.json(membershipRecord(circle, circles.join(circle, invite, user.id)), 201);
  });

  routes.route("/", ownCircleRoutes(world));

  return routes;
}
