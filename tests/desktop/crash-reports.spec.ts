/*
 * Plays the crash report server, throws errors in the page until one is reported, and checks that
 * the report names the release but neither the token nor the mail address.
 */
import { text } from "node:stream/consumers";
import { createGunzip } from "node:zlib";
import { expect } from "@playwright/test";
import { storage, test } from "./desk";

test("an error in a page is reported by the application, without its secrets", async ({
  desk: { answers, start, uncaughtErrors },
}) => {
  const reports: string[] = [];
  answers["/api/1/envelope/"] = async (request, response) => {
    const isPacked = request.headers["content-encoding"] === "gzip";
    const report = await text(isPacked ? request.pipe(createGunzip()) : request);
    if (report.includes("the page broke")) reports.push(report);
    response.end("{}");
  };
  const { page } = await start({
    ORVIK_SERVE_BUILT_CLIENT: "1",
    ORVIK_CRASH_REPORT_DSN: `http://key@${storage}/1`,
  });
  // Counts the throws, as early ones may go unreported but still count as uncaught.
  let thrown = 0;
  // The page's side of the reports arrives after its first screen.
  await expect
    .poll(async () => {
      thrown++;
      await page.evaluate(() => {
        // Throws from a timer, so the error is uncaught in the page and does not reject
        // evaluate().
        setTimeout(() => {
          throw new Error("the page broke at /reset?token=private for ann@example.com");
        });
      });
      return reports.length;
    })
    .toBeGreaterThan(0);
  expect(reports[0]).toContain('"release":"orvik@');
  expect(reports.join()).not.toMatch(/private|ann@/);
  await expect.poll(() => uncaughtErrors).toHaveLength(thrown);
  // Emptied in place, because the desk checks this same array at the end.
  uncaughtErrors.length = 0;
});
