/*
 * Keeps the bans of emails and IP addresses, answers whether somebody is banned, and lets staff
 * add and lift bans. Bans are kept by id but looked up by kind and exact value. So values have to
 * be in one normal form before they are stored or compared: the request schema sees to that for
 * what staff enter, and expectWelcome for the email it is given. Adding and lifting through the
 * routes is noted in the trail.
 */
import { randomUUID } from "node:crypto";
import { isIP, SocketAddress } from "node:net";
import { Hono } from "hono";
import { z } from "zod";
import { normalizeEmail } from "~/service/account/accounts";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { addressOf } from "~/service/core/address";
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { adminPath } from "./staff";

export type Ban = {
  readonly id: string;
  kind: "email" | "ip";
  value: string;
  reason: string | null;
  created_at: string;
};

type NewBan = Pick<Ban, "kind" | "value" | "reason">;

/** Whom the service doesn't want to see again. */
export function createBans(clock: Clock) {
  // Kept by id because lifting asks by id. A lookup by value goes through all of them.
  const bans = new Map(sampleBans(clock).map((ban) => [ban.id, ban]));
  const find = (kind: Ban["kind"], value: string) =>
    [...bans.values()].find((ban) => ban.kind === kind && ban.value === value);

  return {
    /** The newest first. */
    all: () => [...bans.values()].sort((one, other) => other.created_at.localeCompare(one.created_at)),
    /** Refuses who may neither sign up nor in. */
    expectWelcome(email: string) {
      if (find("email", normalizeEmail(email))) throw new Refusal(403, { code: "banned" });
    },
    // A caller whose address is unknown counts as not banned.
    isBanned: (address: string | undefined) => address !== undefined && find("ip", address) !== undefined,
    /** What is banned already stays so. */
    add(ban: NewBan): Ban {
      // A second ban of the same value creates nothing: the first one comes back with its own id,
      // date and reason, and the new reason is dropped. So there is one ban to lift for each
      // value.
      const known = find(ban.kind, ban.value);
      if (known) return known;
      const added = { ...ban, id: randomUUID(), created_at: new Date(clock.now()).toISOString() };
      bans.set(added.id, added);
      return added;
    },
    // Hands back the ban that it removed, as the route needs its kind and value for the trail.
    lift(id: string): Ban {
      const ban = bans.get(id);
      if (!ban) throw new Refusal(404);
      bans.delete(id);
      return ban;
    },
  };
}

function sampleBans(clock: Clock): Ban[] {
  const ban = (day: number, kind: Ban["kind"], value: string, reason: string | null) => ({
    id: idOf("ban", value),
    kind,
    value,
    reason,
    created_at: clock.since(day, "16:40"),
  });
  return [
    ban(-2, "email", "best.offers@example.net", "Sent bulk mail through the assistant"),
    ban(-2, "ip", "203.0.113.42", null),
    ban(-41, "ip", "2001:db8:4f1::9c", "Password guessing"),
  ];
}

/**
 * The kind decides how the value is checked and rewritten. An IP address must pass isIP before
 * SocketAddress parses it, which then settles its spelling: "2001:DB8:4F1:0::9C" becomes
 * "2001:db8:4f1::9c".
 */
const newBan = z.discriminatedUnion("kind", [
  z.strictObject({ kind: z.literal("email"), value: z.email().transform(normalizeEmail) }),
  z.strictObject({
    kind: z.literal("ip"),
    value: z
      .string()
      .refine((value) => isIP(value) > 0)
      // The same address may be written in several ways.
      .transform(
        (address) => new SocketAddress({ address, family: isIP(address) === 6 ? "ipv6" : "ipv4" }).address,
      ),
  }),
]);

export function banRoutes({ audit, bans }: World) {
  const routes = new Hono<SignedInEnv>().basePath(`${adminPath}/bans`);

  routes.get("/", (c) => c.json(bans.all()));

  routes.post("/", async (c) => {
    // The value is in its normal form from here on, and the comparison with the caller's own email
    // and address below relies on that.
    const { kind, value } = await readBody(c, newBan);
    // Nobody locks themselves out.
    if ([c.var.user.email, addressOf(c)].includes(value)) throw new Refusal(403);
    // The request has no field for a reason. Reasons come with the deletion of an account.
    const ban = bans.add({ kind, value, reason: null });
    audit.note(c.var.user, { action: "ban.create", target: value, detail: { kind } });
    return c.json(ban, 201);
  });

  routes.delete("/:id", (c) => {
    // An unknown id ends in a 404 here, so the trail gets no entry for it.
    const { kind, value } = bans.lift(c.req.param("id"));
    audit.note(c.var.user, { action: "ban.delete", target: value, detail: { kind } });
    return c.body(null, 204);
  });

  return routes;
}
