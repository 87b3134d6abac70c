/*
 * Plays a long day through feed, mail, chat, calendar and settings, and checks at its end that the
 * evening's wrap-up tells it rightly. Buttons and fields are found by the catalogue's texts in the
 * given language, while the sample letters, names and cards are the same in each. The steps can't
 * be reordered freely: the card sent off in the morning, the reminder noted offline and the
 * meeting moved in the afternoon are all looked for later.
 */
import { type Clock, expect, type Page } from "@playwright/test";
import type { Language } from "~/client/base/language";
import type { TextKey } from "~/client/i18n/catalogue";
import { cast } from "~/service/sample/cast";
import { button } from "./journey";
import type { TestService } from "./service";
import { watchSettling } from "./settle";
import { textsIn } from "./texts";

const { karim, lina, omar } = cast;

/** When the day begins, and the languages in which it is spent. */
export const earlyMorning = new Date("2026-10-14T08:00:00+04:00");
/**
 * Keeps the two literals for the type while still checking that each is a language of the client.
 */
export const languages = ["en", "ar"] as const satisfies readonly Language[];

interface Day {
  page: Page;
  service: TestService;
  language: Language;
  /** What the page takes for now. */
  clock: Clock;
  /** Notes a thought while nothing can be reached. What comes back has it filed once that is over. */
  captureOffline: (thought: string) => Promise<() => Promise<void>>;
}

/**
 * Maya's Wednesday from eight to seven: what is decided in the morning, done without a connection and moved in the
 * afternoon stands in the evening's wrap-up, and everything has happened once.
 */
export async function spendDay({ page, service, language, clock, captureOffline }: Day) {
  const text = textsIn(language);
  const settled = watchSettling(page);
  // Moves the page and the service by the same span, so that they agree on what time it is. The
  // page counts in milliseconds and the service in seconds: pass(60) gives 3,600,000 to one and
  // 3,600 to the other.
  async function pass(minutes: number) {
    // A request under way would run out of its time.
    await settled();
    await clock.fastForward(minutes * 60_000);
    service.controls.advanceClock(minutes * 60);
  }
  // Goes by the links in the page and not by loading an address, so it also works while the
  // connection is off.
  const open = (key: TextKey) => page.getByRole("link", { name: text(key), exact: true }).click();
  const sentTo = ({ email }: { email: string }) =>
    service.controls.mails(email).map(({ subject }) => subject);

  const digest = page.getByRole("dialog");
  // The name is kept for the evening, when the same card must stand among what was done.
  const oakCard = "Samir Aziz holds the oak until noon";
  const oak = digest.getByRole("article", { name: oakCard });
  await oak.getByRole("button", { name: text("mail:compose.send"), exact: true }).click();
  await expect(oak.getByText(text("feed:proactivity.proposals.done.reply_sent"))).toBeVisible();
  await button(page, text("feed:proactivity.startDay")).click();

  await pass(60);
  await open("common:nav.mail");
  await page.getByText("Re: Handover list, two questions left").first().click();
  await button(page, text("mail:reader.reply")).click();
  // A locator looks anew each time it is used, so this one also serves for the letter written in
  // the tunnel.
  const letter = page.getByRole("dialog");
  await letter.getByRole("textbox", { name: text("mail:compose.bodyLabel") }).fill("I sign for the keys.");
  await button(page, text("mail:compose.send")).click();
  await expect(letter).toBeHidden();
  // The whole list is compared, so a letter sent twice fails as much as one never sent.
  expect(sentTo(lina)).toEqual(["Re: Handover list, two questions left"]);

  await pass(60);
  await open("common:nav.newChat");
  const composer = page.getByRole("textbox", { name: text("chat:composer.placeholder") });
  await composer.fill("Send Omar the lighting plan");
  await composer.press("Enter");
  // Approving takes two steps: this opens a question, and the mail leaves after the yes in that
  // dialog.
  await page.getByText(text("chat:approval.approve"), { exact: true }).click();
  await page
    .getByRole("alertdialog")
    .getByRole("button", { name: text("chat:approval.approve") })
    .click();
  await expect(page.getByText("His electrician starts at seven.")).toBeVisible();
  expect(sentTo(omar)).toEqual(["Re: Lighting plan"]);

  // An hour in a tunnel.
  await page.context().setOffline(true);
  // The thought can't be filed yet. What comes back is called once the connection is there again.
  const fileThought = await captureOffline("Remind me to call Anna");
  await open("common:nav.mail");
  await button(page, text("mail:toolbar.compose")).click();
  await letter.getByRole("textbox", { name: text("mail:compose.toLabel") }).fill(karim.email);
  await letter.getByRole("textbox", { name: text("mail:compose.subjectLabel") }).fill("Tonight");
  await letter.getByRole("textbox", { name: text("mail:compose.bodyLabel") }).fill("Home at eight.");
  await button(page, text("mail:compose.send")).click();
  await expect(page.getByText(text("mail:compose.unanswered"))).toBeVisible();
  // The hour passes with the letter still open and unsent, so the second press must send what was
  // written before it.
  await pass(60);
  await page.context().setOffline(false);
  await button(page, text("mail:compose.send")).click();
  await expect(letter).toBeHidden();
  await fileThought();
  await expect(page.getByText("Reminder set: Call Anna")).toBeVisible();
  // Send was pressed twice, once without a connection, and still one letter may have arrived.
  expect(sentTo(karim)).toEqual(["Tonight"]);

  // The spans so far add up to three hours from 08:00, so these three more make it 14:00.
  await pass(180);
  await open("common:nav.calendar");
  await button(page, text("calendar:toolbar.week")).click();
  // A name given as text matches a part of the whole, so the meeting is still found when the time
  // in its name changes.
  const meeting = page.getByRole("button", {
    name: text("calendar:event.edit", { title: "Mrs Nasser, worktop" }),
  });
  await meeting.click();
  await page.getByLabel(text("calendar:editor.startLabel"), { exact: true }).fill("08:00");
  await page.getByLabel(text("calendar:editor.endLabel"), { exact: true }).fill("09:00");
  await button(page, text("calendar:editor.saveChanges")).click();
  await expect(meeting).toHaveAccessibleName(/08:00/);
  // The reminder was noted offline and sent again later, and it must stand in the calendar once.
  await expect(page.getByTitle(/Call Anna/)).toHaveCount(1);

  await pass(240);
  // The path is resolved against the current address, of which only the origin stays. Unlike open,
  // this loads the page anew and needs the connection.
  const visit = (path: string) => page.goto(new URL(path, page.url()).href);
  await visit("/chat?settings=general");
  const wrapup = page.getByRole("region", { name: text("settings:groups.wrapup"), exact: true });
  await wrapup.getByRole("switch", { name: text("settings:wrapup.enabledLabel") }).click();
  // The wrap-up is asked for by hand, so the day needn't hit the hour at which it would be sent by
  // itself.
  await wrapup.getByRole("button", { name: text("settings:digest.sendNow") }).click();
  await expect(page.getByText(text("settings:wrapup.sent"))).toBeVisible();
  await visit("/feed?q=wrap-up&done=true");
  await page.getByRole("link", { name: "Evening wrap-up, 14 October" }).click();
  const part = (key: TextKey) => page.getByRole("region", { name: text(key) });
  await expect(part("feed:wrapup.doneToday")).toContainText(oakCard);
  // The request was typed with "Omar" alone, while the wrap-up names the task with his full name.
  await expect(part("feed:wrapup.doneToday")).toContainText("Send Omar Farouk the lighting plan");
  // What was approved in the chat must not be listed as open as well.
  await expect(part("feed:wrapup.stillOpen")).not.toContainText("lighting plan");
  // The time has to come before the title, and it is the one set in the afternoon, so the wrap-up
  // must know of the move.
  await expect(part("feed:wrapup.tomorrow")).toContainText(/08:00.*Mrs Nasser, worktop/);
}
