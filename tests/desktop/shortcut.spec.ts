/*
 * Drives the built client through a shortcut conflict, from the first notice to switching the
 * shortcut off. Most steps are checked on two sides: what the settings field shows, and what the
 * application reports as registered when asked for its shortcuts. The steps build on each other,
 * since the accelerators marked as taken, at the start or through setShortcutTaken, stay so for
 * later choices.
 */
import { expect } from "@playwright/test";
import { button } from "../journey";
import { builtClient, signIn, test } from "./served-desk";

const taken = "Another app uses this shortcut";

test("a capture shortcut that another program holds is told of once, changed and taken back", async ({
  desk: { start },
  service,
}) => {
  const { page, ask } = await start({
    ...builtClient,
    ORVIK_PREVIEW_PLATFORM: "darwin",
    ORVIK_PREVIEW_TAKEN_SHORTCUT: "Alt+Space",
  });
  await signIn(page, service.samplePerson);
  // The keys stand between U+2068 and U+2069, invisible marks that isolate text direction; without
  // them the text wouldn't match.
  const notice = page.getByText("Quick capture: another app is using \u2068⌥Space\u2069.");
  await expect(notice).toBeVisible();
  await button(page, "Change").click();

  const shortcut = page.getByRole("combobox", { name: "Quick-capture shortcut" });
  await expect(shortcut).toHaveText("⌥Space");
  await expect(shortcut).toHaveAccessibleDescription(new RegExp(taken));
  const choose = async (name: string) => {
    await shortcut.press("Enter");
    await page.getByRole("option", { name }).press("Enter");
    await expect(shortcut).toBeFocused();
  };

  await ask("setShortcutTaken", { accelerator: "Alt+Shift+Space", isTaken: true });
  await choose("⌥⇧Space");
  await expect(page.getByText(taken)).toBeVisible();
  await choose("⇧⌘Space");
  await expect(shortcut).toHaveText("⇧⌘Space");
  await expect(page.getByText(taken)).toBeHidden();
  await expect(notice).toBeHidden();
  expect(await ask("shortcuts")).toEqual(["Command+Shift+Space"]);

  // Alt+Shift+Space is still marked as taken, so this choice fails while a working one is in
  // place: field and application both keep Command+Shift+Space.
  await choose("⌥⇧Space");
  await expect(page.getByText(taken)).toBeVisible();
  await expect(shortcut).toHaveText("⇧⌘Space");
  expect(await ask("shortcuts")).toEqual(["Command+Shift+Space"]);

  await ask("setShortcutTaken", { accelerator: "Alt+Space", isTaken: false });
  await choose("⌥Space");
  await expect(shortcut).toHaveText("⌥Space");
  expect(await ask("shortcuts")).toEqual(["Alt+Space"]);
  await choose("Off");
  await expect(shortcut).toHaveText("Off");
  await expect(page.getByText(taken)).toBeHidden();
  expect(await ask("shortcuts")).toEqual([]);
});
