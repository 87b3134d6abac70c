/*
 * Starts the application without the built client and tests what its bridge does to the disk, the
 * tray and the installed program. Pages call the bridge through page.evaluate, ask looks at or
 * acts on the application from outside, and answers holds the replies of the served addresses by
 * path. Results are mostly read back from files under the home folder, which the starts of one
 * test share.
 */
import { createHash } from "node:crypto";
import { readdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { expect } from "@playwright/test";
import { API, storage, test } from "./desk";

test("signing in survives a restart, encrypted on disk", async ({ desk: { home, start } }) => {
  const session = {
    token: "a.e30.secret-token",
    refreshToken: "secret-refresh",
    method: "password" as const,
  };
  const first = await start();
  const id = (await first.ask("windows")).windows[0]?.id ?? 0;
  // The quit is asked for while the session is still being handed over, so the application must
  // finish writing it before it ends.
  await Promise.all([
    first.ask("callAsPage", { id, channel: "auth:set-session", payload: session }),
    first.quit(),
  ]);

  const second = await start();
  expect(await second.page.evaluate(() => platform?.auth.getSession())).toEqual(session);
  await second.quit();
  // The whole folder is read, not just the session's own file, since a token could also end up in
  // a log. With latin1 each byte becomes one character, so binary files can be searched as well.
  const written = readdirSync(join(home, "data"), { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => readFileSync(join(entry.parentPath, entry.name), "latin1"));
  expect(written.filter((text) => /secret-(?:token|refresh)/.test(text))).toEqual([]);

  // Another key ring, as after the system was installed anew.
  const file = join(home, "data", "auth-session.enc");
  const stored = readFileSync(file);
  writeFileSync(join(home, "data", "preview-storage.key"), Buffer.alloc(32));
  const third = await start();
  expect(await third.page.evaluate(() => platform?.auth.getSession())).toBeNull();
  // A session that can't be decrypted reads as null, and reading it must leave the file byte for
  // byte as it was. A new session can still be set afterwards.
  expect(readFileSync(file)).toEqual(stored);
  await third.page.evaluate((signedIn) => platform?.auth.setSession(signedIn), session);
  expect(await third.page.evaluate(() => platform?.auth.getSession())).toEqual(session);
});

test("an export is saved into Downloads, with the credential for the API alone", async ({
  desk: { home, answers, start },
}) => {
  // Keyed by the Host header, which tells the two hosts apart although one table answers for both.
  const credentials: Record<string, string | undefined> = {};
  answers["/v1/me/exports/e1/download"] = ({ headers }, response) => {
    credentials[headers.host ?? ""] = headers.authorization;
    // The redirect leads to another host, and the bearer must not follow it there.
    response.writeHead(302, { Location: `http://${storage}/signed` }).end();
  };
  answers["/signed"] = ({ headers }, response) => {
    credentials[headers.host ?? ""] = headers.authorization;
    response.setHeader("Content-Type", "application/zip");
    response.setHeader("Content-Disposition", 'attachment; filename="orvik-export.zip"');
    response.end("PK");
  };
  const { page, ask } = await start();
  const download = (id: string) =>
    page.evaluate(
      (path) => platform?.shell.downloadExport({ path, bearer: "secret" }),
      `/v1/me/exports/${id}/download`,
    );

  const path = join(home, "Downloads", "orvik-export.zip");
  expect(await download("e1")).toEqual({ status: "completed", path });
  expect(readFileSync(path, "utf8")).toBe("PK");
  // toEqual treats an undefined property like an absent one, so this line would also pass if the
  // storage host was never asked. That it was asked is shown by the saved content, which only that
  // answer contains.
  expect(credentials).toEqual({ [API]: "Bearer secret", [storage]: undefined });
  // No answer is set for this id. A failed download gives null for the path and, as the next line
  // shows, leaves no partial file behind.
  expect(await download("missing")).toEqual({ status: "failed", path: null });
  expect(readdirSync(join(home, "Downloads"))).toEqual(["orvik-export.zip"]);

  await page.evaluate((saved) => platform?.shell.openLocalPath({ path: saved }), path);
  expect(await ask("revealedFiles")).toEqual([path]);
  writeFileSync(join(home, "Downloads", "private.png"), "");
  // The file exists, so the refusal is about where it lies: Downloads isn't a folder that
  // readLocalImage may read from.
  const other = page.evaluate(
    (saved) => platform?.shell.readLocalImage({ path: saved }),
    join(home, "Downloads", "private.png"),
  );
  await expect(other).rejects.toThrow("path not within an app folder: ");
});

test("what a page saves or downloads never replaces a file", async ({ desk: { home, start } }) => {
  const { page } = await start();
  await page.evaluate(async () => {
    // One file is saved through the bridge and the other by an ordinary browser download, both as
    // notes.txt, so the two ways have to respect each other's files.
    const file = { fileName: "notes.txt", dataUrl: `data:text/plain;base64,${btoa("saved")}` };
    await platform?.capture.saveRecording(file);
    const link = document.createElement("a");
    link.href = URL.createObjectURL(new Blob(["downloaded"]));
    link.download = "notes.txt";
    link.click();
  });
  const second = join(home, "Downloads", "notes (2).txt");
  // The click returns before the download is written, hence the poll. A file that isn't there yet
  // gives undefined instead of an error, and waiting for the full 10 bytes keeps a half-written
  // one from passing.
  await expect.poll(() => statSync(second, { throwIfNoEntry: false })?.size).toBe("downloaded".length);
  expect(readFileSync(join(home, "Downloads", "notes.txt"), "utf8")).toBe("saved");
});

test("a recording of 28 MB is saved whole", async ({ desk: { home, start } }) => {
  const { page } = await start();
  // These are 29,360,128 base64 characters. Every four of them stand for three bytes, so the saved
  // file must have 22,020,096; the number divides by four, so no padding is needed.
  const length = 28 * 2 ** 20;
  await page.evaluate(async (size) => {
    const file = { fileName: "meeting.webm", dataUrl: `data:audio/webm;base64,${"A".repeat(size)}` };
    await platform?.capture.saveRecording(file);
  }, length);
  expect(statSync(join(home, "Downloads", "meeting.webm")).size).toBe((length * 3) / 4);
});

test("the tray speaks the page's language, brings the window back and quits", async ({ desk: { start } }) => {
  const { page, ask, ended } = await start({ ORVIK_PREVIEW_TRAY: "1" });
  const items = async () => (await ask("trays"))[0]?.items.map(({ label }) => label);
  // The third entry has no label. It must keep its place when the others are renamed.
  expect(await items()).toEqual(["Quick capture", "Open ORVIK", undefined, "Quit ORVIK"]);
  const labels = { quickCapture: "Быстрая запись", open: "Открыть ORVIK", quit: "Выйти" };
  await page.evaluate((texts) => platform?.tray.setLabels(texts), labels);
  expect(await items()).toEqual([labels.quickCapture, labels.open, undefined, labels.quit]);

  const isVisible = async () => (await ask("windows")).windows[0]?.isVisible;
  // With a tray, closing hides the window instead of ending the application.
  await ask("pressClose", { id: 1 });
  expect(await isVisible()).toBe(false);
  await ask("pressTrayItem", { label: labels.open });
  expect(await isVisible()).toBe(true);
  await ask("pressTrayItem", { label: labels.quit });
  // If the entry didn't end the application, this would wait until the test times out.
  await ended;
});

test("a downloaded update is installed, whatever a later check finds", async ({
  desk: { home, answers, start },
}) => {
  const installed = join(home, "ORVIK.AppImage");
  const mark = join(home, "started");
  // APPIMAGE points to this file, and the update has to end up in its place. It starts empty, so
  // the new content can be told from the old.
  writeFileSync(installed, "", { mode: 0o755 });
  // The update is a script that leaves a mark when it runs, which shows that it was started and
  // not merely written.
  const update = `#!/bin/sh\necho new version > '${mark}'\n`;
  const sha512 = createHash("sha512").update(update).digest("base64");
  const file = { url: "ORVIK.AppImage", sha512, size: update.length };
  // JSON is valid YAML as well, so the feed can be written without a YAML library.
  answers["/updates/latest-linux.yml"] = (_request, response) =>
    response.end(JSON.stringify({ version: "99.0.0", files: [file], path: file.url, sha512 }));
  answers["/updates/ORVIK.AppImage"] = (_request, response) => response.end(update);

  const { page, ended } = await start({
    APPIMAGE: installed,
    ORVIK_PREVIEW_PACKAGED: "1",
    ORVIK_PREVIEW_PLATFORM: "linux",
  });
  const status = () => page.evaluate(() => platform?.updater.getStatus());
  const check = () => page.evaluate(() => platform?.updater.check());
  await check();
  await expect.poll(status).toEqual({ state: "ready", version: "99.0.0" });

  // The next check fails on the server's side. An update that is already downloaded must stay
  // ready instead of giving way to an error.
  answers["/updates/latest-linux.yml"] = (_request, response) => response.writeHead(500).end();
  await check();
  expect(await status()).toEqual({ state: "ready", version: "99.0.0" });
  // The application ends before it could answer.
  page.evaluate(() => platform?.updater.install()).catch(() => {});
  await ended;
  // The mark comes from the new program, which runs apart from the one that has ended, hence the
  // poll.
  await expect.poll(() => statSync(mark, { throwIfNoEntry: false })?.size).toBeGreaterThan(0);
  expect(readFileSync(installed, "utf8")).toBe(update);
});
