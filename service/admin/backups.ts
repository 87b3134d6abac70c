/*
 * Keeps snapshots of the accounts in memory and lets staff list, take, download and delete them.
 * Every snapshot passes through keep, which names it, stores it under that name and plans its end
 * after 30 days. The routes note in the trail what staff do, while an expiry is noted without an
 * actor. The map of backups is the only state, and both deletion and expiry work on it.
 */
import { Hono } from "hono";
import type { Account, createAccounts } from "~/service/account/accounts";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { type Clock, dayMs } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody } from "~/service/core/request";
import type { World } from "~/service/world";
import type { Audit } from "./audit";
import { adminPath } from "./staff";

type Backup = { name: string; createdAt: number; bytes: Uint8Array<ArrayBuffer> };

const keptDays = 30;

/** When the snapshots were taken that are there from the start. */
export const firstBackups = [
  [0, "06:02"],
  [-7, "05:58"],
  [-14, "17:14"],
] as const;

/** Such as "orvik-2026-10-14T0602.dump". */
export const backupName = (at: number) =>
  `orvik-${new Date(at).toISOString().slice(0, 16).replace(":", "")}.dump`;

type BackupsOptions = {
  clock: Clock;
  audit: Audit;
  accounts: ReturnType<typeof createAccounts>;
};

/** Snapshots of the service's database. In this one they hold its accounts. */
export function createBackups({ clock, audit, accounts }: BackupsOptions) {
  const backups = new Map<string, Backup>();

  function keep(createdAt: number, bytes: Backup["bytes"]) {
    const backup = { name: freeName(createdAt), createdAt, bytes };
    backups.set(backup.name, backup);
    clock.plan(createdAt + keptDays * dayMs, () => {
      // The plan stays in place when staff delete a snapshot earlier. Map.delete then returns
      // false, and no expiry is noted for something that was gone already.
      if (!backups.delete(backup.name)) return;
      audit.note(null, { action: "backup.expire", target: backup.name, detail: { age_days: keptDays } });
    });
    return backup;
  }

  /** Two may be taken within a minute. */
  function freeName(createdAt: number) {
    const name = backupName(createdAt);
    // The name is the key in the map, so a second snapshot of the same minute would replace the
    // first. It gets the milliseconds since the minute began: one taken at 06:02:15.250 ends in
    // "T0602-15250.dump".
    return backups.has(name) ? name.replace(".dump", `-${createdAt % 60_000}.dump`) : name;
  }

  // Only accounts that existed at that moment go in, so the snapshots from before the start leave
  // out whoever joined later.
  const takeAt = (at: number) => keep(at, dumpOf(accounts.all().filter(({ createdAt }) => createdAt <= at)));

  // These bypass the routes and so leave no entry here. The trail's own sample entries are built
  // from the same firstBackups and carry the same names.
  for (const [day, time] of firstBackups) takeAt(Date.parse(clock.since(day, time)));

  /** A line for each. */
  function dumpOf(people: Account[]) {
    return new TextEncoder().encode(people.map(({ id }) => JSON.stringify(accounts.handOut(id))).join("\n"));
  }

  return {
    /** The newest first. */
    all: () => [...backups.values()].sort((one, other) => other.createdAt - one.createdAt),
    take: () => takeAt(clock.now()),
    // Throws instead of returning undefined, so the routes need no check of their own.
    get(name: string) {
      const backup = backups.get(name);
      if (!backup) throw new Refusal(404);
      return backup;
    },
    remove: (name: string) => backups.delete(name),
  };
}

/**
 * Leaves the bytes out, since only the download sends them.
 */
const shown = ({ name, createdAt, bytes }: Backup) => ({
  name,
  size_bytes: bytes.length,
  created_at: new Date(createdAt).toISOString(),
});

export function backupRoutes({ backups, audit }: World) {
  const routes = new Hono<SignedInEnv>().basePath(`${adminPath}/backups`);

  routes.get("/", (c) => c.json(backups.all().map(shown)));

  routes.post("/", async (c) => {
    await expectNoBody(c);
    // The size in the trail and in the answer is the length of the encoded bytes, which is also
    // what a download yields.
    const backup = shown(backups.take());
    audit.note(c.var.user, {
      action: "backup.create",
      target: backup.name,
      detail: { size: backup.size_bytes },
    });
    return c.json(backup, 201);
  });

  routes.get("/:name", (c) => {
    const { name, bytes } = backups.get(c.req.param("name"));
    audit.note(c.var.user, { action: "backup.download", target: name });
    return c.body(bytes, 200, {
      "Content-Type": "application/octet-stream",
      "Content-Disposition": `attachment; filename="${name}"`,
    });
  });

  routes.delete("/:name", (c) => {
    // An unknown name ends in a 404 here, before a deletion that didn't happen could be noted.
    const { name } = backups.get(c.req.param("name"));
    backups.remove(name);
    audit.note(c.var.user, { action: "backup.delete", target: name });
    return c.body(null, 204);
  });

  return routes;
}
