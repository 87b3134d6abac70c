import { mkdirSync, mkdtempSync, symlinkSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { expect, test, vi } from "vitest";
import { RESPONSE_HEADERS } from "./headers";
import { answerPageRequest } from "./page-protocol";
import { resolveInside } from "./paths";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

const folder = mkdtempSync(join(tmpdir(), "orvik-pages-"));
const clientRoot = join(folder, "client");
for (const [path, text] of [
  ["client/index.html", "entry"],
  ["client/assets/app #1.js", "script"],
  ["client/help/index.html", "help"],
  ["client/terms.html", "terms"],
  ["secret.txt", "secret"],
  ["client-secret/index.html", "secret"],
] as const) {
  mkdirSync(dirname(join(folder, path)), { recursive: true });
  writeFileSync(join(folder, path), text);
}

symlinkSync(join(folder, "secret.txt"), join(clientRoot, "link.txt"));
symlinkSync(folder, join(clientRoot, "up"));

test.each([
  ["/", 200, "entry"],
  ["/index.html", 200, "entry"],
  ["/assets/app%20%231.js?v=2", 200, "script"],
  ["/help", 200, "help"],
  ["/terms", 200, "terms"],
  ["/chat/42", 200, "entry"],
  ["/../secret.txt", 200, "entry"], // the address parser takes the dots out
  ["/%2e%2e/secret.txt", 200, "entry"],
  ["/..%2fsecret.txt", 403, "Forbidden"],
  ["/%2E%2E%2Fsecret.txt", 403, "Forbidden"],
  ["/assets/..%2f..%2fsecret.txt", 403, "Forbidden"],
  ["/..%5csecret.txt", 403, "Forbidden"],
  ["/..%2fclient-secret", 403, "Forbidden"],
  ["/..%2f", 403, "Forbidden"],
  ["/%2fetc%2fpasswd", 200, "entry"],
  ["/%252e%252e%252fsecret.txt", 200, "entry"], // decoded once only
  ["/terms%00", 200, "entry"],
  ["/..%2f%00", 403, "Forbidden"],
  ["/link.txt", 200, "entry"],
  ["/up/secret.txt", 200, "entry"],
  ["/up/client/terms", 200, "terms"],
  ["/100%", 200, "entry"],
  ["/%c0%ae%c0%ae%2fsecret.txt", 200, "entry"],
])("%s answers %i %s, with the five headers", async (path, status, body) => {
  const answer = await answerPageRequest(clientRoot, `app://orvik${path}`);
  expect([answer.status, await answer.text()]).toEqual([status, body]);
  for (const [name, value] of Object.entries(RESPONSE_HEADERS)) expect(answer.headers.get(name)).toBe(value);
});

test("a client that was not built is told in one sentence", async () => {
  const answer = await answerPageRequest(join(folder, "nowhere"), "app://orvik/");
  expect(answer.status).toBe(404);
  expect(await answer.text()).toContain("npm run build");
});

test("a path is only joined below its folder", () => {
  expect(resolveInside(folder, "window-state.json")).toBe(join(folder, "window-state.json"));
  expect(() => resolveInside(clientRoot, "..", "secret.txt")).toThrow(`path is not inside ${clientRoot}: `);
  expect(() => resolveInside(clientRoot, ".")).toThrow();
});
