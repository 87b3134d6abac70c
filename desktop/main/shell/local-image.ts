/*
 * Turns an image that a page names by path into a data address, after checking its folder,
 * extension, kind and size.
 */
import { readFile, stat } from "node:fs/promises";
import { extname } from "node:path";
import { realPathInAppFolders } from "./app-folders";

const MAX_LOCAL_IMAGE_BYTES = 20 * 1024 * 1024;

const IMAGE_MIME_BY_EXTENSION = new Map([
  [".png", "image/png"],
  [".jpg", "image/jpeg"],
  [".jpeg", "image/jpeg"],
  [".gif", "image/gif"],
  [".webp", "image/webp"],
]);

/** An image of the application's folders as a data address. */
export async function readLocalImage(path: string): Promise<string> {
  const realPath = await realPathInAppFolders(path);
  // The extension comes from the resolved path, so a link is judged by the file it leads to.
  const type = IMAGE_MIME_BY_EXTENSION.get(extname(realPath).toLowerCase());
  if (!type) throw new Error("not an image file");

  const stats = await stat(realPath);
  if (!stats.isFile()) throw new Error("not a file");
  // Checked before reading, so an oversized file is not loaded into memory; exactly 20 MiB still
  // passes.
  if (stats.size > MAX_LOCAL_IMAGE_BYTES) {
    throw new Error(`image exceeds the ${MAX_LOCAL_IMAGE_BYTES} byte cap: ${stats.size}`);
  }
  return `data:${type};base64,${await readFile(realPath, "base64")}`;
}
