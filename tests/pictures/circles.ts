import type { Page } from "@playwright/test";
import { button } from "../journey";
import type { Picture } from "../photograph";

const grants = {
  calendar: "send",
  tasks: "prepare",
  mail: "prepare",
  messengers: "view",
  contacts: "prepare",
  memory: "view",
  needs_you: "prepare",
  chat: "prepare",
};
const longNamed = {
  name: "Maximiliane von Wallerstein-Hohenfels",
  email: "maximiliane.wallerstein@verwaltung.stadtwerke.example.com",
};
const invite = {
  owner: longNamed,
  preset: "custom",
  grants,
  email_masked: "a•••n@verwaltung.stadtwerke.example.com",
  expires_at: "2026-10-21T10:20:00+04:00",
};

const address = "/circle/join";

async function openInvite(page: Page) {
  await page.route("**/v1/circle/invites/preview", (route) => route.fulfill({ json: invite }));
  // From here on the page notices a link that is opened in its tab.
  await page.locator("h1:focus").waitFor();
  await page.goto(`${address}#t=picture`);
  await page.getByRole("listitem").first().waitFor();
}

async function openInviteAsVisitor(page: Page) {
  await page.context().clearCookies();
  await openInvite(page);
}

/** Opens the owner's page, where the first member and the first invited person have long names. */
async function openOwnersPage(page: Page) {
  await page.route("**/v1/circle", async (route) => {
    const response = await route.fetch();
    const { members, invites, ...rest } = await response.json();
    Object.assign(members[0], longNamed);
    Object.assign(invites[0], { email: longNamed.email });
    await route.fulfill({ response, json: { members, invites, ...rest } });
  });
  await page.reload();
  await page.getByText(longNamed.name).first().waitFor();
}

const ownersPage = "/chat?settings=circle";

export default [
  { name: "missing-invite", address },
  { name: "invite", address, steps: openInviteAsVisitor },
  {
    name: "sign-up",
    address,
    async steps(page, text) {
      await openInviteAsVisitor(page);
      await button(page, text("circle:join.createAccount")).click();
      await page.getByLabel(text("auth:signup.emailLabel")).waitFor();
    },
  },
  {
    name: "wrong-account",
    address,
    async steps(page, text, { controls }) {
      await openInvite(page);
      const fields = { invited_email: "alexandra.sonnleithner@verwaltung.stadtwerke.example.com" };
      controls.fail({
        path: "/v1/circle/invites/accept",
        how: { kind: "refuse", status: 403, code: "circle_invite_email_mismatch", fields },
      });
      await page.getByRole("main").getByRole("button").click();
      await button(page, text("circle:join.failure.useAnotherAccount")).waitFor();
    },
  },
  { name: "owner", address: ownersPage, steps: openOwnersPage },
  {
    name: "new-invite",
    address: ownersPage,
    steps: (page, text) => button(page, text("circle:settings.inviteSomeone")).click(),
  },
  {
    name: "access",
    address: ownersPage,
    async steps(page, text) {
      await openOwnersPage(page);
      await button(page, text("circle:members.changeLabel").replace("{{name}}", longNamed.name)).click();
    },
  },
  {
    name: "activity",
    address: ownersPage,
    async steps(page, text) {
      await button(page, text("circle:activity.foldShow")).click();
      await page
        .getByText(text("circle:activity.group"), { exact: true })
        .first()
        .evaluate((caption) => caption.scrollIntoView());
    },
  },
] satisfies Picture[];
