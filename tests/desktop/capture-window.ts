import { expect, type Page } from "@playwright/test";
import type { Preview } from "./preview";

/** Where a shortcut opens the capture window from the start. */
export const onMac = { ORVIK_PREVIEW_PLATFORM: "darwin" };
const shortcut = "Alt+Space";

/** Presses the shortcut and finds the page of the window that it opens. */
export async function openCaptureWindow({ page, ask }: Preview): Promise<Page> {
  await ask("pressShortcut", { accelerator: shortcut });
  const isOpen = async () => (await ask("windows")).windows.at(-1)?.isVisible;
  await expect.poll(isOpen).toBe(true);
  const found = page
    .context()
    .pages()
    .find((one) => new URL(one.url()).pathname === "/capture");
  if (!found) throw new Error("There is no capture window.");
  return found;
}

/** Writes a line into the capture window and presses Enter. */
export async function capture(preview: Preview, text: string) {
  const field = (await openCaptureWindow(preview)).getByRole("textbox");
  await field.fill(text);
  await field.press("Enter");
  await expect(field).toHaveValue("");
}
