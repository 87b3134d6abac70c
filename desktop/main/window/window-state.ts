import { readFileSync, writeFileSync } from "node:fs";
import type { Rectangle } from "electron";
import { z } from "zod";
import { replaceFileSync } from "~/desktop/main/files/replace-file";
import { resolveInside } from "~/desktop/main/protocol/paths";
import { centerDefaultBounds, clampWindowBounds } from "./geometry";

const WINDOW_STATE_FILE_NAME = "window-state.json";

const windowBoundsSchema = z.object({
  x: z.int(),
  y: z.int(),
  width: z.int().positive(),
  height: z.int().positive(),
});
const windowStateSchema = z.object({ bounds: windowBoundsSchema, isMaximized: z.boolean() });

/** The un-maximised position and size, and whether the window was maximised. */
export type WindowState = z.infer<typeof windowStateSchema>;

/** The saved state, fitted to the displays of today; the default when there is none that can be read. */
export function loadWindowState(
  userDataFolder: string,
  displayAreas: readonly Rectangle[],
  primaryArea: Rectangle,
): WindowState {
  try {
    const text = readFileSync(resolveInside(userDataFolder, WINDOW_STATE_FILE_NAME), "utf8");
    const { bounds, isMaximized } = windowStateSchema.parse(JSON.parse(text));
    return { bounds: clampWindowBounds(bounds, displayAreas, primaryArea), isMaximized };
  } catch {
    return { bounds: centerDefaultBounds(primaryArea), isMaximized: false };
  }
}

export function saveWindowState(userDataFolder: string, state: WindowState) {
  const file = resolveInside(userDataFolder, WINDOW_STATE_FILE_NAME);
  replaceFileSync(file, (draft) => writeFileSync(draft, JSON.stringify(state, null, 2)));
}
