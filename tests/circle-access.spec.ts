import { expect, type Page } from "@playwright/test";
import { say } from "~/service/chat/beats";
import { cast } from "~/service/sample/cast";
import { enterAs, enterAsMaya, test } from "./journey";
import type { TestService } from "./service";

/** Lina in Maya's circle, and what Maya does about it meanwhile. */
async function enterCircle(page: Page, elsewhere: Page, service: TestService) {
  const [mayas, linas] = [await enterAsMaya(elsewhere, service), await enterAs(page, service, cast.lina)];
  const circles = await page.request.get("/v1/circles", { headers: { Authorization: `Bearer ${linas}` } });
  const [{ id, grants }] = await circles.json();
  const member = `/v1/circle/members/${id}`;
  const headers = { Authorization: `Bearer ${mayas}` };
  return {
    id,
    change: (levels: object) =>
      page.request.patch(member, { headers, data: { preset: "custom", grants: { ...grants, ...levels } } }),
    remove: () => page.request.delete(member, { headers }),
    /** What Lina has sent, each with the space in which it arrived. */
    sent: () =>
      service.controls
        .requests()
        .filter(({ method, path }) => method === "POST" && path.startsWith("/v1/conversations"))
        .map(({ status, circle }) => ({ status, circle })),
  };
}

test("a message that the owner's new levels close is refused with a reason, and waits where it was written", async ({
  page,
  elsewhere,
  service,
}) => {
  const { id, change, sent } = await enterCircle(page, elsewhere, service);
  service.controls.assistant.plan(say("The kitchen is on time."));
  await page.goto(`/chat?circle=${id}`);
  const field = page.getByRole("textbox");
  await field.fill("And the kitchen?");
  await field.press("Enter");
  await expect(page.getByText("The kitchen is on time.")).toBeVisible();

  // The level is lowered while the message is on its way.
  await page.route("**/messages", async (route) => {
    if (route.request().method() === "POST") await change({ chat: "off" });
    await route.continue();
  });
  await field.fill("And the warehouse?");
  await field.press("Enter");
  await expect(page.getByText("Not available in this circle")).toBeVisible();
  await expect(page).toHaveURL(`/feed?circle=${id}`);
  await expect(page.getByRole("link", { name: "New chat" })).toHaveCount(0);
  await page.unrouteAll();

  service.controls.assistant.plan(say("The warehouse waits for two drawings."));
  await change({});
  await page.evaluate(() => dispatchEvent(new Event("visibilitychange")));
  await page.getByRole("link", { name: "And the kitchen?" }).click();
  await expect(page.getByText("And the warehouse?")).toBeVisible();
  await page.getByRole("button", { name: "Retry send" }).click();
  await expect(page.getByText("The warehouse waits for two drawings.")).toBeVisible();
  expect(sent().map(({ circle }) => circle)).toEqual(sent().map(() => id));
});

test("whoever is removed while writing is told, and what they go on typing goes nowhere", async ({
  page,
  elsewhere,
  service,
}) => {
  const { id, remove, sent } = await enterCircle(page, elsewhere, service);
  await page.goto(`/chat?circle=${id}`);
  await page.getByRole("textbox").focus();
  const typing = page.keyboard.type(
    "Please tell Samir that the oak may be sold to the hotel, and to nobody else.",
    {
      delay: 60,
    },
  );
  await remove();
  await expect(page.getByText("Your access to Maya Haddad's ORVIK has ended")).toBeVisible();
  await typing;
  await page.keyboard.press("Enter");
  await expect(page).toHaveURL("/chat");
  await expect(page.getByRole("heading", { name: "Hi, Lina" })).toBeVisible();
  await expect(page.getByRole("textbox")).toHaveValue("");
  expect(sent()).toEqual([]);
});
