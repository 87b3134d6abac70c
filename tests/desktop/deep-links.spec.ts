/*
 * Sends password reset links to the application by each way they can come: with its start, with a
 * second launch and while it runs. The first two tests use bare pages that collect links as the
 * client would, which lets them decide when a page is ready. The last two use the built client and
 * look at the screen that a link opens.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, type Page } from "@playwright/test";
import type { DeepLink } from "~/desktop/shared/contracts/deep-link";
import { test } from "./desk";

declare global {
  var links: DeepLink[];
}

const resetLink = (token: string) => `orvik://app/auth/reset-password?token=${token}`;

/** Has the main window's page take links, as the client does. */
function takeLinks(page: Page) {
  return page.evaluate(async () => {
    globalThis.links = [];
    // Listens before it calls ready(), since links that came earlier are handed over after that
    // call.
    platform?.deepLink.onReceived((link) => globalThis.links.push(link));
    await platform?.deepLink.ready();
  });
}

test("a reset link reaches the page, before the application runs and after, and never the log", async ({
  desk: { home, start },
}) => {
  const { page, ask, launchAgain } = await start({}, resetLink("private-1"));
  await launchAgain(resetLink("private-2"));
  await takeLinks(page);
  // The extra parameter must not reach the page, which gets just the route and the token.
  await ask("openAddress", { address: `${resetLink("private-3")}&unrelated=1` });
  // Turns the path into "/auth/unknown-password", which is dropped and logged without its token.
  await ask("openAddress", { address: resetLink("private").replace("reset", "unknown") });
  await expect
    .poll(() => page.evaluate(() => globalThis.links))
    .toEqual(
      ["private-1", "private-2", "private-3"].map((token) => ({ route: "/auth/reset-password", token })),
    );

  const logs = readdirSync(join(home, "data/logs")).map((name) =>
    readFileSync(join(home, "data/logs", name), "utf8"),
  );
  expect(logs.join()).toContain("dropped an unrecognized deep link");
  // One word covers the tokens of all four links.
  expect(logs.join()).not.toContain("private");
});

test("a reset link waits for the next document when the one that asks is being left", async ({
  desk: { answers, start },
}) => {
  const { page } = await start({}, resetLink("private"));
  const answerPage = answers["/"];
  let answerReload: (() => void) | undefined;
  // Holds the reload's answer back, so the old document stays alive while its successor is already
  // on the way.
  answers["/"] = (request, response) => {
    answerReload = () => answerPage?.(request, response);
  };
  answers["/is-reloading"] = (_request, response) => response.end(String(answerReload !== undefined));
  answers["/has-asked"] = (_request, response) => {
    response.end();
    answerReload?.();
  };
  await page.evaluate(() => {
    async function askTooLate() {
      location.reload();
      // Asks until the server has seen the reload, so that ready() surely comes from a document
      // being left.
      while ((await (await fetch("/is-reloading")).text()) !== "true");
      platform?.deepLink.ready();
      await fetch("/has-asked");
    }
    // The timer lets evaluate() return before the reload takes its document away.
    setTimeout(askTooLate);
    globalThis.links = [];
  });
  // The old document has "links" and the new one does not, so its absence marks the change.
  await page.waitForFunction(() => !("links" in globalThis));
  await takeLinks(page);
  await expect.poll(() => page.evaluate(() => globalThis.links)).toMatchObject([{ token: "private" }]);
});

test("a reset link that starts the application opens the screen for a new password", async ({
  desk: { start },
}) => {
  const { page } = await start({ ORVIK_SERVE_BUILT_CLIENT: "1" }, resetLink("private"));
  // The exact address shows that the token does not stay in it.
  await expect(page).toHaveURL("https://orvik/auth/reset-password");
});

test("a newer reset link replaces what became of the last one on screen", async ({ desk: { start } }) => {
  const { page, ask } = await start({ ORVIK_SERVE_BUILT_CLIENT: "1" });
  // Opened without a token, so the page first calls the link invalid and the new link has to
  // replace that.
  await page.goto("https://orvik/auth/reset-password");
  await expect(page.getByRole("heading", { name: "This link isn't valid" })).toBeVisible();
  await ask("openAddress", { address: resetLink("private") });
  await expect(page.getByRole("heading", { name: "New password" })).toBeVisible();
});
