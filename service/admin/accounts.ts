/*
 * Lets staff list accounts and delete one, with a ban if they ask for it. A deletion checks the
 * account, erases it, bans its addresses and then notes the deed in the trail. The answer names
 * what was banned and which addresses were spared because other accounts use them too.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import { eraseAccount } from "~/service/account/deletion";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { adminPath } from "./staff";

const deletionQuery = z.strictObject({
  /** Whether its addresses are banned, but those that others use as well. */
  ban: z.enum(["true", "false"]),
  reason: z.string().trim().max(500),
});

export function accountListRoutes(world: World) {
  const { accounts, audit } = world;
  const routes = new Hono<SignedInEnv>().basePath(`${adminPath}/accounts`);

  routes.get("/", (c) =>
    c.json(
      accounts.all().map(({ id, email, displayName, emailVerified, isStaff }) => ({
        id,
        email,
        display_name: displayName,
        email_verified: emailVerified,
        admin: isStaff,
      })),
    ),
  );

  routes.delete("/:id", (c) => {
    // The query is read before the account is looked up, so a malformed one is refused with
    // nothing erased.
    const { ban, reason } = readQuery(c, deletionQuery);
    const account = accounts.get(c.req.param("id"));
    if (!account) throw new Refusal(404);
    if (account.isStaff) throw new Refusal(403);
    // Erasing has to come before the ban: banPerson looks for other users of an address among the
    // accounts that are left. Were this one still listed, each of its addresses would count as
    // shared and none would be banned.
    eraseAccount(world, account);
    const { banned, spared } =
      ban === "true" ? banPerson(world, account, reason) : { banned: [], spared: [] };
    // An empty reason, or a deletion without bans, leaves its key out of the detail.
    audit.note(c.var.user, {
      action: "account.delete",
      target: account.email,
      detail: {
        ...(reason && { reason }),
        ...(banned.length > 0 && { banned: banned.map(({ value }) => value).join(", ") }),
      },
    });
    return c.json({
      email: account.email,
      banned: banned.map(({ kind, value }) => ({ kind, value })),
      spared_ips: spared,
    });
  });

  return routes;
}

/** Bans whoever had an account, with the addresses that they came from unless others come from there, too. */
function banPerson({ accounts, bans }: World, { email, addresses }: Account, reason: string) {
  // With addresses A and B, and another account that came from B, A is banned and B is spared. The
  // email is banned in either case.
  const isShared = (address: string) => accounts.all().some((other) => other.addresses.has(address));
  const own = [...addresses].filter((address) => !isShared(address));
  return {
    spared: [...addresses].filter(isShared),
    banned: [
      bans.add({ kind: "email", value: email, reason: reason || null }),
      ...own.map((value) => bans.add({ kind: "ip", value, reason: reason || null })),
    ],
  };
}
