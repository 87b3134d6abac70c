/*
 * Tries the calendar in a real browser against a test service: writing, dragging, keyboard, touch,
 * refusals, lost answers and a change of clocks. Most tests compare two things, what the page
 * draws and what the service has stored. drawn() reads the first from a block's position, stored()
 * and storedTimes() read the second straight from the service. The page shows a change before the
 * service has answered, so stored values are mostly polled. drag() leaves the mouse button down,
 * so that a test can look at the event while it is held, and has to release it itself.
 */
import { expect, type Locator, type Page } from "@playwright/test";
import { presetGrants } from "~/service/circles/rights";
import { cast } from "~/service/sample/cast";
import { keepChoices } from "./browser";
import { fillWeek } from "./full-week";
import { button, enterAs, enterAsMaya, expectInOrder, lookAgain, test } from "./journey";
import type { TestService } from "./service";

const { maya, lina, huda } = cast;

/**
 * Has to be the height that the page gives an hour, since drags and readings are both reckoned
 * with it. A quarter of an hour is 12 px.
 */
const hourPx = 48;

/** An event among the hours, by its title in English. */
const block = (page: Page, title: string) => page.getByRole("button", { name: `Edit “${title}”, ` }).first();

/** From when to when an event is drawn, by the lines of the hours. */
const drawn = (event: Locator) =>
  event.evaluate((element: HTMLElement, hour) => {
    // 408 px are 8.5 hours, thus 510 minutes and "08:30".
    const timeAt = (pixels: number) => {
      const minutes = Math.round((pixels / hour) * 60);
      return [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, "0")).join(":");
    };
    // A block begins one pixel below its line. As a pixel is 1.25 minutes, it has to be taken off:
    // a top at 409 px is read as 408, which is 08:30.
    return [element.offsetTop - 1, element.offsetTop + element.offsetHeight].map(timeAt).join("–");
  }, hourPx);

/** Takes an event by the middle or by its lower edge. It is still held when this ends. */
async function drag(event: Locator, hours: number, edge: "middle" | "end" = "middle") {
  await event.scrollIntoViewIfNeeded();
  const box = await event.boundingBox();
  if (!box) throw new Error("The event can't be seen.");
  const { mouse } = event.page();
  const x = box.x + box.width / 2;
  // Three pixels above the lower edge the pointer takes hold of the edge, which changes the end
  // only.
  const y = box.y + (edge === "end" ? box.height - 3 : box.height / 2);
  await mouse.move(x, y);
  await mouse.down();
  // Goes there in steps, so that the page sees a movement and not a single jump. Negative hours
  // lead upwards, and 0 leaves the pointer where it is.
  await mouse.move(x, y + hours * hourPx, { steps: 5 });
}

async function write(page: Page, fields: Record<string, string>) {
  for (const [label, value] of Object.entries(fields)) {
    // Labels have to match in full, so that a short one such as "To" or "End" can't hit another
    // field that contains it.
    await page.getByLabel(label, { exact: true }).fill(value);
  }
}

/**
 * The first event of that title in the owner's calendars, or undefined if there is none.
 */
const stored = ({ controls }: TestService, title: string, owner = maya) =>
  controls
    .calendarOf(owner.email)
    .events()
    .find((event) => event.title === title);

/**
 * Without such an event both times are undefined, so a poll can go on asking instead of failing
 * with an error.
 */
const storedTimes = (service: TestService, title: string) => {
  const { start, end } = stored(service, title) ?? {};
  return [start, end];
};

/**
 * A time on a day of October 2026 in Dubai, written with its offset as the service stores it.
 */
const on = (day: string, time: string) => `2026-10-${day}T${time}:00+04:00`;

test("an event is written, moved, stretched, changed and deleted with the mouse", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  await page.goto("/calendar?view=week");
  await button(page, "New event").click();
  await write(page, { Title: "Grout boards", Date: "2026-10-17", Start: "08:30", End: "09:30" });
  await button(page, "Create").click();
  const event = block(page, "Grout boards");
  await expect(event).toBeVisible();
  expect(storedTimes(service, "Grout boards")).toEqual([on("17", "08:30"), on("17", "09:30")]);
  await expectInOrder(page);

  // 0.6 hours are 36 minutes and would lead to 09:06. The block has to snap to 09:00.
  await drag(event, 0.6);
  expect(await drawn(event)).toBe("09:00–10:00");
  // Escape gives up the drag while the button is still down. The release that follows must not
  // move the event either, or the next drag wouldn't start from 08:30.
  await page.keyboard.press("Escape");
  expect(await drawn(event)).toBe("08:30–09:30");
  await page.mouse.up();

  await drag(event, 0.6);
  await page.mouse.up();
  expect(await drawn(event)).toBe("09:00–10:00");
  await drag(event, 0.5, "end");
  // The accessible name has to follow while the edge is still held, not only after the release.
  await expect(event).toHaveAccessibleName(/09:00.*10:30/);
  await page.mouse.up();
  expect(await drawn(event)).toBe("09:00–10:30");
  await expect
    .poll(() => storedTimes(service, "Grout boards"))
    .toEqual([on("17", "09:00"), on("17", "10:30")]);

  // The lower edge alone opens nothing.
  await drag(event, 0, "end");
  await page.mouse.up();
  await event.click();
  await write(page, { Title: "Darker grout" });
  await button(page, "Save").click();
  await block(page, "Darker grout").click();
  await button(page, "Delete").click();
  // Deleting asks once more, in a dialog of its own with a button of the same name.
  await page.getByRole("alertdialog").getByRole("button", { name: "Delete" }).click();
  await expect(block(page, "Darker grout")).toBeHidden();
  await expect.poll(() => stored(service, "Darker grout")).toBeUndefined();
});

test("the keyboard reaches every event, and the editor's fields move it", async ({ page, service }) => {
  await enterAsMaya(page, service);
  fillWeek(service);
  await page.goto("/calendar?view=week");
  await block(page, "Caller 40").waitFor();

  // Whichever way one goes, no event is left out.
  const unreached = await page.evaluate(() => {
    const stops = [...document.querySelectorAll<HTMLElement>("[data-stop]")];
    // What Tab reaches and what contains events. Focusing such a surface is expected to hand the
    // focus on to one of its events, from which the arrow keys lead further.
    const surfaces = [...document.querySelectorAll<HTMLElement>("[tabindex='0']:has([data-stop])")];
    const reached = new Set(
      surfaces.map((surface) => {
        surface.focus();
        return document.activeElement as HTMLElement;
      }),
    );
    // A Set also hands out what is added while one goes through it. So this visits each newly
    // reached event in turn, and ends when no arrow leads to a new one.
    for (const stop of reached) {
      for (const key of ["ArrowUp", "ArrowDown", "ArrowLeft", "ArrowRight"]) {
        // The key before may have moved the focus, so each direction starts again from the same
        // event.
        stop.focus();
        // Has to bubble, so that a listener on an ancestor of the event hears it too.
        stop.dispatchEvent(new KeyboardEvent("keydown", { key, bubbles: true }));
        const { activeElement } = document;
        if (activeElement instanceof HTMLElement) reached.add(activeElement);
      }
    }
    // Titles instead of a number, so that a failure says which events were left out.
    return stops.filter((stop) => !reached.has(stop)).map(({ title }) => title);
  });
  expect(unreached).toEqual([]);

  await button(page, /^Sun\s*18/).focus();
  await page.keyboard.press("Tab");
  await expect(page.locator("[data-stop]:focus")).toBeVisible();
  await block(page, "Coffee with Lina").focus();
  await page.keyboard.press("Enter");
  // The focus lies on the dialog and not in a field, so a key typed too early writes nothing.
  await expect(page.getByRole("dialog"), "a stray key doesn't replace the title").toBeFocused();
  // Only the start is written. The end has to move along to 10:45, so that the event keeps its
  // half hour.
  await write(page, { Start: "10:15" });
  await page.keyboard.press("Enter");
  // After saving, the focus has to be back on the event, or the keyboard would have lost its
  // place.
  await expect(block(page, "Coffee with Lina")).toBeFocused();
  expect(await drawn(block(page, "Coffee with Lina"))).toBe("10:15–10:45");
  expect(storedTimes(service, "Coffee with Lina")).toEqual([on("14", "10:15"), on("14", "10:45")]);
});

test("events of two calendars that share an identifier are moved, renamed and deleted each alone", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  const { add, events } = service.controls.calendarOf(maya.email);
  // Both events bear this identifier, so only the provider tells them apart. A page that went by
  // the identifier alone would change both.
  const inner = { name: "7" };
  add({ title: "Night pour", start: on("15", "22:00"), end: on("16", "02:00"), inner });
  add({ title: "Stone fair", start: on("13", "09:00"), end: on("15", "17:00"), provider: "outlook", inner });
  const slowly = { kind: "delay", ms: 1000 } as const;
  // With a second's delay on each answer, the columns have to show a change from the page's own
  // knowledge.
  for (const provider of ["google", "outlook"]) {
    service.controls.fail({ path: `/v1/calendar/events/${provider}/7`, times: 9, how: slowly });
  }
  await page.goto("/calendar?view=week");
  /** What the columns say, before the calendars have answered. */
  const expectShown = (...titles: string[]) =>
    expect
      .poll(() =>
        page
          .locator("[data-stop]")
          .evaluateAll((stops: HTMLElement[]) =>
            stops.map(({ title }) => title).filter((title) => /pour|fair/.test(title)),
          ),
      )
      .toEqual(titles);
  // The fair lasts from the 13th to the 15th and is drawn once in each of three columns. The pour
  // goes past midnight and is drawn in two.
  const fair = Array(3).fill("09:00–17:00 Stone fair");
  await expectShown(...fair, ...Array(2).fill("22:00–02:00 Night pour"));

  await drag(block(page, "Night pour"), -2.5);
  // Two and a half hours earlier the pour ends at 23:30, before midnight, so its second block has
  // to go.
  await expectShown(...fair, "19:30–23:30 Night pour");
  await page.mouse.up();
  await expectShown(...fair, "19:30–23:30 Night pour");
  await expect.poll(() => storedTimes(service, "Night pour")).toEqual([on("15", "19:30"), on("15", "23:30")]);

  await block(page, "Stone fair").click();
  await write(page, { Title: "Marble fair" });
  await button(page, "Save").click();
  const marble = Array(3).fill("09:00–17:00 Marble fair");
  await expectShown(...marble, "19:30–23:30 Night pour");
  await expect(page.getByRole("dialog")).toBeHidden();

  await block(page, "Night pour").click();
  await button(page, "Delete").click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Delete" }).click();
  await expectShown(...marble);
  await expect.poll(() => stored(service, "Night pour")).toBeUndefined();
  // One event with this identifier is left, and it bears the new title: renaming and deleting have
  // each met their own.
  expect(events().filter((event) => event.inner?.name === "7")).toMatchObject([{ title: "Marble fair" }]);
});

test("a drag ends where the pointer is, also when the hours move below it", async ({ page, service }) => {
  await enterAsMaya(page, service);
  const { add } = service.controls.calendarOf(maya.email);
  await page.goto("/calendar?view=week");
  const event = block(page, "Joinery quotes");
  await drag(event, 1);
  // Where the event lies while it is held. The pointer doesn't move from here on, so the block has
  // to stay near this height.
  const held = await event.boundingBox();
  const expectBelowPointer = () =>
    expect
      .poll(async () => Math.abs(((await event.boundingBox())?.y ?? 0) - (held?.y ?? 0)))
      .toBeLessThan(hourPx / 4);

  // Scrolls the hours by three under a resting pointer. With the hour already dragged, the event
  // goes from 09:15 to 13:15.
  await page.mouse.wheel(0, 3 * hourPx);
  await expect.poll(() => drawn(event)).toBe("13:15–14:45");
  await expectBelowPointer();
  // Events that last all day take room above the hours and can push them down. The held event has
  // to keep both its time and its place below the pointer.
  for (const title of ["Stone fair", "Holiday", "Inventory"]) {
    add({ title, start: "2026-10-14", end: "2026-10-15", all_day: true });
  }
  await lookAgain(page);
  // The release has to wait for these events to be drawn, or the test would end the drag before
  // anything had shifted.
  await expect(button(page, "Edit “Inventory”")).toBeVisible();
  await page.mouse.up();
  await expectBelowPointer();
  await expect
    .poll(() => storedTimes(service, "Joinery quotes"))
    .toEqual([on("14", "13:15"), on("14", "14:45")]);
});

test("a new title leaves no event a minute longer or shorter", async ({ page, service }) => {
  await enterAsMaya(page, service);
  const { add, events } = service.controls.calendarOf(maya.email);
  // Goes over two midnights and ends at 07:05, off the quarters to which a drag snaps, so rounding
  // in the editor would show.
  add({ title: "Stone fair", start: on("15", "20:15"), end: on("17", "07:05"), provider: "outlook" });
  // Compares moments and not texts, so the same time written with another offset counts as equal.
  const times = () =>
    events().map(({ id, start, end }) => [id, Date.parse(start), Date.parse(end)].join(" "));
  const before = times();
  await page.goto("/calendar?view=week");
  for (const title of ["Turtles, Ras al Jinz", "Stone fair", "Muscat", "Joinery quotes"]) {
    // Asks for less than block() does, which wants a comma after the title. So events whose name
    // ends with the title are found as well.
    await page
      .getByRole("button", { name: `Edit “${title}”` })
      .first()
      .click();
    await write(page, { Title: `${title}!` });
    await button(page, "Save").click();
    await expect.poll(() => events().some((event) => event.title === `${title}!`)).toBe(true);
    // The next event can be clicked only when the editor is out of the way.
    await expect(page.getByRole("dialog")).toBeHidden();
  }
  expect(times()).toEqual(before);
});

test("a refused change puts the event back and says why", async ({ page, service }) => {
  await enterAsMaya(page, service);
  await page.goto("/calendar?view=week");
  const event = block(page, "Nasser kitchen plan");
  await event.waitFor();
  const { id = "" } = stored(service, "Nasser kitchen plan") ?? {};
  // The refusal comes after half a second, which leaves time to see the event at its new place
  // before it goes back.
  const refusal = { kind: "refuse", status: 409, code: "calendar_failed", afterMs: 500 } as const;
  service.controls.fail({ path: `/v1/calendar/events/outlook/${id}`, method: "PATCH", how: refusal });
  await drag(event, 2);
  await page.mouse.up();
  // Shown at once, two hours later than before, while the service hasn't answered yet.
  expect(await drawn(event)).toBe("13:00–15:00");
  await expect(page.getByText("The calendar didn't take the change")).toBeVisible();
  await expect.poll(() => drawn(event)).toBe("11:00–13:00");

  // Of two moves in a row the second counts, also when the first takes longer.
  const delay = { kind: "delay", ms: 700 } as const;
  service.controls.fail({ path: `/v1/calendar/events/outlook/${id}`, method: "PATCH", how: delay });
  // From 11:00 the first move leads to 12:00 and the second to 10:00. If the late first answer
  // won, the event would end up at 12:00.
  for (const hours of [1, -2]) {
    await drag(event, hours);
    await page.mouse.up();
  }
  await expect.poll(() => storedTimes(service, "Nasser kitchen plan")[0]).toBe(on("15", "10:00"));
  expect(await drawn(event)).toBe("10:00–12:00");
});

test("an event whose answer was lost counts as written when its own calendar has it", async ({
  page,
  service,
}) => {
  await enterAsMaya(page, service);
  const { add, events } = service.controls.calendarOf(maya.email);
  const times = { start: on("17", "08:30"), end: on("17", "09:30") };
  // The same title and times in the other calendar. The page must not take this event for the one
  // it is trying to write.
  add({ title: "Grout boards", ...times, provider: "outlook" });
  await page.goto("/calendar?view=week");
  await button(page, "New event").click();
  await write(page, { Title: "Grout boards", Date: "2026-10-17", Start: "08:30", End: "09:30" });
  const path = "/v1/calendar/events";
  // The first attempt is refused and nothing is written, so the editor has to stay open although
  // Outlook has an event just like it.
  service.controls.fail({ path, method: "POST", how: { kind: "refuse", status: 503 } });
  // The second attempt is written, but its answer breaks off. The editor may close, since the
  // event is now found in its own calendar.
  service.controls.fail({ path, method: "POST", how: { kind: "cut-body" } });
  const editor = page.getByRole("dialog", { name: "New event" });
  await button(page, "Create").click();
  await expect(page.locator("[data-sonner-toast]")).toBeVisible();
  await expect(editor).toBeVisible();
  await button(page, "Create").click();
  await expect(editor).toBeHidden();
  const written = events().filter(({ title }) => title === "Grout boards");
  // One event per calendar: the attempts have neither left it out nor written it twice.
  expect(written.map(({ provider }) => provider)).toEqual(["outlook", "google"]);
});

test("clearing some days says how many events stayed", async ({ page, service }) => {
  await enterAsMaya(page, service);
  const { add, setStatus } = service.controls.calendarOf(maya.email);
  // An event that the calendar won't let go, so that the message has a failure to count.
  add({
    title: "Immovable",
    start: on("17", "15:00"),
    end: on("17", "16:00"),
    inner: { isStubborn: true },
  });
  await page.goto("/calendar?view=week");
  await button(page, "Clear").click();
  // Both days count, so this clears Saturday and Sunday.
  await write(page, { From: "2026-10-17", "To (inclusive)": "2026-10-18" });
  await button(page, "Delete events").click();
  await expect(page.getByText("Deleted 6 events. Failed: 1.")).toBeVisible();
  await expect(block(page, "Immovable")).toBeVisible();
  await expect(block(page, "Morning swim")).toBeHidden();
  await expect(block(page, "Report")).toBeVisible();

  // A calendar in error gives no events, so "Report" goes while "Tiles" stays, and the page has to
  // name the calendar that is missing.
  setStatus("outlook", "error");
  await page.reload();
  await expect(page.getByText("Outlook Calendar (error)")).toBeVisible();
  await expect(block(page, "Tiles")).toBeVisible();
  await expect(block(page, "Report")).toBeHidden();
});

test("a member writes in the owner's name until that is refused, and then prepares the same", async ({
  page,
  service,
}) => {
  // enterAs() also yields a token, with which the test asks the service directly for the circle's
  // id.
  const headers = { Authorization: `Bearer ${await enterAs(page, service, lina)}` };
  const [{ id }] = await (await page.request.get("/v1/circles", { headers })).json();
  await page.goto(`/calendar?view=week&circle=${id}`);
  await button(page, "New event").click();
  await write(page, { Title: "Grout boards", Start: "08:00", End: "09:00" });
  await expect(page.getByText(`Sends as ${maya.name}`)).toBeVisible();
  await button(page, "Create").click();
  await expect(block(page, "Grout boards")).toBeVisible();

  await block(page, "Grout boards").click();
  await write(page, { Location: "By daylight" });
  // The rights change while the editor is open. The page learns of it only from the refusal when
  // it saves, and has to offer preparing the change instead.
  service.controls.storeAccess(lina.email, { preset: "assistant", grants: presetGrants.assistant });
  await button(page, "Save").click();
  await expect(page.getByText(`Sending as ${maya.name} isn't available now.`)).toBeVisible();
  await button(page, `Prepare for ${maya.name}`).click();
  await expect(page.getByText(`Prepared. It's waiting for ${maya.name}.`)).toBeVisible();
  // What is prepared waits for the owner, so the stored event must not have the new location yet.
  expect(stored(service, "Grout boards")?.location).toBe("");
});

test("the offer to invite guests waits until nobody types, and no key meant for the text answers it", async ({
  page,
  service,
}) => {
  service.controls.assistant.setPace(0);
  await enterAsMaya(page, service);
  await page.goto("/chat");
  const composer = page.getByRole("textbox", { name: "Ask ORVIK anything…" });
  await composer.fill("Plan a look at the terrazzo with Mrs Nasser");
  await composer.press("Enter");
  await page.getByText("Nobody is invited yet").waitFor();
  const next = "And which grout goes with it?";
  // Typed slowly, so that the offer falls due while someone is still writing. The whole text in
  // the field shows that it has taken no key.
  await composer.pressSequentially(next, { delay: 50 });
  await expect(composer).toHaveValue(next);

  const offer = page.getByRole("dialog", { name: "Invites not sent" });
  await expect(offer.getByRole("listitem")).toHaveText([/Huda Nasser/, /Lina Saab/]);
  // These two keys would press a focused button. Right after the offer has come they may still be
  // meant for the text, so they must neither send nor close anything.
  await page.keyboard.press("Space");
  await page.keyboard.press("Enter");
  await expect(offer).toBeVisible();
  expect(service.controls.mails(huda.email)).toEqual([]);
  await button(page, "Send to Google Calendar").click();
  await expect(offer).toBeHidden();
  expect(service.controls.mails(huda.email)).toMatchObject([{ subject: /terrazzo/ }]);
  // Neither the stray keys nor the answer to the offer may have changed what was being written.
  await expect(composer).toHaveValue(next);
});

test.describe("by touch", () => {
  test.use({ hasTouch: true, viewport: { width: 390, height: 780 } });

  test("a finger that rests takes an event along, and a swipe scrolls the hours", async ({
    page,
    service,
  }) => {
    await enterAsMaya(page, service);
    await page.goto("/calendar?view=day");
    const event = block(page, "Joinery quotes");
    // Playwright's own touchscreen only taps, so longer touches are sent through the browser's
    // protocol.
    const session = await page.context().newCDPSession(page);
    // Touches the event's middle, moves by the given hours and lets go. `rest` runs between
    // touching and moving: with it the finger waits long enough to take hold, without it the touch
    // is a swipe.
    async function touch(hours: number, rest?: () => Promise<void>) {
      const box = await event.boundingBox();
      if (!box) throw new Error("The event can't be seen.");
      const x = box.x + box.width / 2;
      const y = box.y + box.height / 2;
      const send = (type: "touchStart" | "touchMove" | "touchEnd", part?: number) =>
        session.send("Input.dispatchTouchEvent", {
          type,
          touchPoints: part === undefined ? [] : [{ x, y: y + part * hours * hourPx }],
        });
      await send("touchStart", 0);
      await rest?.();
      for (const part of [0.2, 0.4, 0.6, 0.8, 1]) await send("touchMove", part);
      await send("touchEnd");
    }

    await touch(1, () => expect(event, "the finger has taken hold").toHaveAttribute("data-dragged"));
    await expect.poll(() => storedTimes(service, "Joinery quotes")[0]).toBe(on("14", "10:15"));
    expect(await drawn(event)).toBe("10:15–11:45");

    const before = await event.boundingBox();
    // Without a rest the same movement scrolls: the event goes up on the screen, but its time
    // stays.
    await touch(-1);
    await expect.poll(async () => (await event.boundingBox())?.y).toBeLessThan((before?.y ?? 0) - 20);
    expect(await drawn(event)).toBe("10:15–11:45");
  });
});

/**
 * In Berlin the clocks go from 02:00 to 03:00 at 01:00 UTC that day. The event lasts 90 minutes
 * but is drawn from 01:30 to 04:00, and in Dubai from 04:30 to 06:00.
 */
const clockChange = { start: "2026-03-29T00:30:00Z", end: "2026-03-29T02:00:00Z" };
/**
 * The hours are chosen so that the event begins at 05:00 in each place: 01:30 and 3.5 hours, or
 * 04:30 and half an hour.
 */
const places = [
  { timezoneId: "Europe/Berlin", language: "en", offset: "+02:00", from: "01:30–04:00", hours: 3.5 },
  { timezoneId: "Asia/Dubai", language: "en", offset: "+04:00", from: "04:30–06:00", hours: 0.5 },
  { timezoneId: "Europe/Berlin", language: "ar", offset: "+02:00", from: "01:30–04:00", hours: 3.5 },
] as const;

for (const { timezoneId, language, offset, from, hours } of places) {
  test.describe(`in ${timezoneId}, in ${language}`, () => {
    // "Now" lies on the day of the change, so the day view opens on it without going there first.
    test.use({ now: new Date("2026-03-29T08:00:00Z"), timezoneId });

    test("block, label and request agree on the day on which Europe's clocks change", async ({
      page,
      service,
    }) => {
      const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
      await page.request.patch("/v1/me", { headers, data: { language } });
      // The device gets the same language as the account in the line above, and Arabic digits,
      // which the label in Arabic is checked for.
      await keepChoices(page, { language, arabicDigits: "arab" });
      service.controls.calendarOf(maya.email).add({ title: "Night train", ...clockChange });
      await page.goto("/calendar?view=day");
      // Found by the end of its title attribute, since block() looks for an English name.
      const event = page.locator("[data-stop][title$='Night train']");
      await expect.poll(() => drawn(event)).toBe(from);

      // Waiting begins before the drag and is awaited only after the release, so the request can't
      // slip by in between.
      const request = page.waitForRequest((one) => one.method() === "PATCH");
      await drag(event, hours);
      const label = { en: /05:00.*06:30/, ar: /٠٥:٠٠.*٠٦:٣٠/ }[language];
      await expect(event).toHaveAccessibleName(label);
      // After the move it is drawn with its true 90 minutes, no longer with the skipped hour in
      // between.
      expect(await drawn(event)).toBe("05:00–06:30");
      await page.mouse.up();
      // The request carries local times with the offset valid after the change. In Berlin that is
      // +02:00, although the event began at +01:00 before.
      expect((await request).postDataJSON()).toEqual({
        start: `2026-03-29T05:00:00${offset}`,
        end: `2026-03-29T06:30:00${offset}`,
        all_day: false,
      });
      // Looked at once more after the request, so that sending it hasn't shifted block or label.
      expect(await drawn(event)).toBe("05:00–06:30");
      await expect(event).toHaveAccessibleName(label);
    });
  });
}
