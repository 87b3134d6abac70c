/*
 * Plays the system's browser in a consent flow: it takes the address that the application opened
 * outside, agrees to the request named in it, and then lets the window find out.
 */
import { expect } from "@playwright/test";
import { servicePages } from "~/service/core/protocol";
import { button } from "../journey";
import { builtClient, signIn, test } from "./served-desk";

test("a consent is given in the system's browser, and the window knows when it is back", async ({
  desk,
  service,
}) => {
  const { page, ask } = await desk.start(builtClient);
  await signIn(page, service.samplePerson);
  await page.getByRole("link", { name: "Sources" }).click();
  await button(page, "Connect GitHub").click();
  await button(page, "Continue").click();
  await expect(page.getByRole("dialog")).toContainText("Waiting for confirmation");

  const [address = ""] = await ask("openedOutside");
  const { pathname, searchParams } = new URL(address);
  expect(pathname).toBe("/v1/connections/github/start");
  // The request id ties this answer to the connection that the window is waiting for.
  const answer = new URLSearchParams({ request: searchParams.get("request") ?? "", answer: "agree" });
  await fetch(service.url + servicePages.consent, { method: "POST", body: answer });
  // Stands for the user's return to the window, after which the dialog has to close by itself.
  await page.evaluate(() => dispatchEvent(new Event("focus")));
  await expect(page.getByRole("dialog")).toBeHidden();
  await expect(page.getByRole("switch", { name: "Manage GitHub" })).toBeChecked();
});
