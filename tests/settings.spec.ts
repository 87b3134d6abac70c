/*
 * Changes the settings as a user would and checks the screen against what the service or the
 * browser's storage then holds. A table lists the rows that are saved at once, and a loop turns
 * each section of it into a test: choose, wait for the stored value, then choose the old value
 * again while the service refuses it. The rows of a section run in order on one page, so each
 * starts from what the one before it left. The tests below the loop cover what doesn't fit that
 * pattern: the name, an address left unsaved, the language and the photo.
 */
import { expect, type Locator, type Page } from "@playwright/test";
import type { PreferenceName } from "~/client/api/preference-values";
import type { UiPreferences } from "~/client/base/ui-preferences";
import type { SettingsSection } from "~/client/shared/settings/sections";
import { cast } from "~/service/sample/cast";
import { holdAnswer } from "./held-answer";
import { button, enterAsMaya, expectInOrder, lookAgain, test } from "./journey";
import type { TestService } from "./service";

/**
 * Decides which keys are pressed. A role added here needs a case in choose, or the control is left
 * untouched and the wait for the stored value runs out.
 */
type Role = "switch" | "group" | "radiogroup" | "combobox" | "textbox";

/**
 * The role and the exact name together find the control. Give one stored value for each row,
 * because the test reads just the first entry.
 */
interface Row {
  role: Role;
  name: string;
  /** What is chosen or typed. A switch is only pressed. */
  to?: string;
  /** What the service or the device holds then. */
  stores: { [Name in PreferenceName]?: unknown } | Partial<UiPreferences>;
}

/** Every row whose change is saved at once. One that another row makes room for stands below it. */
const rows: Partial<Record<SettingsSection, readonly Row[]>> = {
  general: [
    { role: "textbox", name: "Home", to: "Marina Gate 2", stores: { home_address: "Marina Gate 2" } },
    { role: "textbox", name: "Office", to: "", stores: { office_address: null } },
    { role: "group", name: "How you get around", to: "Taxi", stores: { travel_mode: "taxi" } },
    { role: "switch", name: "Follow my day", stores: { digest_time: "08:00" } },
    { role: "switch", name: "Send the digest", stores: { digest_enabled: false } },
    { role: "switch", name: "Send the wrap-up", stores: { wrapup_enabled: true } },
    {
      role: "combobox",
      name: "When to send it",
      to: "After Maghrib",
      stores: { wrapup_time: "after_maghrib" },
    },
    {
      role: "combobox",
      name: "Where new events go",
      to: "Google Calendar",
      stores: { calendar_provider: "google" },
    },
  ],
  appearance: [
    { role: "switch", name: "Light theme", stores: { themePreference: "light" } },
    { role: "group", name: "Colour scheme", to: "Classic", stores: { accentPreference: "blue" } },
    {
      role: "switch",
      name: "Collapse the sidebar by default",
      stores: { sidebarCollapsedByDefault: true },
    },
    { role: "switch", name: "Compact feed cards", stores: { compactFeedCards: true } },
    { role: "group", name: "Feed style", to: "Legacy", stores: { feedStyle: "legacy" } },
    { role: "group", name: "Default feed view", to: "Board", stores: { defaultFeedView: "grid" } },
    { role: "radiogroup", name: "Animations", to: "Reduced", stores: { motionPreference: "reduced" } },
  ],
  privacy: [{ role: "switch", name: "Hide off-limits from ORVIK", stores: { off_limits_hidden: false } }],
  notifications: [
    { role: "switch", name: "Connection alerts", stores: { connection_alerts: false } },
    {
      role: "combobox",
      name: "Interrupt me for",
      to: "Urgent and normal",
      stores: { proactive_interrupt: "normal" },
    },
    { role: "switch", name: "Push notifications", stores: { proactive_push: false } },
    { role: "switch", name: "Telegram", stores: { proactive_telegram: false } },
    { role: "switch", name: "Respect prayer times", stores: { proactive_prayer: true } },
    { role: "combobox", name: "City", to: "Al Ain", stores: { proactive_prayer_city: "al_ain" } },
    { role: "combobox", name: "Replies", to: "Off", stores: { proactive_level_replies: "off" } },
    {
      role: "combobox",
      name: "Promises",
      to: "Do it for me",
      stores: { proactive_level_promises: "auto" },
    },
    { role: "switch", name: "Weekly digest", stores: { weekly_enabled: false } },
  ],
  experimental: [
    { role: "group", name: "Reasoning view", to: "Extended", stores: { feedback_view: "extended" } },
    {
      role: "switch",
      name: "Generate PDFs with the HTML engine (experimental)",
      stores: { documents_pdf_engine: "html" },
    },
    { role: "group", name: "Slide deck engine", to: "Marp", stores: { documents_slides_engine: "marp" } },
    {
      role: "switch",
      name: "Display ORVIK MCP Directory in Sources",
      stores: { mcp_directory: "off" },
    },
    { role: "switch", name: "Spam check in Mail", stores: { mail_spam_analysis: "on" } },
    {
      role: "group",
      name: "Pinning and archiving chats",
      to: "Together with Telegram",
      stores: { messenger_pin_scope: "telegram" },
    },
    {
      role: "group",
      name: "Microphone button",
      to: "Voice to text",
      stores: { voice_input_mode: "dictation" },
    },
    { role: "switch", name: "Your Month. Wrapped", stores: { recap_wrapped: false } },
  ],
};

/**
 * Both uploads below send these bytes with the same type, so the file name alone makes the
 * difference between them.
 */
const pixel = Buffer.from(
  "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==",
  "base64",
);

/**
 * Reading, refusing and holding all use this path, so they have to stay in step.
 */
const preferencesPath = "/v1/me/preferences";

/** Changes a setting by keyboard alone. */
async function choose(control: Locator, role: Role, to = ""): Promise<void> {
  // The value may come from the table or from what the control showed before. For the second use,
  // the shown text has to be the exact name of a button, radio or option. A switch ignores it, and
  // another press turns it back.
  switch (role) {
    case "switch":
      return control.press("Space");
    case "group":
      return control.getByRole("button", { name: to, exact: true }).press("Enter");
    case "radiogroup":
      return control.getByRole("radio", { name: to, exact: true }).press("Space");
    case "combobox":
      await control.press("Enter");
      // Looks through the whole page, because an open list need not be drawn inside its combobox.
      return control.page().getByRole("option", { name: to, exact: true }).press("Enter");
    case "textbox":
      // Filling replaces the old text, so an empty value clears the field. Enter then saves it.
      await control.fill(to);
      return control.press("Enter");
  }
}

/** What a control says that is chosen. */
const shownBy = (control: Locator): Promise<string> =>
  control.evaluate((element) => {
    // A text field has to be read by its value, since its text content is empty.
    if (element instanceof HTMLInputElement) return element.value;
    const chosen = element.querySelector("[aria-pressed=true], [aria-checked=true]");
    // Tried in order: a switch gives "true" or "false", a radio the text of the label around it, a
    // group the text of its pressed button, and a combobox its own text. For "Feed style" the
    // result is "Legacy" once that is chosen.
    return element.ariaChecked ?? (chosen?.closest("label") ?? chosen ?? element).textContent;
  });

/**
 * An element contains itself, so this holds for a focused switch as well as for a group with the
 * focus on one of its buttons.
 */
const hasFocus = (control: Locator) =>
  control.evaluate((element) => element.contains(document.activeElement));

/**
 * Settings kept in the browser lie under "state" in one stored entry. With no entry yet, or no
 * state in it, the result is an empty object.
 */
const readDevice = (page: Page): Promise<object> =>
  page.evaluate(() => JSON.parse(localStorage.getItem("orvik-ui") ?? "{}").state ?? {});

/**
 * Asks the service directly, past the client, so a value that merely shows on the screen doesn't
 * pass for a saved one.
 */
async function readPreferences(page: Page, { url }: TestService, token: string): Promise<object> {
  const headers = { Authorization: `Bearer ${token}` };
  return (await page.request.get(url + preferencesPath, { headers })).json();
}

for (const [section, ofSection] of Object.entries(rows)) {
  test(`${section}: each choice is kept, a refused one is taken back, and the focus stays`, async ({
    page,
    service,
  }) => {
    const token = await enterAsMaya(page, service);
    await page.goto(`/chat?settings=${section}`);
    for (const { role, name, to, stores } of ofSection) {
      await test.step(name, async () => {
        const control = page.getByRole(role, { name, exact: true });
        // Some rows come up or become usable only after an earlier one has changed, and the old
        // value below has to be read from a control that is ready.
        await expect(control).toBeEnabled();
        const before = await shownBy(control);
        await choose(control, role, to);
        const [stored = "", value] = Object.entries(stores)[0] ?? [];
        // Puts both stores together, so a row needn't say where its value lives. A missing value
        // becomes null, which is also what the cleared "Office" expects.
        const read = async () => {
          const all = { ...(await readPreferences(page, service, token)), ...(await readDevice(page)) };
          return new Map(Object.entries(all)).get(stored) ?? null;
        };
        // The save runs on after the key press, so the stored value is polled. The screen is
        // compared after that.
        await expect.poll(read).toEqual(value);
        const after = await shownBy(control);
        expect(after).not.toBe(before);
        expect(await hasFocus(control)).toBe(true);
        // A value kept in the browser is never sent, so there is no refusal to test. This ends the
        // row's step, and the loop goes on with the next row.
        if (stored in (await readDevice(page))) return;

        // Limited to PATCH because the same path is also read, and those reads should still be
        // answered.
        service.controls.fail({
          path: preferencesPath,
          method: "PATCH",
          how: { kind: "refuse", status: 503 },
        });
        // Without the hold, the refusal could arrive before the screen is looked at, and the old
        // value might never be seen there.
        const refusal = await holdAnswer(page, preferencesPath);
        // Goes back to the old value, which shows at once and is then refused. "How you get
        // around" has to return to "Taxi", the last value that was saved, while a text field keeps
        // what was typed.
        await choose(control, role, before);
        await expect.poll(() => shownBy(control)).toBe(before);
        refusal.release();
        // Takes either wording. Messages from earlier rows may still stand, and more than one
        // match would fail the check without first().
        await expect(page.getByText(/^Couldn't save th(e|is) setting/).first()).toBeVisible();
        // What was typed isn't lost to a refusal.
        await expect.poll(() => shownBy(control)).toBe(role === "textbox" ? before : after);
        expect(await hasFocus(control)).toBe(true);
      });
    }
    await expectInOrder(page);
  });
}

test("a name is saved by itself, and one that is half typed waits", async ({ page, context, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=general");
  const name = page.getByRole("textbox", { name: "Name", exact: true });
  await name.fill("Nobody");
  await page.keyboard.press("Escape");
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // Going back opens the settings again. The saved name shows there, so closing them has neither
  // saved nor kept the half-typed one.
  await page.goBack();
  await expect(name).toHaveValue(cast.maya.name);
  await name.fill("Maya H.");
  // Moving between sections is different from closing: the unsaved name is still there on return.
  await button(page, "Appearance").click();
  await button(page, "Profile").click();
  await expect(name).toHaveValue("Maya H.");

  // Meanwhile another device has moved to another place.
  const other = await context.newPage();
  await other.goto("/chat?settings=general");
  await other.getByRole("combobox", { name: "Time zone" }).click();
  await other.getByPlaceholder("Search by city or offset").fill("Lisbon");
  await other.keyboard.press("Enter");
  await button(other, "Save").click();
  await expect(other.getByText("Changes saved")).toBeVisible();
  await lookAgain(page);
  // The page takes over the new time zone although a name is still being typed.
  await expect(page.getByRole("combobox", { name: "Time zone" })).toContainText("Europe/Lisbon");

  service.controls.fail({ path: "/v1/me", method: "PATCH", how: { kind: "refuse", status: 503 } });
  await name.press("Enter");
  await expect(page.getByRole("alert")).toContainText("Service unavailable.");
  // The wait is set up before the key is pressed, as the request could otherwise be gone before
  // anyone listens for it.
  const [request] = await Promise.all([
    page.waitForRequest((sent) => sent.method() === "PATCH"),
    name.press("Enter"),
  ]);
  // Just the changed field is sent. Sending the whole profile could put back an old time zone over
  // the one chosen on the other device.
  expect(request.postDataJSON()).toEqual({ display_name: "Maya H." });
  await expect(page.getByText("Changes saved")).toBeVisible();
  await expect(name).toBeFocused();
});

test("an address counts also when the settings are closed around it", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=general");
  const home = page.getByRole("textbox", { name: "Home" });
  await home.fill("  Marina Gate 2 ");
  // Enter is never pressed, so closing has to do the saving. The spaces around the address are
  // gone when it is read back.
  await page.keyboard.press("Escape");
  await expect(home).toHaveCount(0);
  // Loads everything anew, so the address read below can't come from what the page still had in
  // memory.
  await page.reload();
  await page.goto("/chat?settings=general");
  await expect(home).toHaveValue("Marina Gate 2");
});

test("the language and its digits are felt everywhere", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/calendar?view=month&settings=general");
  await expect(button(page, "Profile")).toBeFocused();
  await page.getByRole("combobox", { name: "Interface language" }).press("Enter");
  await page.getByRole("option", { name: "العربية" }).press("Enter");
  // The choice alone changes nothing yet. The language and the direction of the page follow once
  // it is saved.
  await expect(page.locator("html")).toHaveAttribute("lang", "en");
  await button(page, "Save").press("Enter");
  await expect(page.locator("html")).toHaveAttribute("dir", "rtl");

  // From here on the controls go by their Arabic names, so the English ones would no longer be
  // found.
  await button(page, "المظهر").press("Enter");
  await page.getByRole("button", { name: /^١٢٣/ }).press("Enter");
  await page.keyboard.press("Escape");
  const main = page.getByRole("main");
  await expect(main).toContainText("أكتوبر ٢٠٢٦");
  for (const screen of ["feed", "mail", "messenger", "integrations"]) {
    await page.goto(`/${screen}`);
    // Comes before the count because an empty page would pass that at once. In JavaScript \d
    // matches 0 to 9 and not Arabic digits, so the count finds elements whose whole text is a
    // Western number of up to four digits. Numbers inside longer text aren't covered.
    await expect(main).toContainText(/[٠-٩]/);
    await expect(main.getByText(/^\d{1,4}$/)).toHaveCount(0);
  }
});

test("a photo is checked, shown and taken away", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/chat?settings=general");
  const picker = page.getByLabel("Choose a profile photo");
  const photo = (name: string) => ({ name, mimeType: "image/png", buffer: pixel });
  // Refused for the ending of its name, although the type says PNG. The next file passes with its
  // ending in capitals, so case doesn't matter.
  await picker.setInputFiles(photo("photo.gif"));
  await expect(page.getByRole("alert")).toHaveText("Use a PNG, JPG or WebP.");
  await picker.setInputFiles(photo("Photo.PNG"));
  const pictures = page.locator("[data-slot=avatar] img");
  // The new photo has to show in two places, not just beside the picker, and the earlier alert has
  // to go.
  await expect(pictures).toHaveCount(2);
  await expect(page.getByRole("alert")).toHaveCount(0);
  await expectInOrder(page);

  await button(page, "Remove photo").press("Enter");
  await expect(pictures).toHaveCount(0);
  // After the photo is removed the focus moves to the button that can add one again, so a keyboard
  // user keeps their place.
  await expect(button(page, "Upload")).toBeFocused();
});
