/*
 * Lists the pictures of the administration: an address for each and, where the plain page doesn't
 * show enough, steps that press, fill in, scroll or let the service fail first. photograph runs
 * the steps once the page has loaded and settled, so those that change an answer of the service
 * reload the page afterwards. The helpers below the list press a button about one person or file
 * and fill in the question for an export.
 */
import type { Page } from "@playwright/test";
import type { TextKey } from "~/client/i18n/catalogue";
import { samplePerson } from "~/service/account/sample";
import { cast } from "~/service/sample/cast";
import { manyAccounts } from "../many-accounts";
import type { Picture } from "../photograph";
import type { TestService } from "../service";

/**
 * Without a protocol, this takes the one of the service's address when photograph resolves it, and
 * the port is put in there too. The same beginning makes photograph sign in cast.amina where an
 * entry names nobody.
 */
const host = "//admin.localhost";

export default [
  { name: "dashboard", address: `${host}/dashboard` },
  { name: "feedback", address: `${host}/card-feedback` },
  {
    name: "feedback-details",
    address: `${host}/card-feedback`,
    // The click takes a single match, so the page must show just one button with this label.
    steps: (page, say) =>
      page.getByRole("button", { name: say("admin:cardFeedback.detail.details") }).click(),
  },
  { name: "feedback-taught", address: `${host}/card-feedback?status=everyone` },
  { name: "feedback-lessons", address: `${host}/card-feedback?view=lessons` },
  { name: "accounts", address: `${host}/accounts` },
  {
    name: "accounts-invites",
    address: `${host}/accounts`,
    async steps(page, say) {
      // The pattern finds the code anywhere in a button's name, whatever the language of the rest.
      // Several buttons can match, hence first here and last below; both codes have to exist in
      // the sample data.
      await page
        .getByRole("button", { name: /KQMDRVTN/ })
        .first()
        .click();
      await page.getByRole("button", { name: say("admin:bans.add"), exact: true }).scrollIntoViewIfNeeded();
      await page
        .getByRole("button", { name: /HXTWCEPL/ })
        .last()
        .click();
    },
  },
  {
    name: "accounts-bans",
    address: `${host}/accounts`,
    steps: (page) => page.getByRole("row").last().scrollIntoViewIfNeeded(),
  },
  {
    name: "accounts-many",
    address: `${host}/accounts`,
    async steps(page) {
      // One account is taken out and put back in front with a long address and name: 1 changed and
      // 299 others make 300 again.
      const [first, ...others] = manyAccounts.slice(0, 300);
      const longNamed = {
        ...first,
        email: "the.second.reception.desk.of.the.northern.building@a-hotel-with-a-long-name.example",
        display_name: "The second reception desk of the northern building",
      };
      // The page has fetched its lists by now, so both routes have to stand before the reload that
      // asks for them anew. The wait for the long address then shows that the made-up list has
      // been drawn.
      await page.route("**/v1/admin/accounts", (route) => route.fulfill({ json: [longNamed, ...others] }));
      await page.route("**/v1/admin/invites", (route) => route.fulfill({ json: [] }));
      await page.reload();
      await page.getByText(longNamed.email).waitFor();
    },
  },
  {
    name: "accounts-deletion",
    address: `${host}/accounts`,
    // pressAbout is a const declared after this list. That works because the arrow function reads
    // it when the steps run; a call made while the list is built would throw.
    steps: (page, say) => pressAbout(page, say("admin:accounts.deleteLabel"), cast.huda.email),
  },
  {
    name: "accounts-new-invite",
    address: `${host}/accounts`,
    async steps(page, say) {
      // exact keeps a short label from matching a longer one that contains it.
      const press = (key: TextKey) => page.getByRole("button", { name: say(key), exact: true }).click();
      await press("admin:invites.newCode");
      await press("admin:invites.customUses");
      await press("admin:invites.expiry.date");
      // Pressed with the custom uses and the date left as they opened, so the picture shows what
      // the form makes of that.
      await press("admin:invites.create");
    },
  },
  {
    name: "accounts-invite-made",
    address: `${host}/accounts`,
    async steps(page, say) {
      const press = (key: TextKey) => page.getByRole("button", { name: say(key), exact: true }).click();
      await press("admin:invites.newCode");
      await press("admin:invites.expiry.30d");
      await press("admin:invites.create");
      // The click waits for the button to appear, so the creation before it needs no wait.
      await press("admin:invites.copyLink");
    },
  },
  {
    name: "gate-without-code",
    address: `${host}/dashboard`,
    steps: async (page, _text, { controls }) => {
      // as const keeps kind the literal "refuse"; otherwise it would widen to a plain string in
      // this separate variable.
      const how = { kind: "refuse", status: 403, code: "admin_mfa_required" } as const;
      controls.fail({ path: "/v1/admin/me", how });
      await page.reload();
    },
  },
  {
    name: "gate-service-down",
    address: `${host}/dashboard`,
    steps: async (page, text, { controls }) => {
      // Two refusals, so that a page which asks a second time after the first 503 still ends up at
      // the error.
      controls.fail({ path: "/v1/admin/me", times: 2, how: { kind: "refuse", status: 503 } });
      await page.reload();
      await page.getByRole("heading", { name: text("admin:surfaceGate.errorTitle") }).waitFor();
    },
  },
  {
    name: "accounts-exports",
    address: `${host}/accounts`,
    async steps(page, say, service) {
      const { huda } = cast;
      // Being a function declaration, askForExport is hoisted, which also lets the entry for the
      // support export name it directly as its steps. It leaves the form filled in but not sent.
      await askForExport(page, say, service);
      await page.getByRole("button", { name: say("admin:exports.export"), exact: true }).click();
      // The row is hovered once the page says that the export is being built.
      await page.getByText(say("admin:exports.building")).waitFor();
      await page.getByRole("row", { name: huda.email }).hover();
    },
  },
  {
    name: "accounts-legal-list",
    address: `${host}/accounts`,
    steps: (page, say) =>
      page.getByRole("region", { name: say("admin:exports.legalList") }).scrollIntoViewIfNeeded(),
  },
  { name: "accounts-support-export", address: `${host}/accounts`, steps: askForExport },
  {
    name: "accounts-legal-export",
    address: `${host}/accounts`,
    steps: (page, say) => pressAbout(page, say("admin:exports.legalAction"), cast.huda.email),
  },
  { name: "templates", address: `${host}/templator` },
  {
    name: "templates-deletion",
    address: `${host}/templator`,
    // The name takes the place of the label's placeholder: a label like "Delete {{name}}" would
    // become "Delete Report.html". Just the first placeholder is replaced, so a label with two
    // wouldn't match.
    steps: (page, say) => pressAbout(page, say("admin:template.delete"), "Report.html"),
  },
  { name: "holidays", address: `${host}/holidays` },
  {
    name: "holidays-editor",
    address: `${host}/holidays`,
    async steps(page, say) {
      const name = say("admin:holidays.names.national_day");
      // The name can stand in several rows and a row can hold several buttons, so the first of
      // each is taken.
      await page.getByRole("row", { name }).first().getByRole("button").first().click();
      await page.getByLabel(say("admin:holidays.editor.first")).fill("2026-12-05");
      await page.getByRole("button", { name: say("admin:holidays.editor.save") }).click();
    },
  },
  { name: "usage", address: `${host}/usage` },
  { name: "usage-period", address: `${host}/usage?from=2026-10-11&to=2026-10-12` },
  {
    name: "usage-quiet",
    address: `${host}/usage?from=2026-01-01&to=2026-01-02`,
  },
  {
    name: "usage-clear",
    address: `${host}/usage?days=90`,
    async steps(page, say) {
      // Written out and not looked up, so the button has to bear these letters in every language.
      await page.getByRole("button", { name: "RUB" }).click();
      await page.getByRole("button", { name: say("admin:usage.clear") }).click();
    },
  },
  { name: "scorecard", address: `${host}/scorecard` },
  { name: "scorecard-full", address: `${host}/scorecard?weeks=26` },
  { name: "scorecard-quiet", address: `${host}/scorecard?weeks=1&account=${cast.elena.id}` },
  {
    name: "scorecard-weeks",
    address: `${host}/scorecard`,
    // Looks through the buttons of all list items and takes the earliest on the page.
    steps: (page) => page.getByRole("listitem").getByRole("button").first().click(),
  },
] satisfies Picture[];

/** Presses the button whose label speaks of one person or file. */
const pressAbout = (page: Page, label: string, name: string) =>
  page.getByRole("button", { name: label.replace(/\{\{\w+\}\}/, name) }).click();

/** Fills in the question about Huda's data, with the code that she reads out. */
async function askForExport(page: Page, say: (key: TextKey) => string, { controls }: TestService) {
  // The export is about Huda and asked for by Amina: the support code belongs to the one, the
  // authenticator code to the other. An entry that signs in somebody else would therefore fill in
  // the wrong authenticator code.
  const { huda, amina } = cast;
  await pressAbout(page, say("admin:exports.supportAction"), huda.email);
  await page
    .getByLabel(say("admin:exports.supportCode"), { exact: true })
    .fill(controls.supportCode(huda.email));
  await page.getByLabel(say("admin:exports.reason"), { exact: true }).fill("Photographs don't open");
  // The sample person's password is given while Amina is signed in, so the two accounts have to
  // share it for the export to start.
  await page.getByLabel(say("admin:exports.password"), { exact: true }).fill(samplePerson.password);
  await page.getByLabel(say("auth:twoFactor.codeLabel")).fill(controls.authenticatorCode(amina.email));
}
