import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { enterAsMaya, test } from "./journey";

const card = (page: Page, title: string) => page.getByRole("article", { name: title });

test("a reply whose answer got lost isn't sent twice", async ({ page, service }) => {
  const { samir } = cast;
  await enterAsMaya(page, service);
  await page.goto("/feed");
  const oak = card(page, "Samir Aziz holds the oak until noon");
  const send = oak.getByRole("button", { name: "Send" });

  // The list can't be read at first either.
  const failures = 4;
  await page.route(
    "**/accept",
    async (route) => {
      await route.fetch();
      service.controls.fail({ path: "/v1/proposals", times: failures, how: { kind: "refuse", status: 503 } });
      await route.abort("connectionfailed");
    },
    { times: 1 },
  );
  await send.click();
  await expect(page.getByText("Could not reach the server.")).toBeVisible();
  const answers = (path: string) => service.controls.requests().filter((one) => one.path.endsWith(path));
  await expect.poll(() => answers("/proposals").filter(({ status }) => status === 503).length).toBe(failures);
  await send.click({ force: true });
  await expect(oak).toContainText("Reply sent");
  await expect(send).toHaveCount(0);
  expect(service.controls.mails(samir.email)).toHaveLength(1);
  expect(answers("/accept")).toHaveLength(1);
});
