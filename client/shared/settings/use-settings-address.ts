import { useNavigate, useSearch } from "@tanstack/react-router";
import type { SettingsSection } from "./sections";

/** Whether the settings are open, and where, stands in the address of the screen below them. */
export function useSettingsAddress() {
  const section: SettingsSection | undefined = useSearch({
    strict: false,
    select: ({ settings }) => settings,
  });
  const navigate = useNavigate();
  return {
    section,
    /** Going from section to section leaves no trail in the history. */
    openSection: (settings: SettingsSection) =>
      navigate({
        to: ".",
        search: (current) => ({ ...current, settings }),
        replace: section !== undefined,
        // The screen below stays where it is, and a section doesn't take over how far down the one before was.
        resetScroll: false,
      }),
    close: () => navigate({ to: ".", search: (current) => ({ ...current, settings: undefined }) }),
  };
}
