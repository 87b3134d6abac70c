/*
 * Serves the drives over HTTP: the state of their connections, folders and searches, previews and
 * downloads. Listing, preview and download all go through `itemsIn`, which refuses an account that
 * isn't connected before it reads any items; `fileIn` narrows the result to one file. Downloads
 * raise and lower a count for each account in `sending`, and previews consult it too. That count
 * lives in the memory of one `driveRoutes` call.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { pageOf, pageQuery } from "~/service/core/pages";
import { Refusal } from "~/service/core/refusal";
import { readQuery } from "~/service/core/request";
import { createSearch } from "~/service/core/search";
import type { World } from "~/service/world";
import { type DriveItem, type DriveProvider, driveAccounts, textOf } from "./drive";
import { previewOf } from "./preview";
import { sendContent } from "./send";

const mib = 1024 * 1024;
const most = { previewBytes: 25 * mib, downloadBytes: 100 * mib, filesAtOnce: 4 };
const busySeconds = 2;

/**
 * The status answer lists the drives in this order.
 */
const provider = z.enum(["google-drive", "onedrive"]);
/**
 * An empty `folder` means the root, and an empty `q` means no search.
 */
const filesQuery = z.strictObject({ provider, folder: z.string(), q: z.string(), ...pageQuery });
const fileQuery = z.strictObject({ provider, id: z.string().min(1) });

export function driveRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  /** How many files are on their way to each account. */
  const sending = new Map<string, number>();

  const connectionOf = (accountId: string, drive: DriveProvider) =>
    world.connections.find(accountId, driveAccounts[drive]);

  /** What lies in an account's drive, which only an account that is connected opens. */
  function itemsIn(accountId: string, drive: DriveProvider): DriveItem[] {
    if (!world.connections.isConnected(accountId, driveAccounts[drive]))
      throw new Refusal(409, { code: "reauth_required" });
    return world.drives.all(accountId).filter(({ provider }) => provider === drive);
  }

  function fileIn(accountId: string, drive: DriveProvider, id: string) {
    const file = itemsIn(accountId, drive).find((item) => item.id === id);
    // A folder has no content, so its id gets the same 404 as an unknown one.
    if (!file?.content) throw new Refusal(404);
    return { file, content: file.content };
  }

  function expectFree(accountId: string) {
    if ((sending.get(accountId) ?? 0) >= most.filesAtOnce) {
      throw new Refusal(429, { code: "storage_busy", retryAfterSeconds: busySeconds });
    }
  }

  routes.get("/v1/storage/status", (c) =>
    c.json(
      provider.options.map((drive) => {
        const connection = connectionOf(c.var.account.id, drive);
        return {
          provider: drive,
          status: !connection ? "not_connected" : connection.lapsed ? "reauth_required" : "ok",
          account_label: connection?.label ?? "",
        };
      }),
    ),
  );

  routes.get("/v1/storage/files", (c) => {
    const { provider: drive, folder, q, ...page } = readQuery(c, filesQuery);
    const items = itemsIn(c.var.account.id, drive);
    // Found before the items are picked, so that an unknown folder is a 404 and not an empty list.
    const path = pathTo(items, folder);
    const found = q.trim()
      ? search(items, folder, q)
      : items.filter((item) => (item.folder ?? "") === folder);
    // `sort` works in place, which is harmless here: both branches above give a new array from
    // `filter`, so the drive's own list keeps its order.
    const { items: shown, next_cursor } = pageOf(found.sort(byKindAndDate), page);
    return c.json({
      items: shown.map(recordOf),
      breadcrumbs: path.map(({ id, name }) => ({ id, name })),
      next_cursor,
    });
  });

  routes.get("/v1/storage/preview", (c) => {
    const { provider: drive, id } = readQuery(c, fileQuery);
    const { file, content } = fileIn(c.var.account.id, drive, id);
    expectFree(c.var.account.id);
    const preview = previewOf(file);
    // The limit holds for what has a preview. A video of 48,000,000 bytes exceeds 26,214,400 and
    // gets a 413, while a zip of 30,000,000 has the kind "none" and is answered as such.
    if (preview.kind !== "none" && content.bytes.length > most.previewBytes) throw tooLarge();
    return c.json(preview);
  });

  routes.get("/v1/storage/download", (c) => {
    const { provider: drive, id } = readQuery(c, fileQuery);
    const accountId = c.var.account.id;
    const { file, content } = fileIn(accountId, drive, id);
    // The limit is 104,857,600 bytes, so a file of 100,000,000 still passes.
    if (content.bytes.length > most.downloadBytes) throw tooLarge();
    expectFree(accountId);
    const count = (change: number) => sending.set(accountId, (sending.get(accountId) ?? 0) + change);
    // Counted after the last check that can refuse, or a refusal would hold a place for good.
    // Nothing is awaited between `expectFree` and here, so two requests can't both take the last
    // place. `sendContent` gives it back when the stream ends or is cancelled.
    count(1);
    return c.body(
      sendContent(content, () => count(-1)),
      200,
      {
        "Content-Type": content.mime,
        "Content-Length": String(content.bytes.length),
        "Content-Disposition": `attachment; filename*=UTF-8''${encodeURIComponent(file.name)}`,
      },
    );
  });

  return routes;
}

const tooLarge = () => new Refusal(413, { code: "storage_too_large" });

/** The folders from the root to this one. */
function pathTo(items: DriveItem[], folderId: string): DriveItem[] {
  // The root ends the recursion and isn't part of the path. For C in B in A, the calls go up from
  // C to A, and the result reads A, B, C.
  if (folderId === "") return [];
  const folder = items.find(({ id, content }) => id === folderId && !content);
  if (!folder) throw new Refusal(404);
  return [...pathTo(items, folder.folder ?? ""), folder];
}

/** By name and by what a file says, in a folder and all below it. */
function search(items: DriveItem[], folderId: string, query: string): DriveItem[] {
  const { finds } = createSearch(query);
  // Starts from the item's parent, so a folder that is searched in doesn't find itself, but its
  // direct children count as below it.
  const isBelow = (item: DriveItem) =>
    folderId === "" || pathTo(items, item.folder ?? "").some(({ id }) => id === folderId);
  return items.filter((item) => finds(item.name, item.content ? textOf(item.content) : "") && isBelow(item));
}

/** Folders by name, then files, the newest first. */
const byKindAndDate = (one: DriveItem, other: DriveItem): number =>
  Number(one.content !== null) - Number(other.content !== null) ||
  (one.content ? other.modifiedAt.localeCompare(one.modifiedAt) : one.name.localeCompare(other.name));

/**
 * A folder's `size_bytes` is undefined, so the field drops out of its JSON.
 */
const recordOf = ({ id, provider, name, modifiedAt, content }: DriveItem) => ({
  id,
  provider,
  kind: content ? "file" : "folder",
  name,
  mime: content?.mime ?? "",
  size_bytes: content?.bytes.length,
  modified_at: modifiedAt,
  web_url: `https://${provider}.example/${content ? "file" : "folder"}/${id}`,
});
