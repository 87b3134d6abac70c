import { expect, mergeTests, type Page } from "@playwright/test";
import { accountMenu, button, serviceTest } from "../journey";
import { API, test as deskTest } from "./desk";

/** Starts the application with the client itself in its windows. */
export const builtClient = { ORVIK_SERVE_BUILT_CLIENT: "1" };

/** A desk from which the service can be reached. Both run by the clock of their machine. */
export const test = mergeTests(deskTest, serviceTest).extend<{ line: undefined }>({
  now: new Date(),
  line: [
    async ({ desk, service }, use) => {
      desk.hosts[API] = new URL(service.url).host.replace("localhost", "127.0.0.1");
      await use(undefined);
    },
    { auto: true },
  ],
});

export const home = (page: Page) => accountMenu(page, "Maya Haddad");

export async function signIn(page: Page, person: { email: string; password: string }) {
  // The digest has greeted the user already, and doesn't open over what is tried.
  await page.evaluate(() => sessionStorage.setItem("orvik.proactivity.seen", "1"));
  await page.getByLabel("Email").fill(person.email);
  await page.getByLabel("Password", { exact: true }).fill(person.password);
  await button(page, "Sign in").click();
  await expect(home(page)).toBeVisible();
}
