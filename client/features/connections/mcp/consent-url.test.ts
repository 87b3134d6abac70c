/*
 * Runs `isTrustedConsentUrl` against one sample server, with addresses that should pass and near
 * misses that differ from them in scheme, user part, host or path.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { isTrustedConsentUrl } from "./consent-url";
import type { McpServer } from "./mcp-api";

const server: McpServer = {
  id: "tile book",
  name: "Tile Book",
  category: "Catalogues",
  official: true,
  host: "mcp.tile-book.co.uk",
  homepage: "https://www.tile-book.example/assistants",
  auth: "oauth",
  connected: false,
  connectable: true,
  reauth_required: false,
  account_label: null,
};

beforeEach(() => {
  vi.stubGlobal("location", new URL("https://chat.orvik.example/integrations"));
});

// Text before an `@` is a user name, so `mcp.tile-book.co.uk@sign-in.example` leads to
// `sign-in.example`. The path with `/../../` resolves to the start of another server.
test.each([
  ["https://chat.orvik.example/v1/mcp/servers/tile%20book/start?request=1", true],
  ["https://mcp.tile-book.co.uk/authorize", true],
  ["https://sign-in.mcp.tile-book.co.uk/authorize", true],
  ["https://tile-book.example", true],
  ["https://auth.tile-book.example/start", true],
  ["http://mcp.tile-book.co.uk/authorize", false],
  ["https://maya@mcp.tile-book.co.uk/authorize", false],
  ["https://mcp.tile-book.co.uk@sign-in.example/", false],
  ["https://mcp.tile-book.co.uk.sign-in.example/", false],
  ["https://not-tile-book.example/", false],
  ["https://stranger.co.uk/", false],
  ["https://chat.orvik.example/v1/mcp/servers/other/start", false],
  ["https://chat.orvik.example/v1/mcp/servers/tile%20book/start/../../other/start", false],
  ["javascript:alert(1)", false],
  ["/v1/mcp/servers/tile%20book/start", false],
])("%s is trusted: %s", (address, isTrusted) => {
  expect(isTrustedConsentUrl(address, server)).toBe(isTrusted);
});

test("a server without names of its own has no pages either", () => {
  const nameless = { ...server, host: "", homepage: "" };
  expect(isTrustedConsentUrl("https://tile-book.example/", nameless)).toBe(false);
  // A host without a dot matches only itself, so `example` does not cover `anybody.example`.
  expect(isTrustedConsentUrl("https://anybody.example/", { ...nameless, host: "example" })).toBe(false);
});
