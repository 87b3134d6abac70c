import { expect, type Page } from "@playwright/test";
import { say } from "~/service/chat/beats";
import { fileLink } from "~/service/chat/markdown";
import { idOf } from "~/service/core/ids";
import { button, enterAsMaya, expectInOrder, test } from "./journey";
import type { TestService } from "./service";

const position = (page: Page) => page.getByRole("slider", { name: "Playback progress" });

async function ask(page: Page, service: TestService, question: string) {
  service.controls.assistant.setPace(0);
  await enterAsMaya(page, service);
  await page.goto("/chat");
  await page.getByRole("textbox", { name: "Ask ORVIK anything…" }).fill(question);
  await page.keyboard.press("Enter");
}

/** Presses what downloads a file, by keyboard, and gives the name under which it is saved. */
async function download(page: Page, name: string) {
  const [saved] = await Promise.all([
    page.waitForEvent("download"),
    button(page, `Download ${name}`).press("Enter"),
  ]);
  return saved.suggestedFilename();
}

test("an answer's picture opens, its recording plays, and its papers are saved", async ({
  page,
  service,
}) => {
  await ask(page, service, "Show me the darker grout");
  await expect(position(page)).toBeVisible();
  await expectInOrder(page);

  const picture = button(page, "Open Green with darker grout.png");
  await picture.press("Enter");
  const viewer = page.getByRole("dialog", { name: "Green with darker grout.png" });
  await expect(viewer.getByRole("img")).toHaveJSProperty("naturalWidth", 480);
  await expectInOrder(page);
  expect(await download(page, "Green with darker grout.png")).toBe("Green with darker grout.png");
  await page.keyboard.press("Escape");
  await expect(picture).toBeFocused();

  await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await expect(button(page, "Pause")).toBeFocused();
  await page.keyboard.press("Tab");
  await expect(position(page)).toBeFocused();
  for (const _ of "half of it") await page.keyboard.press("ArrowRight");
  await expect
    .poll(async () => Number(await position(page).getAttribute("aria-valuenow")))
    .toBeGreaterThan(49);
  await expect(button(page, "Play")).toBeVisible();
  await expect(position(page)).toHaveAttribute("aria-valuenow", "0");

  expect(await download(page, "Quote 2231.pdf")).toBe("Quote 2231.pdf");
});

test("one recording is heard at a time, and one is decoded at a time", async ({ page, service }) => {
  await page.addInitScript(() => {
    const { decodeAudioData } = BaseAudioContext.prototype;
    const decoding = { now: 0, most: 0 };
    BaseAudioContext.prototype.decodeAudioData = async function (...given) {
      decoding.now += 1;
      decoding.most = Math.max(decoding.most, decoding.now);
      const audio = await decodeAudioData.apply(this, given);
      decoding.now -= 1;
      document.documentElement.dataset.decodedAtOnce = String(decoding.most);
      return audio;
    };
  });
  service.controls.assistant.plan(say(...Array<string>(6).fill(fileLink("Lina on the grout.wav"))));
  await ask(page, service, "What did Lina say?");
  const recordings = page.getByRole("figure");
  await recordings.first().getByRole("button", { name: "Play" }).click();
  await recordings.last().getByRole("button", { name: "Play" }).click();
  await expect(button(page, "Pause")).toHaveCount(1);
  await expect(recordings.last().getByRole("button", { name: "Pause" })).toBeVisible();
  await expect(page.locator("html")).toHaveAttribute("data-decoded-at-once", "1");
});

test("files that can't be loaded say so, and can be asked for again", async ({ page, service }) => {
  const refuse = (name: string, how: { status: number }) =>
    service.controls.fail({
      path: `/v1/media/${idOf("file", name)}/download`,
      method: "GET",
      how: { kind: "refuse", ...how },
    });
  refuse("Green with darker grout.png", { status: 500 });
  refuse("Lina on the grout.wav", { status: 404 });
  await ask(page, service, "Show me the darker grout");
  await expect(page.getByRole("img", { name: "Couldn't load the preview" })).toBeVisible();
  await expect(page.getByText("Couldn't load the recording")).toBeVisible();
  await expectInOrder(page);
  expect(await download(page, "Green with darker grout.png")).toBe("Green with darker grout.png");

  refuse("Tile stock.csv", { status: 500 });
  await button(page, "Download Tile stock.csv").click();
  await expect(page.getByText("Couldn't download the file")).toBeVisible();
});
