import { mkdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { mkdir, rm, writeFile } from "node:fs/promises";
import type { Rectangle } from "electron";
import { z } from "zod";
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

// Both write beside the file and move into place, so that it is never half written.

export function saveWindowState(userDataFolder: string, state: WindowState) {
  const file = resolveInside(userDataFolder, WINDOW_STATE_FILE_NAME);
  mkdirSync(userDataFolder, { recursive: true });
  writeFileSync(`${file}.tmp`, toText(state));
  renameSync(`${file}.tmp`, file);
}

/** Leaves the file alone when the state is no longer the latest by the time it is written. */
export async function saveWindowStateAsync(
  userDataFolder: string,
  state: WindowState,
  isLatest: () => boolean,
) {
  const file = resolveInside(userDataFolder, WINDOW_STATE_FILE_NAME);
  const draft = `${file}.draft`;
  await mkdir(userDataFolder, { recursive: true });
  await writeFile(draft, toText(state));
  if (isLatest()) renameSync(draft, file);
  else await rm(draft, { force: true });
}

function toText(state: WindowState): string {
  return JSON.stringify(state, null, 2);
}
