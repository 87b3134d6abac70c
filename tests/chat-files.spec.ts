/*
 * Checks how a chat shows, plays and saves the files in its messages, and what it says when one
 * can't be loaded. Files come in two ways: the assistant's answer brings them after a question
 * typed on the page, or `openSent` posts them over HTTP and then opens the finished chat. A file's
 * name leads to its id, its download path and its button, so the tests pass names around. Refusals
 * are set up before the page asks for the file.
 */
import { expect, type Page } from "@playwright/test";
import { say } from "~/service/chat/beats";
import { idOf } from "~/service/core/ids";
import { button, composer, enterAsMaya, expectInOrder, messages, test } from "./journey";
import type { TestService } from "./service";

const [picture, recording, paper, list] = [
  "Green with darker grout.png",
  "Lina on the grout.wav",
  "Quote 2231.pdf",
  "Tile stock.csv",
] as const;
const downloadOf = (name: string) => `/v1/media/${idOf("file", name)}/download`;

/** Presses what downloads a file, by keyboard, and gives the name under which it is saved. */
async function download(page: Page, name: string) {
  // The wait is listed first, so it has begun when the key is pressed and can't miss the download.
  const [saved] = await Promise.all([
    page.waitForEvent("download"),
    button(page, `Download ${name}`).press("Enter"),
  ]);
  return saved.suggestedFilename();
}

test("an answer's files are saved when they are wanted, and nothing of them is loaded before", async ({
  page,
  service,
}) => {
  service.controls.assistant.setPace(0);
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await composer(page).fill("Show me the darker grout");
  await page.keyboard.press("Enter");
  await expect(button(page, `Download ${paper}`)).toBeVisible();
  await expectInOrder(page);
  // The buttons are there, but no file has been asked for yet.
  expect(service.controls.requests().filter(({ path }) => path.endsWith("/download"))).toEqual([]);
  // One after another, so that each download is matched with its own name. The list is kept for
  // the refusal below.
  for (const name of [picture, recording, paper]) expect(await download(page, name)).toBe(name);

  service.controls.fail({ path: downloadOf(list), method: "GET", how: { kind: "refuse", status: 500 } });
  await button(page, `Download ${list}`).click();
  await expect(page.getByText("Couldn't download the file")).toBeVisible();
});

/** Opens a chat in which somebody has sent these files, each with a message. A recording says what its message does. */
async function openSent(page: Page, service: TestService, files: readonly string[]) {
  service.controls.assistant.setPace(0);
  const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
  const begun = await page.request.post("/v1/conversations", {
    headers: { ...headers, "Idempotency-Key": "chat" },
    data: {},
  });
  const { id } = await begun.json();
  for (const [place, name] of files.entries()) {
    const file = idOf("file", name);
    // A picture has no transcript, so its message falls back to "Look".
    const { transcript } = await (await page.request.get(`/v1/media/${file}`, { headers })).json();
    // Sends the message anew at each call, but with the same key for the same place, such as
    // "message 0". Repeated tries are thus marked as one message.
    const send = () =>
      page.request.post(`/v1/conversations/${id}/messages`, {
        headers: { ...headers, "Idempotency-Key": `message ${place}` },
        data: { text: transcript ?? "Look", attachments: [file] },
      });
    // The assistant's answer is planned before the message that calls for it is sent.
    service.controls.assistant.plan(say("I see."));
    // The answer before it may still be on its way.
    await expect.poll(async () => (await send()).status()).toBe(202);
  }
  await page.goto(`/chat/${id}`);
}

/**
 * Matches the slider of every recording on the page, so with several of them it only serves as a
 * filter.
 */
const position = (page: Page) => page.getByRole("slider", { name: "Playback progress" });

test("a picture that was sent opens, and a recording plays", async ({ page, service }) => {
  await openSent(page, service, [picture, recording]);
  await expect(position(page)).toBeVisible();
  await expectInOrder(page);

  const thumbnail = button(page, `Open ${picture}`);
  await thumbnail.press("Enter");
  // An image that failed to load would have a natural width of 0, so this proves that the picture
  // itself has arrived.
  await expect(page.getByRole("dialog", { name: picture }).getByRole("img")).toHaveJSProperty(
    "naturalWidth",
    480,
  );
  await expectInOrder(page);
  expect(await download(page, picture)).toBe(picture);
  await page.keyboard.press("Escape");
  // Closing the picture gives the focus back to what opened it, so keyboard users keep their
  // place.
  await expect(thumbnail).toBeFocused();

  await button(page, "Play").press("Enter");
  await expect(button(page, "Pause")).toBeFocused();
  await page.keyboard.press("Tab");
  await expect(position(page)).toBeFocused();
  // The string only sets the number of presses: ten characters, ten steps forward, which must
  // bring the position past 49.
  for (const _ of "half of it") await page.keyboard.press("ArrowRight");
  await expect
    .poll(async () => Number(await position(page).getAttribute("aria-valuenow")))
    .toBeGreaterThan(49);
  // Nobody presses Pause: the recording runs to its end, and the player goes back to the start.
  await expect(button(page, "Play")).toBeVisible();
  await expect(position(page)).toHaveAttribute("aria-valuenow", "0");
});

test("one recording is heard at a time, and one is decoded at a time", async ({ page, service }) => {
  // Runs before the page's own scripts, so every decoding goes through the counter.
  await page.addInitScript(() => {
    const { decodeAudioData } = BaseAudioContext.prototype;
    const decoding = { now: 0, most: 0 };
    // A `function` and not an arrow, because the original method needs the audio context as its
    // `this`.
    BaseAudioContext.prototype.decodeAudioData = async function (...given) {
      decoding.now += 1;
      // Keeps the peak. If a second decoding began before the first ended, `now` would reach 2 and
      // `most` would stay there.
      decoding.most = Math.max(decoding.most, decoding.now);
      const audio = await decodeAudioData.apply(this, given);
      decoding.now -= 1;
      // The test runs outside the page, so the peak is left on the root element, where it reads as
      // `data-decoded-at-once`.
      document.documentElement.dataset.decodedAtOnce = String(decoding.most);
      return audio;
    };
  });
  // The same file four times, each in a message of its own, so four players want their sound at
  // once.
  await openSent(page, service, Array<string>(4).fill(recording));
  const recordings = messages(page)
    .locator("[data-message]")
    .filter({ has: position(page) });
  await recordings.first().getByRole("button", { name: "Play" }).click();
  await recordings.last().getByRole("button", { name: "Play" }).click();
  // Starting the last has stopped the first: only one button says Pause, and it is the last one's.
  await expect(button(page, "Pause")).toHaveCount(1);
  await expect(recordings.last().getByRole("button", { name: "Pause" })).toBeVisible();
  await expect(page.locator("html")).toHaveAttribute("data-decoded-at-once", "1");
});

test("a picture and a recording that can't be loaded say so", async ({ page, service }) => {
  const refuse = (name: string, status: number) =>
    service.controls.fail({ path: downloadOf(name), method: "GET", how: { kind: "refuse", status } });
  // Set before the chat is opened, because previews and recordings are loaded without a press.
  refuse(picture, 500);
  refuse(recording, 404);
  await openSent(page, service, [picture, recording]);
  await expect(page.getByRole("img", { name: "Couldn't load the preview" })).toBeVisible();
  await expect(page.getByText("Couldn't load the recording")).toBeVisible();
  await expectInOrder(page);
});
