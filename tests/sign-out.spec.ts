/*
 * Follows a session to its end, whether it is ended elsewhere, by signing out with other tabs and
 * browsers open, or by a sign-out that gets no answer. For the last case a route handler does
 * nothing, which leaves the request hanging until the page itself gives up.
 */
import { expect } from "@playwright/test";
import { accountMenu, button, enterAsMaya, heading, signOut, test } from "./journey";

test("a user whose session was ended elsewhere signs in again and lands where they were", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=security");
  await expect(button(page, "Set up")).toBeVisible();
  // The open page is not told. It finds out when the next click asks the service for something.
  service.controls.endSessions(service.samplePerson.email);
  await button(page, "Set up").click();
  await page.getByLabel("Email").fill(service.samplePerson.email);
  await page.getByLabel("Password", { exact: true }).fill(service.samplePerson.password);
  await button(page, "Sign in").click();
  await expect(page).toHaveURL("/chat?settings=security");
});

test("a user who signs out is out in every tab and browser", async ({
  page,
  context,
  elsewhere,
  service,
}) => {
  // This tab shares its cookies and storage with page, while elsewhere is a separate browser. So
  // the tab must change by itself, and elsewhere is reloaded first.
  const tab = await context.newPage();
  await enterAsMaya(page, service);
  await enterAsMaya(elsewhere, service);
  for (const one of [page, tab, elsewhere]) {
    await one.goto("/chat");
    await expect(accountMenu(one, "Maya Haddad")).toBeVisible();
  }
  await signOut(page);
  await expect(page).toHaveURL("/auth/login");
  await expect(heading(tab, "Sign in")).toBeVisible();
  await elsewhere.reload();
  await expect(heading(elsewhere, "Sign in")).toBeVisible();
});

test("a sign-out that is never answered says so, and calls nobody back", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await page.route("**/v1/auth/web/logout", () => undefined);
  await signOut(page);
  // The user moves on while the sign-out still hangs. When it fails, the warning must appear here
  // without leading them away from the form.
  await page.getByRole("link", { name: "Create one" }).click();
  await expect(page.getByText("could not be fully removed from this device")).toBeVisible();
  await page.getByLabel("Invite code").fill("ABCDEFGH");
  await expect(page).toHaveURL("/auth/signup");
});

test("a sign-in waits until the sign-out before it is over", async ({ page, service }) => {
  const { email, password } = service.samplePerson;
  const steps: string[] = [];
  // A request that the page gives up on counts as failed, which marks the end of the hanging
  // sign-out. A sign-in sent too early would give "in" before "out".
  page.on("requestfailed", (request) => request.url().endsWith("/logout") && steps.push("out"));
  page.on("request", (request) => request.url().endsWith("/login") && steps.push("in"));
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await page.route("**/v1/auth/web/logout", () => undefined);
  await signOut(page);
  await page.getByLabel("Email").fill(email);
  await page.getByLabel("Password", { exact: true }).fill(password);
  await button(page, "Sign in").click();
  await expect(accountMenu(page, "Maya Haddad")).toBeVisible();
  expect(steps).toEqual(["out", "in"]);
});
