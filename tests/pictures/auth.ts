/*
 * Lists the pictures of the sign-in pages and of the questions put to somebody already signed in.
 * For the latter, withProfile changes the account in the browser's session answer and
 * askForConsent the state of the service; both then reload, as the page is already open when the
 * steps run.
 */
import type { Page } from "@playwright/test";
import type { Profile } from "~/client/api/me";
import { button } from "../journey";
import type { Picture } from "../photograph";

const longAddress = "maximiliane.wallerstein@verwaltung.stadtwerke.example.com";

/** Shows the account as it would be at another moment. */
const withProfile = (changes: Partial<Profile>) => async (page: Page) => {
  await page.route("**/v1/auth/web/refresh", async (route) => {
    const response = await route.fetch();
    const session = await response.json();
    // Only the named fields of the account differ. The rest of the session, the status and the
    // headers pass through as the service gave them.
    await route.fulfill({ response, json: { ...session, account: { ...session.account, ...changes } } });
  });
  // The wait begins along with the reload, or the answer could come before anyone listens for it.
  await Promise.all([page.waitForResponse("**/v1/auth/web/refresh"), page.reload({ waitUntil: "commit" })]);
};

const askForConsent =
  (prompt: "sign_up" | "updated"): Picture["steps"] =>
  async (page, _text, { controls, samplePerson }) => {
    controls.askConsent(samplePerson.email, prompt);
    await page.reload();
  };

export default [
  { name: "sign-in", address: "/auth/login" },
  {
    name: "empty-sign-up",
    address: "/auth/signup",
    steps: (page, text) => button(page, text("auth:signup.submit")).click(),
  },
  {
    name: "sent-link",
    address: "/auth/forgot-password",
    async steps(page, text) {
      await page.getByLabel(text("auth:forgotPassword.emailLabel")).fill(longAddress);
      await page.keyboard.press("Enter");
      await page.getByText(text("auth:forgotPassword.sentTitle")).waitFor();
    },
  },
  {
    name: "verify-email",
    address: "/chat",
    steps: withProfile({ email_verified: false, email: longAddress }),
  },
  { name: "consent", address: "/chat", steps: askForConsent("sign_up") },
  { name: "updated-terms", address: "/chat", steps: askForConsent("updated") },
  {
    name: "about",
    address: "/chat",
    async steps(page, text) {
      // withProfile returns the step itself, so it is called with the page here to let further
      // steps follow.
      await withProfile({ display_name: "" })(page);
      await page.getByLabel(text("auth:name.nameLabel")).fill("Maya");
      await page.keyboard.press("Enter");
      await page.getByText(text("auth:about.subtitle")).waitFor();
    },
  },
] satisfies Picture[];
