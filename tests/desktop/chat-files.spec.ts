/*
 * Checks that a picture chosen from disk and a recording in an existing chat really load and play
 * inside the application's window, not merely that their controls appear.
 */
import { expect } from "@playwright/test";
import { button } from "../journey";
import { builtClient, signIn, test } from "./served-desk";

test("a picture and a recording that were sent get past what the window forbids its page", async ({
  desk,
  service,
}) => {
  service.controls.assistant.setPace(0);
  const { page } = await desk.start(builtClient);
  await signIn(page, service.samplePerson);
  // Waits for the chooser before the click, as the event could otherwise pass unnoticed.
  const [chooser] = await Promise.all([
    page.waitForEvent("filechooser"),
    button(page, "Attach a file").click(),
  ]);
  await chooser.setFiles("tests/kept/recap-en.png");
  const picture = button(page, "Open recap-en.png").getByRole("img", { includeHidden: true });
  // An image that failed to load has a natural width of 0.
  await expect(picture).not.toHaveJSProperty("naturalWidth", 0);

  await page.getByRole("link", { name: "Handover list for the Marina flat" }).click();
  const waveform = page.getByRole("slider", { name: "Playback progress" }).locator("path").last();
  // Counts distinct bar heights: "M0 1v4M3 1v4" gives one, so more than five means that real sound
  // was read.
  const heights = async () => new Set((await waveform.getAttribute("d"))?.match(/v[^M]+/g)).size;
  await expect.poll(heights).toBeGreaterThan(5);
  await button(page, "Play").click();
  await expect(button(page, "Pause")).toBeVisible();
});
