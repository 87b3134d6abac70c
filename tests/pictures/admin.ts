import type { TextKey } from "~/client/i18n/catalogue";
import { manyAccounts } from "../many-accounts";
import type { Picture } from "../photograph";

const host = "//admin.localhost";

export default [
  { name: "dashboard", address: `${host}/dashboard` },
  { name: "feedback", address: `${host}/card-feedback` },
  {
    name: "feedback-details",
    address: `${host}/card-feedback`,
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
      const [first, ...others] = manyAccounts;
      const longNamed = {
        ...first,
        email: "the.second.reception.desk.of.the.northern.building@a-hotel-with-a-long-name.example",
        display_name: "The second reception desk of the northern building",
      };
      await page.route("**/v1/admin/accounts", (route) => route.fulfill({ json: [longNamed, ...others] }));
      await page.route("**/v1/admin/invites", (route) => route.fulfill({ json: [] }));
      await page.reload();
      await page.getByText(longNamed.email).waitFor();
    },
  },
  {
    name: "accounts-deletion",
    address: `${host}/accounts`,
    async steps(page) {
      await page.getByRole("row", { name: "h.nasser@example.net" }).hover();
      await page.getByRole("button", { name: /h\.nasser@example\.net/ }).click();
    },
  },
  {
    name: "accounts-new-invite",
    address: `${host}/accounts`,
    async steps(page, say) {
      const press = (key: TextKey) => page.getByRole("button", { name: say(key), exact: true }).click();
      await press("admin:invites.newCode");
      await press("admin:invites.customUses");
      await press("admin:invites.expiry.date");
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
      await press("admin:invites.copyLink");
    },
  },
  {
    name: "gate-without-code",
    address: `${host}/dashboard`,
    steps: async (page, _text, { controls }) => {
      const how = { kind: "refuse", status: 403, code: "admin_mfa_required" } as const;
      controls.fail({ path: "/v1/admin/me", how });
      await page.reload();
    },
  },
  {
    name: "gate-service-down",
    address: `${host}/dashboard`,
    steps: async (page, text, { controls }) => {
      controls.fail({ path: "/v1/admin/me", times: 2, how: { kind: "refuse", status: 503 } });
      await page.reload();
      await page.getByRole("heading", { name: text("admin:surfaceGate.errorTitle") }).waitFor();
    },
  },
] satisfies Picture[];
