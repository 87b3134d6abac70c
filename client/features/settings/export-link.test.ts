/*
 * Checks which addresses yield an export identifier, and what address is left once it is taken
 * out.
 */
import { expect, it } from "vitest";
import { clearExportConfirmId, parseExportConfirmLink, takeExportConfirmId } from "./export-link";

const site = "https://chat.orvik.example";

it.each([
  [`${site}/settings#confirm=abc&x=1`, `${site}/settings#x=1`, "abc"],
  [`${site}/settings/#confirm=a&confirm=b`, `${site}/settings/`, null],
  [`${site}/settings#confirm=${"a".repeat(129)}`, `${site}/settings`, null],
  [`${site}/settings#x=1`, null, null],
  [`${site}/chat#confirm=abc`, null, null],
  ["app://orvik/#/settings#confirm=abc", "app://orvik/#/settings", "abc"],
  ["app://orvik/#/settings?a=1#x=1&confirm=abc", "app://orvik/#/settings?a=1#x=1", "abc"],
  ["app://orvik/#/settings", null, null],
])("opened at %s, the page stands at %s and has %s to confirm", (href, cleaned, id) => {
  // The identifier outlives a case in session storage. The last row returns before touching it,
  // and would otherwise find the "abc" of the row before.
  clearExportConfirmId();
  const replaced: string[] = [];
  parseExportConfirmLink({ href, replace: (address) => replaced.push(address) });
  expect([replaced, takeExportConfirmId()]).toEqual([cleaned === null ? [] : [cleaned], id]);
});
