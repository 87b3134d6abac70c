/*
 * Lets staff list, create and end invite codes. The schema turns the request into the values the
 * invite store works with, `shown` turns its records back into the API's form, and creating or
 * ending a code leaves an audit entry.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { InviteCode } from "~/service/auth/invites";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { adminPath } from "./staff";

/** A code works until its last day is over. */
const endOf = (day: string) => Date.parse(`${day}T23:59:59Z`);

export function inviteCodeRoutes({ accounts, audit, clock, invites }: World) {
  const routes = new Hono<SignedInEnv>().basePath(`${adminPath}/invites`);

  // Built in here because it needs the service's clock, which is asked at each request. A date
  // becomes the end of that day in UTC before it is compared, so today's date is still accepted;
  // null means no expiry.
  const newInvites = z.strictObject({
    count: z.int().min(1).max(20),
    note: z.string().trim().max(200),
    max_uses: z.int().min(1).max(100),
    expires_at: z.iso
      .date()
      .transform(endOf)
      .refine((end) => end > clock.now())
      .nullable(),
  });

  // Passes null through, for a code that doesn't expire or hasn't been revoked.
  const timeOf = (moment: number | null) => moment && new Date(moment).toISOString();
  const shown = ({ code, note, maxUses, uses, expiresAt, revokedAt, createdAt }: InviteCode) => ({
    code,
    note,
    uses: uses.length,
    max_uses: maxUses,
    used_by_all: uses.map(({ accountId, usedAt }) => ({
      email: accounts.get(accountId)?.email ?? null,
      used_at: timeOf(usedAt),
    })),
    expires_at: timeOf(expiresAt),
    revoked_at: timeOf(revokedAt),
    created_at: timeOf(createdAt),
  });

  routes.get("/", (c) => c.json(invites.all().map(shown)));

  routes.post("/", async (c) => {
    const { count, note, max_uses: maxUses, expires_at: expiresAt } = await readBody(c, newInvites);
    const made = Array.from({ length: count }, () => invites.create({ note, maxUses, expiresAt }));
    // One entry for each code, so a batch of five can be followed code by code.
    for (const { code } of made) {
      audit.note(c.var.user, { action: "invite.create", target: code, detail: { uses: maxUses } });
    }
    return c.json(made.map(shown), 201);
  });

  routes.delete("/:code", (c) => {
    const code = c.req.param("code");
    // `end` does the work while the action's name is being put together: it ends the code, and the
    // word it returns completes the name.
    audit.note(c.var.user, { action: `invite.${invites.end(code)}`, target: code });
    return c.body(null, 204);
  });

  return routes;
}
