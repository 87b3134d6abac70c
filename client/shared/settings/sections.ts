/** The sections of the settings, in the order of their navigation. */
export const SETTINGS_SECTIONS = [
  "general",
  "renewals",
  "security",
  "privacy",
  "circle",
  "appearance",
  "notifications",
  "experimental",
] as const;
export type SettingsSection = (typeof SETTINGS_SECTIONS)[number];

export const DEFAULT_SETTINGS_SECTION: SettingsSection = "general";

export function isSettingsSection(value: unknown): value is SettingsSection {
  return SETTINGS_SECTIONS.some((section) => section === value);
}
