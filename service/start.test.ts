/*
 * Starts the server on this machine and checks what it answers: which files and headers a client
 * gets, which Host names are let in, and how a failed start is worded. Port 0 gives each test a
 * free port of its own, and each closes its service at the end.
 */
import { mkdirSync, mkdtempSync, writeFileSync } from "node:fs";
import { get } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { startService } from "./start";

/**
 * One file for each caching rule: the entry document, an asset that may be kept for a year, and a
 * script outside `assets` that has to be checked anew.
 */
function buildClient(): string {
  const folder = mkdtempSync(join(tmpdir(), "orvik-client-"));
  mkdirSync(join(folder, "assets"));
  writeFileSync(join(folder, "index.html"), "<title>ORVIK</title>");
  writeFileSync(join(folder, "assets/app-1a2b.js"), "start()");
  writeFileSync(join(folder, "worker.js"), "listen()");
  return folder;
}

test("page addresses get the entry document, files their type and age, missing files no document", async () => {
  const service = await startService({ port: 0, clientFolder: buildClient() });
  const document = { status: 200, type: "text/html", cache: "no-cache" };
  // An address that names no file gets the entry document, but a missing asset gets a 404 rather
  // than HTML where a script is expected. The unknown /v1 path meets the session check first,
  // hence 401.
  const expected = {
    "/": document,
    "/auth/login?redirect=%2Fchat": document,
    "/assets/app-1a2b.js": {
      status: 200,
      type: "text/javascript",
      cache: "public, max-age=31536000, immutable",
    },
    "/worker.js": { status: 200, type: "text/javascript", cache: "no-cache" },
    "/assets/gone-3c4d.js": { status: 404, type: "text/plain", cache: null },
    "/v1/unknown": { status: 401, type: "application/json", cache: "no-store" },
    "/local/unknown": { status: 404, type: "application/json", cache: null },
  };
  const answers = await Promise.all(
    Object.keys(expected).map(async (path) => {
      const { status, headers } = await fetch(service.url + path);
      const type = headers.get("Content-Type")?.split(";")[0];
      return [path, { status, type, cache: headers.get("Cache-Control") }];
    }),
  );
  await service.close();
  expect(Object.fromEntries(answers)).toEqual(expected);
});

test("only who calls this machine by its own name is answered", async () => {
  const service = await startService({ port: 0, clientFolder: buildClient() });
  const { port } = new URL(service.url);
  const statusFor = (name: string, path: string) =>
    new Promise((resolve, reject) => {
      const headers = { Host: `${name}:${port}` };
      get({ host: "127.0.0.1", port, path, headers }, (answer) => {
        // Drains the unread body, which would otherwise keep the connection busy.
        answer.resume();
        resolve(answer.statusCode);
      }).on("error", reject);
    });
  // Each name is tried on a page and on a service path, as the check must stand before both.
  // `evil-localhost` fails because whatever precedes `localhost` has to end in a dot.
  const expected = {
    localhost: [200, 200],
    "admin.localhost": [200, 200],
    "127.0.0.1": [200, 200],
    "evil.example": [421, 421],
    "localhost.evil.example": [421, 421],
    "evil-localhost": [421, 421],
  };
  const answers = await Promise.all(
    Object.keys(expected).map(async (name) => [
      name,
      [await statusFor(name, "/"), await statusFor(name, "/local/mail")],
    ]),
  );
  await service.close();
  expect(Object.fromEntries(answers)).toEqual(expected);
});

test("a port in use and a missing build are each told in a sentence", async () => {
  const service = await startService({ port: 0 });
  // The first service is still running, so the second finds its port taken.
  const port = Number(new URL(service.url).port);
  await expect(startService({ port })).rejects.toThrow(`Port ${port} is in use.`);
  await expect(startService({ port: 0, clientFolder: "nowhere" })).rejects.toThrow("The client isn't built");
  await service.close();
});
