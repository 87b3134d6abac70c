/*
 * Leads an account's export from request to download. Nothing is built in the background: the
 * state is worked out from the stored moments and the clock whenever somebody asks, and the
 * archive is put together anew from the stores for each answer that needs it. The `exports` map
 * holds one export per account, shared by all the routes, so a new request replaces the last one.
 */
import { randomBytes, randomUUID } from "node:crypto";
import { Hono } from "hono";
import { html } from "hono/html";
import { z } from "zod";
import { ownerProofSchema, proveOwner } from "~/service/auth/owner-proof";
import { transports } from "~/service/auth/sessions";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectStepUp, readStepUpBody } from "~/service/auth/step-up";
import { page } from "~/service/core/page";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import { createZip } from "~/service/core/zip";
import type { World } from "~/service/world";
import type { Account } from "./accounts";

const hour = 60 * 60 * 1000;
const linkMs = 24 * hour;
const keptMs = 24 * hour;
const betweenExportsMs = 24 * hour;
/**
 * The time for which an export counts as "building" after it was confirmed.
 */
const buildMs = 4000;

/**
 * `confirmedAt` is missing until the mailed link is used. `deleted` is set only on an export that
 * was ready.
 */
type DataExport = {
  id: string;
  linkToken: string;
  requestedAt: number;
  confirmedAt?: number;
  deleted?: boolean;
};

const confirmBody = z.strictObject({ token: z.string().min(1).max(128) });

/** An archive of everything that the account holds: asked for, confirmed by a mailed link, built, kept a day. */
export function exportRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  const exports = new Map<string, DataExport>();
  const isPast = (moment: number) => moment <= world.clock.now();

  /** When the archive was done, once it is. */
  function readyAtOf({ confirmedAt = Number.POSITIVE_INFINITY }: DataExport): number | undefined {
    // Without a confirmation the sum stays infinite, which is never past, so the answer is
    // undefined.
    return isPast(confirmedAt + buildMs) ? confirmedAt + buildMs : undefined;
  }

  // Confirmed at 10:00:00, an export is "building" until 10:00:04, "ready" until 10:00:04 the next
  // day, then "expired". If it is deleted meanwhile, it is "limited" until 10:00:00 the next day,
  // then "idle". A link that nobody used within a day counts as "idle" again.
  function stateOf(one: DataExport | undefined) {
    if (!one) return "idle";
    if (one.confirmedAt === undefined) return isPast(one.requestedAt + linkMs) ? "idle" : "pending_confirm";
    const readyAt = readyAtOf(one);
    if (readyAt === undefined) return "building";
    if (one.deleted) return isPast(one.confirmedAt + betweenExportsMs) ? "idle" : "limited";
    return isPast(readyAt + keptMs) ? "expired" : "ready";
  }

  routes.get("/v1/me/exports", async (c) => {
    const one = exports.get(c.var.account.id);
    const state = stateOf(one);
    const readyAt = one && readyAtOf(one);
    // Undefined fields drop out of the JSON, so `ready_at`, `expires_at` and `size_bytes` appear
    // only once the archive is done. The link token is left out: it reaches the user by mail
    // alone. The size is measured on an archive built for this answer.
    return c.json({
      state,
      can_request: ["idle", "pending_confirm", "expired"].includes(state),
      next_allowed_at: state === "limited" ? isoTime(one?.confirmedAt, betweenExportsMs) : undefined,
      export: one && {
        id: one.id,
        requested_at: isoTime(one.requestedAt),
        confirmed_at: isoTime(one.confirmedAt),
        ready_at: isoTime(readyAt),
        expires_at: isoTime(readyAt, keptMs),
        size_bytes: readyAt && (await archiveOf(world, c.var.account)).length,
      },
    });
  });

  for (const { transport, accountPath } of transports) {
    routes.post(`${accountPath}/exports/code`, async (c) => {
      await expectStepUp(c, world, transport);
      const { id, email } = c.var.account;
      world.limiter.take("exportCodeMail", id);
      const { code, minutes } = world.oneTimeCodes.issue("export", id);
      const text = `Type this code in ORVIK to ask for your data. It stays valid for ${minutes} minutes.`;
      world.mailbox.send({ to: email, subject: "Your code for the data export", text, code });
      return c.body(null, 204);
    });

    routes.post(`${accountPath}/exports`, async (c) => {
      const proof = await readStepUpBody(c, world, transport, ownerProofSchema);
      const { account } = c.var;
      // These are exactly the states that `can_request` leaves out, so the two lists must change
      // together. A request still waiting for its confirmation may be made again.
      if (["building", "ready", "limited"].includes(stateOf(exports.get(account.id)))) {
        throw new Refusal(409, { code: "data_export_limited" });
      }
      proveOwner(world, account, proof, "export");
      world.limiter.take("exportLinkMail", account.id);
      const linkToken = randomBytes(24).toString("base64url");
      // Overwrites an earlier request, whose mailed link then no longer matches.
      exports.set(account.id, { id: randomUUID(), linkToken, requestedAt: world.clock.now() });
      world.mailbox.send({
        to: account.email,
        subject: "Confirm your data export",
        text: "Open the link to have your data put together. It stays valid for a day.",
        link: `${new URL(c.req.url).origin}/settings#confirm=${linkToken}`,
      });
      return c.body(null, 204);
    });
  }

  routes.post("/v1/me/exports/confirm", async (c) => {
    const { token } = await readBody(c, confirmBody);
    const { account } = c.var;
    const one = exports.get(account.id);
    // Without an export the left side is undefined, which no token equals, so `one` exists from
    // here on. A link works once.
    if (one?.linkToken !== token || one.confirmedAt !== undefined) {
      throw new Refusal(400, { code: "data_export_confirm_invalid" });
    }
    // Comes after the token check, so only the right link is told that it is too late.
    if (isPast(one.requestedAt + linkMs)) throw new Refusal(410, { code: "data_export_confirm_expired" });
    one.confirmedAt = world.clock.now();
    const text = "Your data is ready. You can download it in ORVIK's settings for a day.";
    const mail = { to: account.email, subject: "Your data export is ready", text };
    // The mail waits as long as `stateOf` says "building". The timer changes no state, and `unref`
    // lets the process end while it is pending.
    setTimeout(() => world.mailbox.send(mail), buildMs).unref();
    return c.body(null, 204);
  });

  /** The account's export with this identifier, as long as there is something to download. */
  function readyExport(accountId: string, id: string): DataExport {
    // The identifier is compared within the account's own export, so another account's identifier
    // gives 404. A deleted export is told apart before the state, which would only say "limited"
    // or "idle".
    const one = exports.get(accountId);
    if (one?.id !== id) throw new Refusal(404, { code: "data_export_not_found" });
    if (one.deleted) throw new Refusal(410, { code: "data_export_deleted" });
    const state = stateOf(one);
    if (state === "expired") throw new Refusal(410, { code: "data_export_expired" });
    if (state !== "ready") throw new Refusal(409, { code: "data_export_not_ready" });
    return one;
  }

  routes.get("/v1/me/exports/:id/download", async (c) => {
    // Called for its refusals alone. The archive shows what the stores hold now, including changes
    // made since the confirmation.
    readyExport(c.var.account.id, c.req.param("id"));
    return c.body(await archiveOf(world, c.var.account), 200, {
      "Content-Type": "application/zip",
      "Content-Disposition": 'attachment; filename="orvik-data.zip"',
    });
  });

  routes.delete("/v1/me/exports/:id", (c) => {
    // Marked and not removed: `stateOf` still needs `confirmedAt` to hold back the next request
    // for the rest of the day.
    readyExport(c.var.account.id, c.req.param("id")).deleted = true;
    return c.body(null, 204);
  });

  return routes;
}

function isoTime(moment: number | undefined, later = 0): string | undefined {
  return moment === undefined ? undefined : new Date(moment + later).toISOString();
}

/** What every store holds, as one text, and a file for each thing that isn't text. */
async function archiveOf(world: World, account: Account) {
  const files: { name: string; bytes: Uint8Array }[] = [];
  // `JSON.stringify` calls this with the object that holds the value as `this`, which is how a
  // `filename` beside the bytes is found; an arrow function wouldn't get it. A `Buffer` would
  // arrive already converted by its own `toJSON`, so stores have to hand out plain `Uint8Array`s.
  function setFilesAside(this: { filename?: string }, _name: string, value: unknown) {
    if (!(value instanceof Uint8Array)) return value;
    // The first file, "photo.png", becomes "files/1 photo.png". The number keeps equal names
    // apart, and slashes turn into spaces so that a name adds no folders.
    const name = `files/${files.length + 1} ${(this.filename ?? "file").replaceAll(/[\\/]/g, " ")}`;
    files.push({ name, bytes: value });
    return name;
  }
  const held = Object.entries(world.stores).map(([name, store]) => [name, store.handOut(account.id)]);
  // Has to run before the page and the zip are made, since it fills `files` on the way.
  const data = JSON.stringify(Object.fromEntries(held), setFilesAside, 2);
  // Each part of a name is encoded by itself, so the slash stays: "files/1%20photo.png". The
  // `html` template escapes the data.
  const overview = await page(
    "Your data",
    html`<h1>Your data</h1>
      <ul>${files.map(({ name }) => html`<li><a href="${name.split("/").map(encodeURIComponent).join("/")}">${name}</a></li>`)}</ul>
      <pre>${data}</pre>`,
  );
  const encode = (text: string) => new TextEncoder().encode(text);
  return createZip([
    { name: "account.json", bytes: encode(data) },
    { name: "index.html", bytes: encode(overview.toString()) },
    ...files,
  ]);
}
