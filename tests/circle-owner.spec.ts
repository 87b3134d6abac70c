/*
 * Tests the page where owners run their circle: they invite, change levels, remove members and
 * read what has happened. The owner's steps go through the interface, while joining and reading
 * the access that is held go by direct requests, so what is shown can be set against what the
 * service has. The owner's page stays open while others change the circle, and `lookAgain` has it
 * catch up. Some tests double, hold back or refuse requests to see that nothing is done twice or
 * lost.
 */
import { expect, type Page } from "@playwright/test";
import { CIRCLE_AREAS } from "~/client/shared/circle/levels";
import { type Access, presetGrants } from "~/service/circles/rights";
import { cast, type Person } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { alert, button, enterAs, expectInOrder, findBarriers, lookAgain, notice, test } from "./journey";
import { latestMail, type TestService } from "./service";

const { maya, omar, lina, karim, dalia, yusuf } = cast;

/** Opens a person's own circle. */
async function openCircle(page: Page, service: TestService, owner: Person = maya) {
  // Keeps the owner's token, so that `accessOf` can ask the service itself and doesn't depend on
  // what the page shows.
  const headers = { Authorization: `Bearer ${await enterAs(page, service, owner)}` };
  await page.goto("/chat?settings=circle");
  return {
    /** What the service says that a member may do. */
    async accessOf({ email }: Person): Promise<Access | undefined> {
      const answer = await page.request.get(`${service.url}/v1/circle`, { headers });
      const { members } = await answer.json();
      // Matched by address; undefined when the circle has no such member.
      return members.find((member: Person) => member.email === email);
    },
  };
}

/** Accepts the invite that was mailed to somebody who has an account. */
async function join(page: Page, service: TestService, person: Person) {
  // The link carries its token in the fragment, as "#t=" and the token. The invite has to be the
  // latest mail to this person, or the link is another one.
  const token = new URL(latestMail(service, person.email).link ?? "").hash.replace("#t=", "");
  // Signs the person in on the page given, so callers pass `elsewhere` and the owner's page stays
  // as it is.
  const headers = { Authorization: `Bearer ${await enterAs(page, service, person)}` };
  const answer = await page.request.post(`${service.url}/v1/circle/invites/accept`, {
    headers,
    data: { token },
  });
  // The body serves as the message, so a failure shows the service's own reason.
  expect(answer.ok(), await answer.text()).toBe(true);
}

/**
 * Each anchor belongs to one side only: names that begin with "Invite someone" or names that end
 * in "access". One locator thus finds the form for inviting and the one for changing a member.
 */
const form = (page: Page) => page.getByRole("dialog", { name: /^Invite someone|access$/ });
/**
 * Goes by address, since the entries about what happened are list items too and still name Omar
 * Farouk after his removal.
 */
const row = (page: Page, { email }: Person) => page.getByRole("listitem").filter({ hasText: email });

async function chooseLevel(page: Page, area: string, level: string) {
  await page.getByRole("combobox", { name: `${area}: level` }).click();
  // Tied to the start only, because an option may go on after its level, as "Send Not available
  // yet" does.
  await page.getByRole("option", { name: new RegExp(`^${level}`) }).click();
}

test("somebody is invited, joins, gets another level and is removed", async ({
  page,
  elsewhere,
  service,
}) => {
  await openCircle(page, service);
  await expect(row(page, dalia)).toContainText("Paused");
  await expectInOrder(page);

  await button(page, "Invite someone").click();
  // Typed without picking a field, which also proves that the form opens with the focus on the
  // email.
  await page.keyboard.type("omar");
  await page.keyboard.press("Enter");
  await expect(alert(page, "Enter a valid email address.")).toBeVisible();
  expect(await findBarriers(page, "[data-slot=side-panel]")).toEqual([]);
  await page.getByLabel("Email").fill(omar.email);
  await button(page, "Family").click();
  await button(page, "Send invite").click();
  await expect(notice(page, "Invite sent")).toBeVisible();
  await expect(form(page)).toHaveCount(0);
  await expect(row(page, omar)).toContainText("Calendar, Tasks & renewals, Contacts, Needs you, and Chat");

  await join(elsewhere, service, omar);
  await lookAgain(page);
  await expect(page.getByText(/Omar Farouk\W+ joined your circle/)).toBeVisible();
  await button(page, "Change Omar Farouk's access").click();
  await chooseLevel(page, "Mail", "Send");
  await expect(page.getByRole("note")).toHaveText(/Omar Farouk\W+ can send and delete email as you/);
  // Nobody clicked "Custom": raising Mail alone takes the access out of "Family", and the form has
  // to say so.
  await expect(button(page, "Custom")).toHaveAttribute("aria-pressed", "true");
  await button(page, "Save").click();
  await expect(notice(page, "Access saved")).toBeVisible();
  await expect(row(page, omar)).toContainText("Custom");

  await button(page, "Remove Omar Farouk from your circle").press("Enter");
  await button(page, "Remove").press("Enter");
  await expect(notice(page, "Removed from your circle")).toBeVisible();
  await expect(row(page, omar)).toHaveCount(0);
  await expect(page.getByText(/Omar Farouk\W+ was removed from your circle/)).toBeVisible();
  await expect(page.getByRole("alertdialog")).toHaveCount(0);
  // The button that opened the dialog is gone with its row, so the focus can't return to it. One
  // Tab reaching Lina's button shows that it stayed near that place in the list.
  await page.keyboard.press("Tab");
  await expect(button(page, "Change Lina Saab's access")).toBeFocused();
});

test("a double click sends one mail and removes one member", async ({ page, service }) => {
  await openCircle(page, service);
  await button(page, `Resend the invite to ${yusuf.email}`).dblclick();
  await expect(notice(page, "Invite sent again")).toBeVisible();
  await button(page, "Remove Karim Haddad from your circle").click();
  await button(page, "Remove").dblclick();
  await expect(row(page, karim)).toHaveCount(0);
  const changes = service.controls
    .requests()
    .filter(({ method, path }) => method !== "GET" && path.startsWith("/v1/circle/"));
  // One resend and one removal. Had the second clicks got through as well, there would be four;
  // reads are left out, as the page may fetch the circle at any time.
  expect(changes).toHaveLength(2);
});

const { assistant, family } = presetGrants;
/**
 * What "Custom" is expected to start from when it is clicked.
 */
const nothing = Object.fromEntries(CIRCLE_AREAS.map((area) => [area, "off"]));

test("what the form shows is what the service holds afterwards", async ({ page, service }) => {
  const { accessOf } = await openCircle(page, service);
  // Each case holds what is stored, the steps in the form and what is held after saving. Clicking
  // "Custom" gives up the family levels for `nothing`, whereas choosing one level keeps the
  // others: family with Calendar at "Send" becomes `{ ...family, calendar: "send" }`.
  const cases: [Access, steps: () => Promise<unknown>, Pick<Access, "preset"> & { grants: object }][] = [
    [{ preset: "assistant", grants: assistant }, async () => {}, { preset: "assistant", grants: assistant }],
    [
      { preset: "assistant", grants: assistant },
      () => button(page, "Family").click(),
      { preset: "family", grants: family },
    ],
    [
      { preset: "family", grants: family },
      () => chooseLevel(page, "Calendar", "Send"),
      { preset: "custom", grants: { ...family, calendar: "send" } },
    ],
    [
      { preset: "family", grants: family },
      () => button(page, "Custom").click(),
      { preset: "custom", grants: nothing },
    ],
    // Levels that don't fit their preset, and one that the area doesn't have.
    [
      { preset: "assistant", grants: { ...assistant, mail: "off", tasks: "send" } },
      async () => {},
      { preset: "custom", grants: { ...assistant, mail: "off", tasks: "send" } },
    ],
  ];
  for (const [stored, steps, expected] of cases) {
    // Goes past the page, so the reload is needed before the form can show it. It also replaces
    // what the case before has saved.
    service.controls.storeAccess(lina.email, stored);
    await page.reload();
    await button(page, "Change Lina Saab's access").click();
    await steps();
    // Waits for one box per area, since `allInnerTexts` takes what is there at that moment.
    await expect(page.getByRole("combobox")).toHaveCount(CIRCLE_AREAS.length);
    const shown = await page.getByRole("combobox").allInnerTexts();
    await button(page, "Save").click();
    // The form closes once the access is saved; asking the service any sooner could give the old
    // one.
    await expect(form(page)).toHaveCount(0);
    const held = await accessOf(lina);
    expect(held).toMatchObject(expected);
    // Compared by position, so the boxes have to stand in the order of `CIRCLE_AREAS`. Lower case
    // makes the shown "Prepare" fit the stored "prepare".
    expect(shown.map((level) => level.toLowerCase())).toEqual(CIRCLE_AREAS.map((area) => held?.grants[area]));
  }
});

test("while nobody may act as the owner, the form says that sending is preparing", async ({
  page,
  service,
}) => {
  await openCircle(page, service, omar);
  await button(page, "Change Maya Haddad's access").click();
  // The longer text also checks that the option itself is marked as not available yet.
  await chooseLevel(page, "Mail", "Send Not available yet");
  await expect(page.getByRole("note")).toHaveText(/Until it is, \W*Maya Haddad\W+ can only prepare here/);
});

test("the page keeps up with the circle, and leaves what one reads and types as it is", async ({
  page,
  elsewhere,
  service,
}) => {
  await openCircle(page, service);
  const burst = page.getByRole("listitem").filter({ hasText: "made 7 changes" });
  await burst.getByRole("button", { name: "Show changes" }).click();
  await expect(burst.getByRole("listitem")).toHaveCount(7);
  await button(page, "Invite someone").click();
  await page.keyboard.type(omar.email);
  await button(page, "Send invite").click();
  await expect(row(page, omar)).toBeVisible();

  await button(page, "Invite someone").click();
  // An unfinished address and a changed level: a refresh that built the form anew would lose them.
  await page.keyboard.type("yusuf");
  await chooseLevel(page, "Memory", "View");
  await join(elsewhere, service, omar);
  await lookAgain(page);
  // Attached is enough, as the form is open at this point and the entry needn't be in view.
  await expect(page.getByText(/Omar Farouk\W+ joined your circle/)).toBeAttached();
  await expect(page.getByLabel("Email")).toHaveValue("yusuf");
  await expect(page.getByRole("combobox", { name: "Memory: level" })).toHaveText("View");
  await button(page, "Cancel").click();
  await expect(burst.getByRole("listitem")).toHaveCount(7);

  // Another burst reaches over several pages.
  await button(page, "Load more").click();
  // A click needs exactly one match. The first burst was unfolded above, which leaves the button
  // of the one just loaded.
  await page.getByRole("button", { name: "Show changes" }).click();
  // Loaded with the burst unfolded, so the changes of the next page have to join those already
  // shown.
  await button(page, "Load more").click();
  const longBurst = page.getByRole("listitem").filter({ hasText: "made 26 changes" });
  await expect(longBurst.getByRole("listitem")).toHaveCount(26);
});

test("a refusal loses nothing, and is told also when the form is closed by then", async ({
  page,
  service,
}) => {
  const { fail } = service.controls;
  const invites = { path: "/v1/circle/invites", method: "POST" };
  await openCircle(page, service);
  await expect(row(page, lina)).toBeVisible();
  // The pattern ends with the circle's own path, so requests below it, such as those for invites,
  // aren't touched. It has to be lifted before "Retry" can succeed.
  await page.route("**/v1/circle", (route) => route.fulfill({ status: 503 }));
  await lookAgain(page);
  await expect(alert(page, "Couldn't load your circle.")).toBeVisible();
  await expect(row(page, lina)).toBeVisible();
  await page.unroute("**/v1/circle");
  await button(page, "Retry").click();
  await expect(page.getByRole("alert")).toHaveCount(0);

  await button(page, "Invite someone").click();
  await page.keyboard.type(maya.email);
  await button(page, "Send invite").click();
  await expect(alert(page, "You can't invite yourself.")).toBeVisible();
  await expect(page.getByLabel("Email")).toHaveValue(maya.email);

  fail({ ...invites, how: { kind: "refuse", status: 429, code: "circle_invite_limited" } });
  // Holds the refusal back on its way to the page: the service answers, the form is closed, and
  // only `release` delivers it. Without this the answer could arrive while the form is still open,
  // which is the other case.
  const answer = await holdAnswer(page, invites.path);
  await page.getByLabel("Email").fill(omar.email);
  await button(page, "Send invite").click();
  await answer.given;
  await button(page, "Cancel").click();
  answer.release();
  // The form that would have shown an alert is closed, so the refusal has to come as a notice.
  await expect(notice(page, "invites")).toBeVisible();
  await button(page, "Invite someone").click();
  // "Cancel" gave the address up, whereas the refusal in the open form above left it in its field.
  await expect(page.getByLabel("Email")).toHaveValue("");
  await page.keyboard.press("Escape");
  await expect(form(page)).toHaveCount(0);
  await expect(button(page, "Invite someone")).toBeFocused();
});
