/*
 * Runs the built client against the test service through what begins, keeps or ends a session:
 * restarts, a mailed reset link and the switch to two-factor sign-in. The tests act through the
 * page and reach behind it through the service's controls, for expired tokens, mails and the
 * service's clock. Where a test starts the application again, it quits the earlier one first, and
 * the next start finds what that one stored.
 */
import { expect } from "@playwright/test";
import { authenticatorCode, authenticatorStep } from "~/service/auth/authenticator";
import { holdAnswer } from "../held-answer";
import { accountMenu, button, signOut } from "../journey";
import { timesAsked } from "../service";
import { API } from "./desk";
import { builtClient, home, signIn, test } from "./served-desk";

test("a user stays signed in over a restart, unless they chose otherwise", async ({ desk, service }) => {
  const first = await desk.start(builtClient);
  await signIn(first.page, service.samplePerson);
  await first.quit();

  // Without this, the second start could pass on an access token that was still valid.
  service.controls.expireAccessTokens();
  const second = await desk.start(builtClient);
  // Every start is greeted with the digest.
  await button(second.page, "Start the day").click();
  await signOut(second.page);
  await second.page.getByLabel("Remember me").uncheck();
  await signIn(second.page, service.samplePerson);
  await second.quit();

  const { page } = await desk.start(builtClient);
  await expect(button(page, "Sign in")).toBeVisible();
});

test("a forgotten password is replaced by way of the mailed link", async ({ desk, service }) => {
  const { email } = service.samplePerson;
  const { page, ask } = await desk.start(builtClient);
  await page.getByRole("link", { name: "Forgot password?" }).click();
  await expect(page.getByRole("heading", { name: "Reset your password" })).toBeVisible();
  await page.getByLabel("Email").fill(email);
  await button(page, "Send the link").click();
  await expect(page.getByRole("heading", { name: "Check your email" })).toBeVisible();

  const [mail] = service.controls.mails(email);
  // The link is handed to the application as an address to open, in place of a click in a mail
  // program.
  await ask("openAddress", { address: mail?.link ?? "" });
  await page.getByLabel("New password").fill("amber-lantern-77");
  await page.getByLabel("Confirm password").fill("amber-lantern-77");
  await button(page, "Save password").click();
  await expect(page.getByText("Your password has been updated.")).toBeVisible();
  await signIn(page, { email, password: "amber-lantern-77" });
});

test("turning two-factor sign-in on gives its codes and keeps the session, however late the answer", async ({
  desk,
  service,
}) => {
  const { page } = await desk.start(builtClient);
  await signIn(page, service.samplePerson);
  await accountMenu(page, "Maya Haddad").click();
  await page.getByRole("menuitem", { name: "Open settings" }).click();
  await button(page, "Security").click();
  await button(page, "Set up").click();
  const secret = await page.getByRole("dialog").getByRole("code").innerText();
  // This has to be in place before the code is filled in, since filling it is what sends the
  // confirmation: no button is pressed.
  const answer = await holdAnswer(page, "/v1/auth/mfa/totp/confirm", service.url);
  // The secret is shown with spaces, which are taken out before the code is computed. The time
  // step comes from the service's clock, as that is the one the code is checked against.
  const code = authenticatorCode(secret.replaceAll(" ", ""), authenticatorStep(service.controls.now()));
  await page.getByLabel("Code from the app").fill(code);
  await answer.given;

  // Back online, the page asks anew for what it shows, with the token that the service has just ended.
  const asked = timesAsked(service, "/v1/me");
  await page.evaluate(() => dispatchEvent(new Event("online")));
  await expect.poll(() => timesAsked(service, "/v1/me")).toBeGreaterThan(asked);
  // The result is dropped: the call only lets one more round trip pass before the held answer is
  // released.
  await page.evaluate((url) => fetch(`${url}/v1/me`).then(() => undefined), `http://${API}`);
  answer.release();

  await expect(page.getByRole("list", { name: "Recovery codes" }).getByRole("listitem")).toHaveCount(10);
  await page.getByRole("checkbox").check();
  await button(page, "Done").click();
  await expect(page.getByText("On. 10 recovery codes left.")).toBeVisible();
  // The reload shows that the session itself was kept, not just what the page had in memory.
  await page.reload();
  await expect(home(page)).toBeVisible();
});
