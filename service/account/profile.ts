/*
 * Serves the signed-in account's profile, consent and picture by changing the account object in
 * place; the routes that change it answer with the whole profile. An uploaded picture is
 * recognised by its first bytes, and that type is used when it is served again.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import { limitUpload, readUpload } from "~/service/core/upload";
import type { World } from "~/service/world";
import { languages, profileOf } from "./accounts";

const avatarBytes = 5 * 1024 * 1024;

/** What a picture file says about itself; its name and declared type prove nothing. */
const pictureTypes = [
  { type: "image/png", mark: "\x89PNG", at: 0 },
  { type: "image/jpeg", mark: "\xff\xd8\xff", at: 0 },
  { type: "image/webp", mark: "WEBP", at: 8 },
] as const;

/**
 * Names are trimmed before they are measured, so one of spaces alone is refused. `avatar_url` can
 * only be null, which removes the picture; a new one goes through the upload.
 */
const changes = z
  .strictObject({
    display_name: z.string().trim().min(1).max(100),
    language: z.enum(languages),
    timezone: z.string().refine(isTimeZone, "not a time zone"),
    avatar_url: z.null(),
  })
  .partial();
const consent = z.strictObject({ accepted: z.literal(true) });

export function isTimeZone(name: string): boolean {
  try {
    // The constructor throws a `RangeError` for a zone it doesn't know; the comparison only makes
    // a boolean of success.
    return new Intl.DateTimeFormat("en", { timeZone: name }) !== null;
  } catch {
    return false;
  }
}

export function profileRoutes({ changes: { announce } }: World) {
  const routes = new Hono<SignedInEnv>();

  routes.get("/", (c) => c.json(profileOf(c.var.account)));

  routes.patch("/", async (c) => {
    const change = await readBody(c, changes);
    const { account } = c.var;
    // A field left out keeps its value. The schema refuses null here, so these three can't be
    // cleared.
    account.displayName = change.display_name ?? account.displayName;
    account.language = change.language ?? account.language;
    account.timezone = change.timezone ?? account.timezone;
    if (change.avatar_url === null) account.avatar = null;
    // The buttons of cards speak the account's language.
    if (change.language) announce(account.id);
    return c.json(profileOf(account));
  });

  routes.post("/consent", async (c) => {
    // Anything but `accepted: true` is refused, so the prompt stays until consent is given.
    await readBody(c, consent);
    c.var.account.consentPrompt = null;
    return c.json(profileOf(c.var.account));
  });

  routes.post("/avatar", limitUpload(avatarBytes), async (c) => {
    const file = await readUpload(c, avatarBytes);
    const bytes = new Uint8Array(await file.arrayBuffer());
    // In latin1 each byte is one character, so the marks compare with raw bytes. Sixteen are
    // enough: the furthest mark, "WEBP", covers bytes 8 to 11.
    const start = Buffer.from(bytes.subarray(0, 16)).toString("latin1");
    const picture = pictureTypes.find(({ mark, at }) => start.startsWith(mark, at));
    if (!picture) throw new Refusal(415, { detail: "The picture is neither PNG, JPEG nor WebP." });
    c.var.account.avatar = { version: randomUUID(), type: picture.type, bytes };
    return c.json(profileOf(c.var.account));
  });

  routes.get("/avatar/:version", (c) => {
    const { avatar } = c.var.account;
    // Without a picture the version is undefined and also gives 404. A replaced picture's old
    // address stops working.
    if (avatar?.version !== c.req.param("version")) throw new Refusal(404);
    return c.body(avatar.bytes, 200, { "Content-Type": avatar.type });
  });

  return routes;
}
