import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { test as base, expect } from "@playwright/test";
import { type Preview, startPreview } from "./preview";

export type Answer = (request: IncomingMessage, response: ServerResponse) => void;

export const API = "api.localhost:4100";
export const storage = "storage.localhost:9000";

export interface Desk {
  /** The user's folder; what the application keeps lies in "data". */
  home: string;
  /** What the outside world answers, by path; one server plays every host. */
  answers: Record<string, Answer>;
  /** Where the application finds the hosts that it knows by a fixed address. */
  hosts: Record<string, string>;
  start: (env?: Record<string, string>, ...args: string[]) => Promise<Preview>;
  /** Errors of pages that nobody caught. A journey that ends with any has failed. */
  uncaughtErrors: unknown[];
}

/** A user's desk: the application, its files and the world outside. */
export const test = base.extend<{ desk: Desk }>({
  // biome-ignore lint/correctness/noEmptyPattern: the test runner reads the names of other fixtures from it.
  desk: async ({}, use) => {
    const home = mkdtempSync(join(tmpdir(), "orvik-journey-"));
    const answers: Desk["answers"] = {
      "/": (_request, response) => response.setHeader("Content-Type", "text/html").end("<title>Page</title>"),
    };
    const server = createServer((request, response) => {
      const answer = answers[request.url?.split("?")[0] ?? ""];
      if (answer) answer(request, response);
      else response.writeHead(404, { "Content-Type": "application/json" }).end("{}");
    }).listen(0, "127.0.0.1");
    await once(server, "listening");
    const address = server.address();
    const port = typeof address === "object" ? address?.port : undefined;
    const place = `127.0.0.1:${port}`;
    const hosts = { [API]: place, [storage]: place };

    const previews: Preview[] = [];
    const uncaughtErrors: unknown[] = [];
    async function start(env = {}, ...args: string[]) {
      const preview = await startPreview({
        home,
        env: { ORVIK_PAGE_SERVER_URL: `http://localhost:${port}`, ...env },
        args,
        hosts,
      });
      previews.push(preview);
      preview.page.context().on("weberror", (error) => uncaughtErrors.push(error.error()));
      return preview;
    }
    await use({ home, answers, hosts, start, uncaughtErrors });
    for (const { quit } of previews) await quit();
    server.close();
    // The browser of an application that was killed may still be writing its last files.
    rmSync(home, { recursive: true, force: true, maxRetries: 20 });
    expect(uncaughtErrors).toEqual([]);
  },
});
