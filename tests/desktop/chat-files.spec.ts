import { expect } from "@playwright/test";
import { button } from "../journey";
import { builtClient, signIn, test } from "./served-desk";

test("an answer's picture and recording get past what the window forbids its page", async ({
  desk,
  service,
}) => {
  service.controls.assistant.setPace(0);
  const { page } = await desk.start(builtClient);
  await signIn(page, service.samplePerson);
  await page.getByRole("textbox", { name: "Ask ORVIK anything…" }).fill("Show me the darker grout");
  await page.keyboard.press("Enter");
  const picture = button(page, "Open Green with darker grout.png").getByRole("img", { includeHidden: true });
  await expect(picture).toHaveJSProperty("naturalWidth", 480);

  const waveform = page.getByRole("slider", { name: "Playback progress" }).locator("path").last();
  const heights = async () => new Set((await waveform.getAttribute("d"))?.match(/v[^M]+/g)).size;
  await expect.poll(heights).toBeGreaterThan(5);
  await button(page, "Play").click();
  await expect(button(page, "Pause")).toBeVisible();
});
