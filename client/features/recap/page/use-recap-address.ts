import { useSearch } from "@tanstack/react-router";
import type { SettingsSection } from "~/client/shared/settings/sections";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { RECAP_PAGE_VIEW, recapSearchSchema } from "../recap-search";

/** The month and whether its story is over live in the address; changing them adds nothing to the history. */
export function useRecapAddress() {
  const change = useChangeAddress();
  const { month, view } = useSearch({ strict: false, select: recapSearchSchema.parse });
  return {
    month,
    wantsPage: view === RECAP_PAGE_VIEW,
    /** Another month tells its story, if it has one. Without a name it is the latest. */
    setMonth: (chosen?: string) => change({ month: chosen, view: undefined }),
    closeStory: () => change({ view: RECAP_PAGE_VIEW, settings: undefined }),
    changeSetting: (settings: SettingsSection) => change({ view: RECAP_PAGE_VIEW, settings }),
  };
}
