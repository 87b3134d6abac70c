import { expect, it } from "vitest";
import { UiPreferencesStore } from "~/client/stores/ui-preferences";
import { formatDuration } from "./formats";
import { showLanguage } from "./i18n";

it("writes a length of time as minutes and seconds, in the digits of the language", async () => {
  expect([0, 59.9, 125.7, 3600, -1].map(formatDuration)).toEqual(["0:00", "0:59", "2:05", "60:00", "0:00"]);
  UiPreferencesStore.setState({ arabicDigits: "arab" });
  await showLanguage("ar");
  expect(formatDuration(125.7)).toBe("٢:٠٥");
});
