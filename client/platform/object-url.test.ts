/*
 * Checks which media types survive in the address that `createFileUrl` makes.
 */
import { resolveObjectURL } from "node:buffer";
import { expect, test } from "vitest";
import { createFileUrl } from "./object-url";

const withoutType = "application/octet-stream";

test.each([
  ["image/png", "image/png"],
  ["audio/webm; codecs=opus", "audio/webm; codecs=opus"],
  ["application/pdf", "application/pdf"],
  ["image/svg+xml", withoutType],
  ["image/svg+xml; charset=utf-8", withoutType],
  ["text/html", withoutType],
  ["application/xhtml+xml", withoutType],
  ["", withoutType],
])("a file of the type %j is shown as %j", (type, shown) => {
  // Node finds the blob behind the address, so its type can be read without a page; parameters
  // such as `codecs=opus` must survive too.
  expect(resolveObjectURL(createFileUrl(new Blob(["a"], { type })))?.type).toBe(shown);
});
