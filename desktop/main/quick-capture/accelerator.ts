import { isMacOS } from "~/desktop/main/system/os";

const macPresets = ["Alt+Space", "Alt+Shift+Space", "Command+Shift+Space"] as const;
const otherPresets = ["Control+Shift+Space", "Alt+Shift+Space", "Control+Alt+Space"] as const;

/** The shortcuts that the user can choose from; the first is the default. */
export const QUICK_CAPTURE_PRESETS = isMacOS ? macPresets : otherPresets;

/** In the order in which macOS writes them. */
const MAC_MODIFIER_GLYPHS = { Control: "⌃", Alt: "⌥", Shift: "⇧", Command: "⌘" };
const OTHER_MODIFIER_NAMES = new Map([
  ["Control", "Ctrl"],
  ["Command", "Super"],
]);

export function isPreset(accelerator: string): boolean {
  return QUICK_CAPTURE_PRESETS.some((preset) => preset === accelerator);
}

/** An accelerator as the system's own menus write it. */
export function acceleratorLabel(accelerator: string, forMacOS: boolean): string {
  const modifiers = accelerator.split("+");
  const key = modifiers.pop() ?? "";
  if (forMacOS) {
    const glyphs = Object.entries(MAC_MODIFIER_GLYPHS).filter(([name]) => modifiers.includes(name));
    return glyphs.map(([, glyph]) => glyph).join("") + key;
  }
  const names = [...new Set(modifiers)].map((name) => OTHER_MODIFIER_NAMES.get(name) ?? name);
  return [...names, key].join("+");
}
