import { expect } from "@playwright/test";
import { button, composer, enterAsMaya, expectInOrder, test } from "./journey";

test("a start without the service says so, and goes on where it was once it is back", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  service.controls.fail({ path: "/v1/auth/web/refresh", how: { kind: "refuse", status: 503 } });
  await page.goto("/chat?settings=privacy");
  await expect(page.getByText("Service unavailable.")).toBeVisible();
  await expectInOrder(page);
  await page.getByRole("button", { name: "Try again" }).click();
  await expect(page.getByText(service.samplePerson.email)).toBeVisible();
  await expect(page).toHaveURL("/chat?settings=privacy");
});

test("a screen that is opened without a connection arrives once it is back", async ({ page, context }) => {
  await page.goto("/auth/login");
  await expect(page.getByLabel("Email")).toBeVisible();
  await context.setOffline(true);
  await page.getByRole("link", { name: "Forgot password?" }).click();
  await expect(page.getByText("Loading screen")).toBeAttached();
  await context.setOffline(false);
  await expect(page.getByRole("heading", { name: "Reset your password" })).toBeVisible();
});

test("an outage that the browser doesn't notice takes nothing away and ends without a press", async ({
  page,
  context,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await composer(page).fill("Half a thought");
  const open = (name: string) => page.getByRole("link", { name, exact: true });
  await open("Calendar").click();
  await expect(button(page, "New event")).toBeVisible();

  await context.route("**", (route) => route.abort());
  await open("Memory").click();
  await expect(page.getByText("Loading screen")).toBeAttached();
  await open("Calendar").click();
  await button(page, "Next month").click();
  await expect(page.getByText("Couldn't load events")).toBeVisible();
  await context.unroute("**");
  await expect(page.getByText("Couldn't load events")).toBeHidden();
  await open("Memory").click();
  await expect(page.getByText("100 memories")).toBeVisible();

  await context.route("**/v1/**", (route) => route.abort());
  await page.goto("/chat");
  await expect(page.getByText("Could not reach the server.")).toBeVisible();
  await context.unroute("**/v1/**");
  await expect(composer(page)).toHaveValue("Half a thought");
});

test("a user whose address has to be verified again is taken there", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=general");
  const language = page.getByRole("combobox", { name: "Interface language" });
  await expect(language).toBeVisible();

  service.controls.fail({
    path: "/v1/me",
    method: "PATCH",
    how: { kind: "refuse", status: 403, code: "email_not_verified" },
  });
  await page.route("**/v1/me", async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), email_verified: false } });
  });
  await language.press("Enter");
  await page.getByRole("option", { name: "Russian" }).click();
  await button(page, "Save").click();
  await expect(page).toHaveURL("/auth/verify-email");
});

test("the address of the terms leads to their page", async ({ page }) => {
  await page.goto("/auth/terms?lng=ru");
  await expect(page.getByRole("heading", { name: "Пользовательское соглашение" })).toBeVisible();
});

test.describe("on the mini app's host", () => {
  test.use({ host: "tg.localhost" });
  test("there are none of the client's pages, and the missing one names its own", async ({
    page,
    service,
  }) => {
    await enterAsMaya(page, service);
    await page.goto("/tg/mail");
    await expect(page.getByRole("link", { name: "Back to Needs you" })).toBeVisible();
  });
});
