/*
 * Takes in, lists, hands out and deletes the files of an account. An upload passes the size limit
 * and both quotas before anything is stored, and a recording is also listened to. Reading or
 * downloading a single file goes through fileFor, which decides what a member may see. JSON
 * answers carry a file's size, and only the download carries its bytes.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { quotaExceeded } from "~/service/core/refusal";
import { readQuery } from "~/service/core/request";
import { limitUpload, readUpload } from "~/service/core/upload";
import type { World } from "~/service/world";
import type { Heard } from "./hearing";
import { fileFor } from "./member-files";

export type MediaFile = {
  id: string;
  filename: string;
  mime: string;
  bytes: Uint8Array<ArrayBuffer>;
  /** The account of the circle's member who brought it along for a draft. */
  broughtBy?: string;
} & Heard;

const mib = 1024 * 1024;
const most = { fileBytes: 20 * mib, files: 500, bytes: 200 * mib };

/** How long it takes to write down what is said. */
const listeningMs = 900;

const listQuery = z.strictObject({ limit: z.coerce.number().int().min(1).max(100).default(100) });

export function mediaRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/media", (c) => {
    const { limit } = readQuery(c, listQuery);
    return c.json(world.media.all(c.var.account.id).reverse().slice(0, limit).map(recordOf));
  });

  routes.post("/v1/media", limitUpload(most.fileBytes), async (c) => {
    const file = await readUpload(c, most.fileBytes);
    const stored = world.media.all(c.var.account.id);
    // The new file counts towards the total: with 190 MiB stored, 10 MiB still fit and one byte
    // more is refused.
    const storedBytes = stored.reduce((sum, { bytes }) => sum + bytes.length, 0);
    if (stored.length >= most.files) throw quotaExceeded("media");
    if (storedBytes + file.size > most.bytes) throw quotaExceeded("media_bytes");
    const heard = isRecording(file) && world.hearing.listen(c.var.account.language);
    if (heard) await world.director.pause(listeningMs);
    // Spreading a false or missing value adds nothing, so a plain file gets no transcript and an
    // owner's file no broughtBy. Both fileFor and dropFilesOf rely on that field to tell a
    // member's files apart.
    const media = world.media.put(c.var.account.id, {
      id: randomUUID(),
      filename: file.name,
      mime: file.type || "application/octet-stream",
      bytes: new Uint8Array(await file.arrayBuffer()),
      ...heard,
      ...(c.var.grants && { broughtBy: c.var.user.id }),
    });
    return c.json(recordOf(media), 201);
  });

  routes.get("/v1/media/:id", (c) => c.json(recordOf(fileFor(world, c, c.req.param("id")))));

  routes.delete("/v1/media/:id", (c) => {
    const { id } = world.media.get(c.var.account.id, c.req.param("id"));
    world.media.remove(c.var.account.id, id);
    return c.body(null, 204);
  });

  // Header values can't hold every letter, so the name is percent-encoded: "Tile stock.csv" is
  // sent as Tile%20stock.csv.
  routes.get("/v1/media/:id/download", (c) => {
    const { bytes, filename, mime } = fileFor(world, c, c.req.param("id"));
    return c.body(bytes, 200, {
      "Content-Type": mime,
      "Content-Disposition": `attachment; filename*=UTF-8''${encodeURIComponent(filename)}`,
    });
  });

  return routes;
}

/**
 * Only the beginning has to match, so a type with parameters such as "audio/webm;codecs=opus"
 * counts too.
 */
const isRecording = ({ type }: File) => /^(audio\/|video\/webm)/.test(type);

function recordOf({ bytes, broughtBy, ...record }: MediaFile) {
  return { ...record, size_bytes: bytes.length };
}
