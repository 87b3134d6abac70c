import { readFileSync, writeFileSync } from "node:fs";
import { app } from "electron";
import { z } from "zod";
import { replaceFileSync } from "~/desktop/main/files/replace-file";
import { errorFields, log } from "~/desktop/main/observability/log";
import { resolveInside } from "~/desktop/main/protocol/paths";
import { acceleratorSchema } from "~/desktop/shared/contracts/quick-capture";
import { isPreset, QUICK_CAPTURE_PRESETS } from "./accelerator";

const QUICK_CAPTURE_SETTING_FILE_NAME = "quick-capture.json";

/** Null stands for no shortcut. */
const shortcutSettingSchema = z.object({ accelerator: acceleratorSchema.nullable() });

function settingFile(): string {
  return resolveInside(app.getPath("userData"), QUICK_CAPTURE_SETTING_FILE_NAME);
}

/** The shortcut that the user chose; the default when none can be read or it isn't one of this system's. */
export function loadShortcutSetting(): string | null {
  try {
    const { accelerator } = shortcutSettingSchema.parse(JSON.parse(readFileSync(settingFile(), "utf8")));
    if (accelerator === null || isPreset(accelerator)) return accelerator;
  } catch {
    // Nothing chosen yet, or nothing readable.
  }
  return QUICK_CAPTURE_PRESETS[0];
}

/** Written at once, so that two quick changes can't overlap in the file. */
export function saveShortcutSetting(accelerator: string | null) {
  try {
    replaceFileSync(settingFile(), (draft) => writeFileSync(draft, JSON.stringify({ accelerator }, null, 2)));
  } catch (error) {
    log.warn("quick-capture setting not saved", errorFields(error));
  }
}
