/*
 * Keeps the exports of other people's data that staff ask for, and serves the routes that start,
 * list and download them. A POST checks the proof, then hands a record and a build function to the
 * store, which plans the build on the service's clock. Later reads work out the state from
 * `readyAt` and `archive`; no status is stored. Support exports need a code from the account
 * holder, who gets a mail; legal ones need staff with `isOwner` and send none.
 */
import { randomUUID } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import { checkPassword, checkSecondFactor } from "~/service/auth/owner-proof";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { type Clock, dayMs } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import { createArchive } from "~/service/exports/archive";
import { type Archive, buildMs } from "~/service/exports/store";
import { cast } from "~/service/sample/cast";
import type { World } from "~/service/world";
import { adminPath } from "./staff";

type Kind = "support" | "legal";

/**
 * One request and what became of it. The readonly fields are settled when it is made; `readyAt`
 * and `archive` change later, and together they decide the status.
 */
type StaffExport = {
  readonly id: string;
  readonly kind: Kind;
  readonly accountId: string;
  /** Of a legal one the reference of its case. */
  readonly reason: string;
  /** The address of whoever asked for it. */
  readonly requestedBy: string;
  readonly requestedAt: number;
  /**
   * Missing while the archive is being built. It is also set when the account goes before that, so
   * it marks the end of building, not that there is something to download.
   */
  readyAt?: number;
  /** There as long as the account is. */
  archive?: Archive;
};

/** What staff had asked for before. */
export const firstExports = [
  { kind: "legal", email: "jakob.weiss@example.org", day: -23, time: "15:42", reason: "DXB-C-2026-1187" },
  { kind: "support", email: cast.khalid.email, day: -5, time: "11:20", reason: "Missing files" },
] as const;

/** Archives of somebody's data that staff asked for. Each is kept for a day, and goes with the account. */
export function createStaffExports(clock: Clock) {
  // Entries stay in the order in which they were added, and `all` reverses that to put the newest
  // first. The samples therefore have to be listed from the oldest to the newest, as they are with
  // day -23 before day -5.
  const exports = new Map<string, StaffExport>();

  // The samples go in as already built. Their empty array still counts as an archive, being an
  // object, so they are not taken for deleted, and their size shows as 0 rather than null.
  for (const { kind, email, day, time, reason } of firstExports) {
    const id = idOf("export", email);
    const requestedAt = Date.parse(clock.since(day, time));
    exports.set(id, {
      id,
      kind,
      accountId: idOf(email),
      reason,
      requestedBy: cast.amina.email,
      requestedAt,
      readyAt: requestedAt + buildMs,
      archive: new Uint8Array(),
    });
  }

  return {
    /** The newest first. */
    all: (kind: Kind) => [...exports.values()].filter((one) => one.kind === kind).reverse(),
    // An id of the other kind gets the same 404 as an unknown one, so the support routes don't
    // give away that a legal export exists.
    get(kind: Kind, id: string): StaffExport {
      const one = exports.get(id);
      if (one?.kind !== kind) throw new Refusal(404);
      return one;
    },
    // The order of the checks matters: an export still being built has no archive either, and
    // would pass for deleted if that were asked first. The day ends on the dot: ready at 10:00, it
    // is expired from 10:00 the next day. One whose account is gone stays `deleted` after its day
    // too.
    statusOf({ readyAt, archive }: StaffExport) {
      if (readyAt === undefined) return "building";
      if (!archive) return "deleted";
      return readyAt + dayMs <= clock.now() ? "expired" : "ready";
    },
    // Returns at once with a record that is still `building`. `build` is not called before the
    // clock reaches the planned moment, `buildMs` after the request.
    begin(
      facts: Pick<StaffExport, "kind" | "accountId" | "reason" | "requestedBy">,
      build: () => Promise<Archive>,
    ): StaffExport {
      const one: StaffExport = { ...facts, id: randomUUID(), requestedAt: clock.now() };
      exports.set(one.id, one);
      clock.plan(one.requestedAt + buildMs, async () => {
        // The account may be gone by then.
        if (one.readyAt !== undefined) return;
        one.archive = await build();
        // Taken after the build and not at the request, so the day for downloading starts when
        // there is something to download.
        one.readyAt = clock.now();
      });
      return one;
    },
    /** Nothing here is for the account's owner, who isn't told of legal ones. */
    handOut: () => undefined,
    // Drops the archives of one account but keeps the records, so staff can still see that there
    // was an export.
    forget(accountId: string) {
      for (const one of exports.values()) {
        if (one.accountId !== accountId) continue;
        // Keeps the time of an export that was ready, and ends the building of one that wasn't.
        // The planned build finds `readyAt` set and leaves without making an archive.
        one.readyAt ??= clock.now();
        delete one.archive;
      }
    },
  };
}

const proof = { password: z.string().min(1), mfa_code: z.string().min(1) };
/**
 * Strict objects refuse fields they don't know. Texts are trimmed before they are measured, so a
 * reason of nothing but spaces is refused as empty. The code is a string, which keeps its leading
 * zeros.
 */
const supportRequest = z.strictObject({
  ...proof,
  support_code: z.string().regex(/^\d{6}$/),
  reason: z.string().trim().min(1).max(500),
});
const legalRequest = z.strictObject({ ...proof, case_reference: z.string().trim().min(1).max(200) });

const isoTime = (moment: number) => new Date(moment).toISOString();

export function staffExportRoutes(world: World) {
  const { accounts, audit, mailbox, oneTimeCodes, staffExports, stores } = world;
  const routes = new Hono<SignedInEnv>().basePath(adminPath);

  // The form in which every route here answers with an export. The expiry is `readyAt` plus a day,
  // by the same sum as in `statusOf`, so the two must change together.
  const shown = (one: StaffExport) => ({
    id: one.id,
    kind: one.kind,
    status: staffExports.statusOf(one),
    reason: one.reason,
    account_email: accounts.get(one.accountId)?.email ?? null,
    requested_by_email: one.requestedBy,
    requested_at: isoTime(one.requestedAt),
    ready_at: one.readyAt === undefined ? null : isoTime(one.readyAt),
    expires_at: one.readyAt === undefined ? null : isoTime(one.readyAt + dayMs),
    size_bytes: one.archive?.length ?? null,
  });

  function accountOf(c: Context<SignedInEnv>): Account {
    const account = accounts.get(c.req.param("id") ?? "");
    if (!account) throw new Refusal(404);
    return account;
  }

  /** Staff take their own data along like everybody else. */
  function someoneElse(c: Context<SignedInEnv>): Account {
    const account = accountOf(c);
    // Compares the objects themselves and not their ids, so `accounts.get` has to return the very
    // object that sign-in put into `c.var.user`.
    if (account === c.var.user) throw new Refusal(409, { code: "data_export_own_account" });
    return account;
  }

  // The common end of both POST routes, to be called once the proof has been checked, as it checks
  // nothing itself. The audit entry carries the reason, which for a legal export is the case
  // reference.
  function begin(user: Account, kind: Kind, { id, email }: Account, reason: string) {
    const facts = { kind, accountId: id, reason, requestedBy: user.email };
    const one = staffExports.begin(facts, () => createArchive(stores, id));
    audit.note(user, { action: `export.${kind}`, target: email, detail: { reason } });
    return shown(one);
  }

  routes.get("/accounts/:id/exports", (c) => {
    const { id } = accountOf(c);
    // `all` gives the newest first, so the first match is the account's latest export of that
    // kind.
    const newest = (kind: Kind) => {
      const one = staffExports.all(kind).find(({ accountId }) => accountId === id);
      return one ? shown(one) : null;
    };
    // Other staff get null for the legal export whether or not there is one; `legal_allowed` tells
    // them that the null comes from their role.
    const { isOwner } = c.var.user;
    return c.json({
      support: newest("support"),
      legal: isOwner ? newest("legal") : null,
      legal_allowed: isOwner,
    });
  });

  routes.post("/accounts/:id/exports", async (c) => {
    const { password, mfa_code, support_code, reason } = await readBody(c, supportRequest);
    const { user } = c.var;
    const account = someoneElse(c);
    // Checking and spending are two steps. The check refuses a code that doesn't fit this account
    // and returns the function that uses it up, which is called only after password and second
    // factor have passed. A mistyped password thus doesn't cost the account holder a new code.
    const spendCode = oneTimeCodes.check("support", account.id, support_code);
    checkPassword(world, user, password, 403);
    checkSecondFactor(world, user, mfa_code);
    spendCode();
    mailbox.send({
      to: account.email,
      subject: "ORVIK's support exports your data",
      text: "You gave the support a code, and with it they have your data put together, to help you. The archive is deleted after a day.",
    });
    return c.json(begin(user, "support", account, reason), 201);
  });

  /** Legal exports are for owners alone, and nobody else learns of them. */
  function expectOwner({ isOwner }: Account) {
    if (!isOwner) throw new Refusal(403, { code: "legal_export_owner_required" });
  }

  routes.post("/accounts/:id/legal-exports", async (c) => {
    const { password, mfa_code, case_reference } = await readBody(c, legalRequest);
    const { user } = c.var;
    expectOwner(user);
    // The role is checked before the account is looked up, so staff who aren't owners get the same
    // 403 for any id.
    const account = someoneElse(c);
    checkPassword(world, user, password, 403);
    checkSecondFactor(world, user, mfa_code);
    return c.json(begin(user, "legal", account, case_reference), 201);
  });

  routes.get("/legal-exports", (c) => {
    expectOwner(c.var.user);
    return c.json(staffExports.all("legal").map(shown));
  });

  // Both kinds get the same two routes, and the path fixes the kind. For legal ones the owner
  // check comes before the lookup, so a 403 says nothing about whether the id exists.
  for (const [kind, path] of [
    ["support", "/exports/:id"],
    ["legal", "/legal-exports/:id"],
  ] as const) {
    routes.get(path, (c) => {
      if (kind === "legal") expectOwner(c.var.user);
      return c.json(shown(staffExports.get(kind, c.req.param("id"))));
    });

    routes.get(`${path}/download`, (c) => {
      const { user } = c.var;
      if (kind === "legal") expectOwner(user);
      const one = staffExports.get(kind, c.req.param("id") ?? "");
      // Owners see each other's legal exports in the list, but the archive goes only to the one
      // who asked for it.
      if (kind === "legal" && one.requestedBy !== user.email) throw new Refusal(403);
      const status = staffExports.statusOf(one);
      if (status === "building") throw new Refusal(409, { code: "data_export_not_ready" });
      // Only `expired` and `deleted` get this far, which gives the codes `data_export_expired` and
      // `data_export_deleted`. Asking for the archive as well lets the compiler know below that it
      // is there.
      if (!one.archive || status !== "ready") throw new Refusal(410, { code: `data_export_${status}` });
      // Noted after the last refusal, so the trail holds downloads that were granted and not mere
      // attempts.
      audit.note(user, {
        action: `export.${kind}.download`,
        target: accounts.get(one.accountId)?.email ?? null,
      });
      return c.body(one.archive, 200, {
        "Content-Type": "application/zip",
        "Content-Length": String(one.archive.length),
      });
    });
  }

  return routes;
}
