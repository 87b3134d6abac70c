/*
 * Lets an account be deleted in two steps, under the path of each transport: one route mails a
 * code, the other takes the proof of ownership and erases the account. Both ask for a step-up
 * first. The code is issued and proved under the same word, "deletion".
 */
import { Hono } from "hono";
import { ownerProofSchema, proveOwner } from "~/service/auth/owner-proof";
import { clearSessionCookie } from "~/service/auth/session-answer";
import { transports } from "~/service/auth/sessions";
import { expectVerified, type SignedInEnv } from "~/service/auth/signed-in";
import { expectStepUp, readStepUpBody } from "~/service/auth/step-up";
import type { World } from "~/service/world";
import type { Account } from "./accounts";

/** Takes an account out of the service with all that belongs to it. */
export function eraseAccount({ circles, stores, streams }: World, { id }: Account) {
  // Both loops look circles up by the account's id, so they run before the stores are told to
  // forget that id.
  for (const { circle, member } of circles.joinedBy(id)) circles.noteMember(circle, member, "left");
  for (const member of circles.of(id).members) streams.endIn(member.id);
  for (const store of Object.values(stores)) store.forget(id);
}

export function deletionRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  for (const { transport, accountPath } of transports) {
    routes.post(`${accountPath}/deletion-code`, async (c) => {
      expectVerified(c.var.account);
      await expectStepUp(c, world, transport);
      const { id, email } = c.var.account;
      // Taken after the step-up, so that a request failing there doesn't use up the limit, and
      // before a code is issued or mailed.
      world.limiter.take("deletionMail", id);
      const { code, minutes } = world.oneTimeCodes.issue("deletion", id);
      world.mailbox.send({
        to: email,
        subject: "Delete your account",
        text: `Type this code in ORVIK to delete your account for good. It stays valid for ${minutes} minutes.`,
        code,
      });
      return c.body(null, 204);
    });

    routes.delete(accountPath, async (c) => {
      const proof = await readStepUpBody(c, world, transport, ownerProofSchema);
      const { account } = c.var;
      proveOwner(world, account, proof, "deletion");
      eraseAccount(world, account);
      // Only the cookie transport has a cookie to take back.
      if (transport === "cookie") clearSessionCookie(c);
      return c.body(null, 204);
    });
  }

  return routes;
}
