/*
 * Drives the settings pages in a browser and checks what the test service ends up storing for the
 * signed-in user. `open` signs in, shows one settings section and hands back `stored` and `store`,
 * which talk to the service directly with the same token, so a test can compare the page with the
 * service or prepare a state without the page. `list`, `toggle` and `choose` find and work the
 * controls by their accessible names. Saving runs on after a key press, so stored values are
 * polled, not read once.
 */
import { expect, type Page } from "@playwright/test";
import { button, enterAsMaya, expectInOrder, test } from "./journey";
import type { TestService } from "./service";

const path = "/v1/me/preferences";

/**
 * Counts by path and method alone, so a PATCH made through `store` would look the same as one made
 * by the page. The test that uses it therefore changes its settings through the page.
 */
const changesSent = ({ controls }: TestService) =>
  controls.requests().filter((request) => request.path === path && request.method === "PATCH").length;

/** Signs Maya in and returns what the service has stored of her choices. */
async function open(page: Page, service: TestService, section: string) {
  // Signing in comes before the settings address is opened, and its token is kept for the requests
  // that bypass the page.
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  await page.goto(`/chat?settings=${section}`);
  return {
    headers,
    // Reads afresh on each call, which is what lets `expect.poll` repeat it until a save has
    // arrived.
    stored: async () => (await page.request.get(service.url + path, { headers })).json(),
    store: (data: object) => page.request.patch(service.url + path, { headers, data }),
  };
}

const list = (page: Page, name: string) => page.getByRole("combobox", { name, exact: true });
const toggle = (page: Page, name: string) => page.getByRole("switch", { name, exact: true });

/**
 * Works a list by keyboard alone: Enter opens it, and Enter on the option picks it. The option's
 * name may be a part of its text, but it must fit one option, or Playwright refuses the press.
 * Waiting for the focus to return to the list makes sure that it has closed before the next step.
 */
async function choose(page: Page, name: string, choice: string) {
  await list(page, name).press("Enter");
  await page.getByRole("option", { name: choice }).press("Enter");
  await expect(list(page, name)).toBeFocused();
}

test("when and how ORVIK speaks up is stored as it is chosen", async ({ page, service }) => {
  const { stored } = await open(page, service, "notifications");
  await choose(page, "Interrupt me for", "Urgent and normal");
  await choose(page, "Quiet hours start", "23:00");
  const cap = page.getByRole("slider", { name: "Interruptions a day" });
  // End jumps to the maximum and ArrowLeft takes one step back, so the outcome of 19 doesn't
  // depend on where the slider stood before.
  await cap.press("End");
  await cap.press("ArrowLeft");
  await expect(page.getByText("At most 19 a day")).toBeVisible();
  await choose(page, "Meeting soon card", "15 min");
  await toggle(page, "Internal meetings").press("Space");
  // The city can be chosen only while prayer times are respected, so this has to be checked before
  // the switch is pressed.
  await expect(list(page, "City")).toBeDisabled();
  await toggle(page, "Respect prayer times").press("Space");
  await choose(page, "City", "Al Ain");
  // Asr is pressed twice and so ends up as it began. Isha is pressed before Fajr, yet the stored
  // list must read fajr, isha: its order doesn't follow the presses.
  for (const prayer of ["Isha", "Fajr", "Asr", "Asr"]) await page.getByLabel(prayer).press("Space");
  await choose(page, "Promises", "Do it for me");
  await choose(page, "Day of the week", "Sunday");
  // Fields not named here are ignored, but a named array must match in length and order. Sunday is
  // stored as 6, which fits a week counted from Monday as 0.
  await expect.poll(stored).toMatchObject({
    proactive_interrupt: "normal",
    proactive_quiet_start: "23:00",
    proactive_daily_cap: 19,
    meeting_prep_minutes: 15,
    meeting_prep_internal: true,
    proactive_prayer: true,
    proactive_prayer_city: "al_ain",
    proactive_prayer_protect: ["fajr", "isha"],
    proactive_level_promises: "auto",
    weekly_day: 6,
  });
  await expectInOrder(page);

  // Choosing to be interrupted for nothing idles the controls that shape interruptions, while the
  // meeting card stays adjustable because it doesn't depend on that choice.
  await choose(page, "Interrupt me for", "Nothing");
  for (const idle of [list(page, "Quiet hours end"), cap, toggle(page, "Telegram")]) {
    await expect(idle).toBeDisabled();
  }
  await expect(list(page, "Meeting soon card")).toBeEnabled();
});

test("a time counts once it has been typed, and one that can't be saved waits for the next try", async ({
  page,
  service,
}) => {
  const { stored } = await open(page, service, "notifications");
  const time = page.getByLabel("Time", { exact: true });
  await time.focus();
  // The keys fill hour, minute and half of the day in turn. The field already holds 09:30 then,
  // but nothing may be sent before Enter.
  await page.keyboard.type("0930AM");
  await expect(time).toHaveValue("09:30");
  expect(changesSent(service)).toBe(0);
  await time.press("Enter");
  await expect.poll(stored).toMatchObject({ weekly_time: "09:30" });
  await expect(time).toBeFocused();

  await time.focus();
  // Emptying one part makes the whole value empty. Leaving the field in that state restores 09:30
  // and sends nothing, so the count stays at the one request that Enter made.
  await page.keyboard.press("Backspace");
  await expect(time).toHaveValue("");
  await list(page, "Day of the week").focus();
  await expect(time).toHaveValue("09:30");
  expect(changesSent(service)).toBe(1);

  // The refusal meets one request. What was typed stays in the field, so a second Enter, without
  // any new typing, has to send it again.
  service.controls.fail({ path, method: "PATCH", how: { kind: "refuse", status: 503 } });
  await time.fill("21:00");
  await time.press("Enter");
  await expect(page.getByText("Couldn't save the setting. Please try again.")).toBeVisible();
  await expect(time).toHaveValue("21:00");
  await time.press("Enter");
  await expect.poll(stored).toMatchObject({ weekly_time: "21:00" });

  // Closing the dialog with a time typed but not confirmed still saves it.
  await time.fill("21:15");
  await time.press("Escape");
  await expect(page.getByRole("dialog")).toBeHidden();
  await expect.poll(stored).toMatchObject({ weekly_time: "21:15" });
});

test("briefs are sent at once until the day's limit, and the wrap-up is told of too", async ({
  page,
  service,
}) => {
  const { stored, store } = await open(page, service, "general");
  const group = (name: string) => page.getByRole("region", { name, exact: true });
  // Several groups can have a button of this name, so it is looked for within its own region.
  const sendNow = (name: string) => group(name).getByRole("button", { name: "Send now" });
  await sendNow("Morning digest").press("Enter");
  await page.getByRole("button", { name: "Open", exact: true }).click();
  await expect(page).toHaveURL(/\/feed\/[^?]+$/);
  await expect(page.getByRole("heading", { name: /Good morning/ })).toBeVisible();

  await page.goto("/chat?settings=notifications");
  // The count covers all requests to the briefs path. The morning digest was the first, so the two
  // weekly ones bring it to 2 and then 3.
  for (const count of [2, 3]) {
    await sendNow("Weekly digest").click();
    const sent = () => service.controls.requests().filter((request) => request.path === "/v1/briefs");
    await expect.poll(() => sent().length).toBe(count);
    // The request is counted before its answer is back. Waiting for the button to be idle keeps
    // the next click from falling into the running send.
    await expect(sendNow("Weekly digest")).not.toHaveAttribute("aria-busy");
  }
  await sendNow("Weekly digest").click();
  await expect(page.getByText("That's three briefs today already — the next one tomorrow.")).toBeVisible();

  // Leaves a single kind in place before the page loads, so that switching the wrap-up on can be
  // seen to add its kind to the list and not replace it.
  await store({ push_kinds: ["approval"] });
  await page.goto("/chat?settings=general");
  await toggle(page, "Send the wrap-up").press("Space");
  await expect.poll(stored).toMatchObject({ wrapup_enabled: true, push_kinds: ["approval", "wrapup"] });
  await choose(page, "When to send it", "After Maghrib");
  await expect(group("Evening wrap-up").getByLabel("Time", { exact: true })).toBeHidden();
  // Three briefs have gone out by now, and the wrap-up is still sent.
  await sendNow("Evening wrap-up").click();
  await expect(page.getByText("Sent. It's in your Feed")).toBeVisible();
  // Once the digest no longer follows the day, it needs a fixed time: the field opens up and 08:00
  // is stored.
  await toggle(page, "Follow my day").press("Space");
  await expect(page.getByLabel("Delivery time")).toBeEnabled();
  await expect.poll(stored).toMatchObject({ wrapup_time: "after_maghrib", digest_time: "08:00" });
});

test("experiments are tried out and given up", async ({ page, service }) => {
  const { stored } = await open(page, service, "experimental");
  const warning = page.getByText("The reasoning is a rough draft");
  await button(page, "Extended").press("Enter");
  await expect(warning).toBeVisible();
  await button(page, "Marp").press("Enter");
  await button(page, "Together with Telegram").press("Enter");
  await button(page, "Voice to text").press("Enter");
  // One press flips each switch from where it stood, so some end up on and others off: the spam
  // check becomes "on", the directory "off" and the monthly story false. The patterns match the
  // start of names that go on with further text.
  for (const name of [/^Generate PDFs/, /^Display ORVIK MCP/, "Spam check in Mail", /^Your Month/]) {
    await page.getByRole("switch", { name }).press("Space");
  }
  await expect.poll(stored).toMatchObject({
    feedback_view: "extended",
    documents_slides_engine: "marp",
    messenger_pin_scope: "telegram",
    voice_input_mode: "dictation",
    documents_pdf_engine: "html",
    mcp_directory: "off",
    mail_spam_analysis: "on",
    recap_wrapped: false,
  });
  await expectInOrder(page);
  await button(page, "Default").press("Enter");
  await expect(warning).toBeHidden();
  await expect.poll(stored).toMatchObject({ feedback_view: "default" });
});

test("in a circle one's own choices are at hand, but no brief is sent from there", async ({
  page,
  service,
}) => {
  const { stored, headers } = await open(page, service, "notifications");
  // Seen here first, so that its absence within the circle says something.
  await expect(button(page, "Send now")).toBeVisible();
  const [{ id }] = await (await page.request.get(`${service.url}/v1/circles`, { headers })).json();
  await page.goto(`/chat?settings=notifications&circle=${id}`);
  await choose(page, "Follow-ups", "Just tell me");
  await expect.poll(stored).toMatchObject({ proactive_level_follow_ups: "tell" });
  // Checked after a choice has been stored from this page. A count of zero would also hold on a
  // page that hasn't been drawn yet.
  await expect(button(page, "Send now")).toHaveCount(0);
});

test("choices that can't be read say so, and are read again", async ({ page, service }) => {
  await enterAsMaya(page, service);
  // Set after signing in, and in force for every request the page makes to this path until it is
  // lifted, however often the page tries. It has to be gone before the button in the alert is
  // pressed.
  await page.route(`**${path}`, (route) => route.fulfill({ status: 503 }));
  await page.goto("/chat?settings=experimental");
  const failure = page.getByRole("alert").filter({ hasText: "Service unavailable" });
  await expect(failure).toBeVisible();
  await expect(button(page, "Extended")).toBeDisabled();
  await page.unroute(`**${path}`);
  await failure.getByRole("button").click();
  await expect(button(page, "Extended")).toBeEnabled();
  await expect(failure).toBeHidden();
});
