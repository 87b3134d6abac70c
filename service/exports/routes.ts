/*
 * Leads a signed-in account from asking for its data to downloading it. Asking takes a step-up and
 * a proof of ownership, and mails a link whose token the confirm route must receive before the
 * build is planned. The handlers share the account's newest export in `world.exports`, and read
 * its state anew from the clock on each request. Download and delete go through `readyExport`,
 * which settles whether there is still an archive.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import { ownerProofSchema, proveOwner } from "~/service/auth/owner-proof";
import { transports } from "~/service/auth/sessions";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectStepUp, readStepUpBody } from "~/service/auth/step-up";
import { dayMs } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { createArchive } from "./archive";

/**
 * The tokens that the store makes have 32 characters, 24 random bytes in base64url, and so fit
 * well within these bounds.
 */
const confirmBody = z.strictObject({ token: z.string().min(1).max(128) });

/** An archive of everything that the service holds for an account. */
export function exportRoutes(world: World) {
  const { exports, limiter, mailbox, oneTimeCodes } = world;
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/me/exports", (c) => {
    // Without an export the state is "idle" and `export` is undefined, which JSON leaves out, as
    // it does with moments that have not come yet.
    const one = exports.find(c.var.account.id);
    const state = exports.stateOf(one);
    return c.json({
      state,
      can_request: ["idle", "pending_confirm", "expired"].includes(state),
      next_allowed_at: state === "limited" ? isoTime(one?.confirmedAt, dayMs) : undefined,
      export: one && {
        id: one.id,
        requested_at: isoTime(one.requestedAt),
        confirmed_at: isoTime(one.confirmedAt),
        ready_at: isoTime(one.readyAt),
        expires_at: isoTime(one.readyAt, dayMs),
        size_bytes: one.archive?.length,
      },
    });
  });

  for (const { transport, accountPath } of transports) {
    routes.post(`${accountPath}/exports/code`, async (c) => {
      await expectStepUp(c, world, transport);
      const { id, email } = c.var.account;
      // The mail limit is taken before a code is issued. The word "export" ties the code to the
      // proof that the next route asks for, so both must use the same one.
      limiter.take("exportCodeMail", id);
      const { code, minutes } = oneTimeCodes.issue("export", id);
      const text = `Type this code in ORVIK to ask for your data. It stays valid for ${minutes} minutes.`;
      mailbox.send({ to: email, subject: "Your code for the data export", text, code });
      return c.body(null, 204);
    });

    routes.post(`${accountPath}/exports`, async (c) => {
      const proof = await readStepUpBody(c, world, transport, ownerProofSchema);
      const { account } = c.var;
      // An export under way, ready, or deleted within a day of its confirmation blocks a new one.
      // This comes before `proveOwner` and the limiter, so a request refused here uses up neither.
      if (["building", "ready", "limited"].includes(exports.stateOf(exports.find(account.id)))) {
        throw new Refusal(409, { code: "data_export_limited" });
      }
      proveOwner(world, account, proof, "export");
      limiter.take("exportLinkMail", account.id);
      // The new export takes the place of the account's former one, so an earlier link stops
      // matching, and an expired archive goes with it.
      const { linkToken } = exports.request(account.id);
      mailbox.send({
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
    const { id, email } = c.var.account;
    const one = exports.find(id);
    // With no export the left side is undefined and matches no token. A confirmed export is
    // refused as well, so following the link twice cannot plan a second build.
    if (one?.linkToken !== token || one.confirmedAt !== undefined) {
      throw new Refusal(400, { code: "data_export_confirm_invalid" });
    }
    // Unconfirmed exports are either "pending_confirm" or, a day after the request, "idle", so
    // what fails here is a link that came too late.
    if (exports.stateOf(one) !== "pending_confirm") {
      throw new Refusal(410, { code: "data_export_confirm_expired" });
    }
    // The confirmation is noted at once, but the function passed in runs four seconds later by the
    // service's clock, after this request has been answered. It does not run if the export has
    // been replaced or forgotten by then.
    exports.build(id, one, () => {
      const text = "Your data is ready. You can download it in ORVIK's settings for a day.";
      const link = new URL("/settings/security", c.req.url).href;
      mailbox.send({ to: email, subject: "Your data export is ready", text, link });
      return createArchive(world.stores, id);
    });
    return c.body(null, 204);
  });

  /** The account's export with this identifier, as long as there is something to download. */
  function readyExport(c: Context<SignedInEnv>) {
    const one = exports.find(c.var.account.id);
    if (!one || one.id !== c.req.param("id")) throw new Refusal(404, { code: "data_export_not_found" });
    const { readyAt, archive } = one;
    // The order matters: before the build ends `archive` is missing too, and would otherwise pass
    // for deleted.
    if (readyAt === undefined) throw new Refusal(409, { code: "data_export_not_ready" });
    if (!archive) throw new Refusal(410, { code: "data_export_deleted" });
    if (exports.stateOf(one) === "expired") throw new Refusal(410, { code: "data_export_expired" });
    return { one, readyAt, archive };
  }

  routes.get("/v1/me/exports/:id/download", (c) => {
    const { readyAt, archive } = readyExport(c);
    return c.body(archive, 200, {
      "Content-Type": "application/zip",
      "Content-Length": String(archive.length),
      "Content-Disposition": `attachment; filename="orvik-data-${isoTime(readyAt)?.slice(0, 10)}.zip"`,
    });
  });

  routes.delete("/v1/me/exports/:id", (c) => {
    // The record stays without its archive. The state thus becomes "limited" until a day after the
    // confirmation, and deleting does not free the account to ask again sooner.
    readyExport(c).one.archive = undefined;
    return c.body(null, 204);
  });

  return routes;
}

/**
 * `later` is in milliseconds: a moment of 0 with a `later` of 1000 gives 1970-01-01T00:00:01.000Z.
 * An undefined moment stays undefined.
 */
const isoTime = (moment: number | undefined, later = 0) =>
  moment === undefined ? undefined : new Date(moment + later).toISOString();
