/*
 * Follows a voice message on a simulated macOS from a refused microphone to a recording that can
 * be played. The test sets the system's access from outside, and the page has to react to it.
 */
import { expect } from "@playwright/test";
import { button } from "../journey";
import { builtClient, signIn, test } from "./served-desk";

test("the system allows the microphone, in its settings if need be", async ({ desk, service }) => {
  const { page, ask } = await desk.start({ ...builtClient, ORVIK_PREVIEW_PLATFORM: "darwin" });
  service.controls.assistant.setPace(0);
  await signIn(page, service.samplePerson);
  await ask("setMediaAccess", { device: "microphone", access: "denied" });
  await button(page, "Record a voice message").click();
  await button(page, "Open system settings").click();
  await expect
    .poll(() => ask("openedOutside"))
    .toEqual(["x-apple.systempreferences:com.apple.preference.security?Privacy_Microphone"]);

  // Access changes while the page stays open, so the second press must not rely on the earlier
  // refusal.
  await ask("setMediaAccess", { device: "microphone", access: "granted" });
  await button(page, "Record a voice message").click();
  await button(page, "Send voice message").click();
  await expect(button(page, "Play")).toBeEnabled();
});
