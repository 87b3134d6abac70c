import type { Context } from "hono";
import { bodyLimit } from "hono/body-limit";
import { Refusal } from "./refusal";

/** What a form adds around its file, a long text included. */
const formBytes = 64 * 1024;

const tooLarge = () => {
  throw new Refusal(413, { code: "file_too_large" });
};

/** Stands before a route that takes a file: a form that can't fit is refused unread. */
export const limitUpload = (mostBytes: number) =>
  bodyLimit({ maxSize: mostBytes + formBytes, onError: tooLarge });

/** The field `file` of a form. */
export async function readUpload(c: Context, mostBytes: number): Promise<File> {
  const { file } = await c.req.parseBody();
  if (!(file instanceof File) || file.size === 0)
    throw new Refusal(422, { detail: "The field file is missing." });
  checkFileSize(file, mostBytes);
  return file;
}

export function checkFileSize(file: File, mostBytes: number): void {
  if (file.size > mostBytes) tooLarge();
}
