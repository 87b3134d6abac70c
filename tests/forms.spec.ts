/*
 * Checks what forms do with text when something else happens meanwhile: a late answer, a change of
 * space, a change made elsewhere, or a kind the form doesn't know. Two tables, `newThings` and
 * `sharedThings`, describe the forms, and a loop makes one test from each row. The first kind of
 * test holds an answer back while a second form is being written; the second changes a record by
 * request behind an open form and reads what the form then sends. Routes and request listeners are
 * set before the click that causes the request.
 */
import { expect, type Page } from "@playwright/test";
import { sampleEventId } from "~/service/calendar/sample";
import { presetGrants } from "~/service/circles/rights";
import { idOf } from "~/service/core/ids";
import { sampleRenewalId } from "~/service/renewals/sample";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { button, enterAs, enterAsMaya, test } from "./journey";

const { jonas, khalid, lina, maya } = cast;

/**
 * Returns the step instead of doing it, so that a table row can hold it before there is a page.
 */
const fill = (label: string, text: string) => (page: Page) =>
  page.getByLabel(label, { exact: true }).fill(text);

/** Where one writes something new: how the form opens, what it must hold, and where its text goes. */
const newThings = [
  {
    name: "event",
    address: "/calendar?view=agenda",
    path: "/v1/calendar/events",
    opens: "New event",
    text: "Title",
    saves: "Create",
  },
  {
    name: "memory",
    address: "/memory",
    path: "/v1/memories",
    opens: "Add a memory",
    text: "What to remember",
    saves: "Save",
  },
  {
    name: "contact",
    address: "/memory?q=written",
    path: "/v1/contacts",
    opens: "New contact",
    text: "Name",
    saves: "Save",
  },
  {
    name: "renewal",
    address: "/chat?settings=renewals",
    path: "/v1/renewals",
    opens: "Add a document",
    text: "Name (optional)",
    needs: fill("Expiry date", "2027-03-03"),
    saves: "Save",
  },
];

for (const { name, address, path, opens, text, needs, saves } of newThings) {
  test(`a late answer touches no other ${name} that is being written, and a new one begins empty`, async ({
    page,
    service,
  }) => {
    await enterAsMaya(page, service);
    await page.goto(address);
    // Takes the last dialog, since renewals are written in a form that lies over the settings,
    // themselves a dialog. The locator is resolved at each use, so it also finds the field of the
    // second form.
    const field = page.getByRole("dialog").last().getByLabel(text, { exact: true });
    const write = async (words: string) => {
      // Fills what the form requires besides its text, such as the expiry date of a renewal; rows
      // without `needs` skip this.
      await needs?.(page);
      await field.fill(words);
    };
    await button(page, opens).click();
    await write("Written first");
    // Has to be in place before saving, or the answer could slip through to the page.
    const answer = await holdAnswer(page, path);
    await button(page, saves).click();
    // Makes sure the service has answered, so that cancelling closes a form whose entry is already
    // saved and whose answer is still on its way.
    await answer.given;
    await button(page, "Cancel").click();

    await button(page, opens).click();
    await expect(field).toHaveValue("");
    await write("Written second");
    // The first answer now meets a second form that is half written. It may add its entry to the
    // list, but must neither close this form nor empty its field.
    answer.release();
    // Attached is enough here, because the open dialog may cover the list; visibility is checked
    // at the end.
    await expect(page.getByText("Written first").first()).toBeAttached();
    await expect(field).toHaveValue("Written second");
    await button(page, saves).click();
    await expect(page.getByRole("dialog").getByLabel(text, { exact: true })).toHaveCount(0);
    for (const words of ["Written first", "Written second"])
      await expect(page.getByText(words).first()).toBeVisible();
  });
}

test("what is written in one space is neither open nor kept in another", async ({ page, service }) => {
  await enterAs(page, service, lina);
  await page.goto("/feed?settings=renewals");
  const name = page.getByLabel("Name (optional)");
  await button(page, "Add a document").click();
  await name.fill("Lina's second passport");
  // An address that is opened from outside leads into a circle.
  await page.evaluate(
    (circle) => history.pushState({}, "", `/feed?settings=renewals&circle=${circle}`),
    `cm_${idOf(maya.id, lina.id)}`,
  );
  // Entries of the circle show that the change of space is over; before that, the missing field
  // would say little.
  await expect(page.getByText("Trade licence").first()).toBeVisible();
  await expect(name).toHaveCount(0);
  await button(page, "Add a document").click();
  await expect(name).toHaveValue("");
});

const choose = (list: string, choice: string) => async (page: Page) => {
  await page.getByRole("combobox", { name: list }).click();
  // An option's name also matches as part of a longer one, so the first match is taken.
  await page.getByRole("option", { name: choice }).first().click();
};

/** What is changed in two places at once: elsewhere by a request, and here in its form, of which one field is sent. */
const sharedThings = [
  {
    name: "an event",
    address: "/calendar?view=week",
    opens: /^Edit “Oak samples”/,
    path: `/v1/calendar/events/outlook/${sampleEventId("Oak samples", 0)}`,
    elsewhere: { title: "Ash samples", start: "2026-10-14T14:00:00.000Z", end: "2026-10-14T15:00:00.000Z" },
    change: fill("Location", "The yard"),
    here: { location: "The yard" },
  },
  {
    name: "a memory",
    address: "/memory?q=shellfish",
    opens: "Memory actions",
    path: `/v1/memories/${idOf("memory", "Allergic to shellfish")}`,
    elsewhere: { content: "Allergic to shellfish and nuts", category: "personal" },
    change: choose("Category", "General"),
    here: { category: "general" },
  },
  {
    name: "a contact",
    address: `/memory?contact=${khalid.id}`,
    path: `/v1/contacts/${khalid.id}`,
    elsewhere: {
      name: "Khalid Y.",
      identities: [{ kind: "phone", value: "+971500000199", label: "" }],
    },
    change: fill("Description", "The potter"),
    here: { note: "The potter" },
  },
  {
    name: "a document",
    address: "/chat?settings=renewals",
    opens: /^Edit.*Trade licence/,
    path: `/v1/renewals/${sampleRenewalId("trade_licence")}`,
    elsewhere: { kind: "trade_licence", expires_on: "2026-12-24", label: "Haddad Saab" },
    change: fill("Name (optional)", "The studio"),
    here: { label: "The studio" },
  },
  {
    name: "the announced days of a holiday",
    address: "/holidays",
    who: jonas,
    opens: "Enter the announced days for National Day 2026",
    path: "/v1/admin/holidays/national_day/2026",
    method: "PUT",
    elsewhere: { first_day: "2026-12-01", last_day: "2026-12-04", note: null },
    change: fill("Source", "WAM"),
    here: { note: "WAM" },
  },
  {
    name: "a member's access",
    address: "/chat?settings=circle",
    opens: "Change Lina Saab's access",
    path: `/v1/circle/members/cm_${idOf(maya.id, lina.id)}`,
    elsewhere: { preset: "custom", grants: { ...presetGrants.assistant, mail: "off" } },
    change: choose("Calendar: level", "View"),
    here: { grants: { ...presetGrants.assistant, mail: "off", calendar: "view" } },
  },
];

for (const {
  name,
  address,
  who = maya,
  opens,
  method = "PATCH",
  path,
  elsewhere,
  change,
  here,
} of sharedThings) {
  test(`of ${name}, only what is changed here is saved, and the rest stays as it is by now`, async ({
    page,
    service,
  }) => {
    const headers = { Authorization: `Bearer ${await enterAs(page, service, who)}` };
    // Jonas works on the admin host, which the page has to be sent to by its full address; the
    // others use the base address.
    await page.goto(who === jonas ? service.url.replace("localhost", "admin.localhost") + address : address);
    // The contact has no `opens`, as its address alone opens the form.
    if (opens) await button(page, opens).first().click();
    // The memory's button opens a menu, from which the form is one step further.
    if (opens === "Memory actions") await page.getByRole("menuitem", { name: "Edit" }).click();
    await expect(button(page, "Save")).toBeVisible();
    // Sent when the form is already open with the old values. Were it sent earlier, the form would
    // simply load the new ones and the test would show nothing.
    const answer = await page.request.fetch(service.url + path, { method, data: elsewhere, headers });
    expect(answer.ok(), await answer.text()).toBe(true);

    const sent = page.waitForRequest(
      (request) => request.method() === method && request.url().endsWith(path),
    );
    await change(page);
    await button(page, "Save").click();
    // The later spread wins. The memory must go out with the content “Allergic to shellfish and
    // nuts” from elsewhere but the category “general” from here, not “personal”; the event keeps
    // its new title and times and gains the location.
    expect((await sent).postDataJSON()).toMatchObject({ ...elsewhere, ...here });
    await expect(button(page, "Save")).toHaveCount(0);
  });
}

test("a kind that only a newer client knows outlives another change", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.route("**/v1/renewals?*", async (route) => {
    const response = await route.fetch();
    // Replaces the first match alone, so one document gets a kind this client has no name for, and
    // is listed as “Other document”.
    await route.fulfill({ response, body: (await response.text()).replace("trade_licence", "boat_licence") });
  });
  await page.goto("/chat?settings=renewals");
  await button(page, /^Edit Other document.*Haddad Saab/).click();
  const sent = page.waitForRequest((request) => request.method() === "PATCH");
  await page.getByLabel("Name (optional)").fill("The dhow");
  await button(page, "Save").click();
  // The unknown kind must go back as it came. A form that sent its own fallback would overwrite
  // it.
  expect((await sent).postDataJSON()).toMatchObject({ kind: "boat_licence", label: "The dhow" });
});
