import type { Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { enterAs } from "../journey";
import { manyAccounts } from "../many-accounts";
import { type Measurement, rest } from "../measure";

/** How long it takes from the press until the last of them stands in the page and the first have been painted. */
async function openAccounts(last: string): Promise<number> {
  const start = performance.now();
  const ways = [...document.querySelectorAll<HTMLElement>("a, button")];
  ways.find(({ textContent }) => textContent === "Accounts")?.click();
  while (!document.body.textContent.includes(last)) await new Promise(requestAnimationFrame);
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  return performance.now() - start;
}

async function opening(page: Page) {
  await rest(page);
  return { "5,000 accounts (ms)": await page.evaluate(openAccounts, manyAccounts.at(-1)?.email ?? "") };
}

export default {
  title: "5,000 accounts opened, beside bare rows with the same text",
  async ours(page, service) {
    await enterAs(page, service, cast.amina);
    await page.route("**/v1/admin/accounts", (route) => route.fulfill({ json: manyAccounts }));
    // By then the page has the screen's code, but nobody's account.
    await page.route("**/v1/admin/accounts", (route) => route.abort(), { times: 2 });
    await page.goto(`${service.url.replace("localhost", "admin.localhost")}/accounts`);
    await page.getByRole("alert").waitFor();
    await page.getByRole("link", { name: "Dashboard" }).click();
    return opening(page);
  },
  async bare(page) {
    await page.goto("/pages/bare-accounts.html");
    return opening(page);
  },
  limits: { "5,000 accounts (ms)": { timesBare: 2 } },
} satisfies Measurement;
