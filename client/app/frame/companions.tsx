/*
 * Mounts the prompts, dialogs and background watchers that run beside the screens. A table says
 * for each in which spaces it belongs; the host and the active access give the current space, and
 * entries outside it render nothing. Hooks without a visible part join the same table through a
 * small component that only calls them.
 */
import type { ReactNode } from "react";
import { isAdminHost } from "~/client/base/host";
import { UpdatedTermsPrompt } from "~/client/features/auth/updated-terms-prompt";
import { CalendarInvitePrompt } from "~/client/features/calendar/calendar-invite";
import { useLeftCircles } from "~/client/features/chat/use-left-circles";
import { useSourceWatch } from "~/client/features/connections/source-watch";
import { DigestHost } from "~/client/features/feed/digest-host";
import { PushPrompt } from "~/client/features/notifications/push-prompt";
import { FirstConnections } from "~/client/features/onboarding/first-connections";
import { OnboardingTour } from "~/client/features/onboarding/product-tour";
import { SettingsHost } from "~/client/features/settings/settings-host";
import { useExportConfirmation } from "~/client/features/settings/use-export-confirmation";
import { useQuickCaptureTakenNotice } from "~/client/features/settings/use-quick-capture-taken-notice";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { useRefreshWhenShown } from "~/client/shared/unannounced-changes";
import { useChangeStream } from "~/client/shared/use-change-stream";
import { PlaceInLine } from "~/client/shared/use-may-ask";
import { useNoticesAtHand } from "~/client/ui/notices";
import { BugReport } from "./bug-report";
import { useCircleAccessEndedNotice, useCircleRouteWatch } from "./circle-watchers";
import { GlobalSearch } from "./global-search";
import { useProfileLanguageSync } from "./use-profile-language-sync";
import { WhileSpaceIsOpen } from "./while-space-is-open";

/** Whose data is on screen: the user's own, those of somebody who let them in, or those of the administration. */
type Space = "own" | "circle" | "administration";

interface Companion {
  /**
   * Leaving these spaces unmounts the element, which ends its effects and drops its local state.
   */
  in: readonly Space[];
  /**
   * Created once with the module, so React sees the identical element at each render and does not
   * render it again merely because the parent did.
   */
  element: ReactNode;
}

const everywhere = ["own", "circle", "administration"] as const;

/**
 * What accompanies every screen of a signed-in user, and in which spaces. The sign-in has ../root-component.tsx. Of
 * several that would open by themselves, the first goes first.
 */
const companions: Readonly<Record<string, Companion>> = {
  updatedTerms: { in: ["own", "circle"], element: <UpdatedTermsPrompt /> },
  firstConnections: { in: ["own"], element: <FirstConnections /> },
  tour: { in: ["own"], element: <OnboardingTour /> },
  digest: { in: ["own", "circle"], element: <DigestHost /> },
  pushPrompt: { in: ["own", "circle"], element: <PushPrompt /> },
  calendarInvite: { in: ["own"], element: <CalendarInvitePrompt /> },
  settings: { in: everywhere, element: <SettingsHost /> },
  exportConfirmation: { in: ["own"], element: <Watcher watch={useExportConfirmation} /> },
  search: {
    in: everywhere,
    element: (
      <WhileSpaceIsOpen>
        <GlobalSearch />
      </WhileSpaceIsOpen>
    ),
  },
  bugReport: { in: everywhere, element: <BugReport /> },
  notices: { in: everywhere, element: <Watcher watch={useNoticesAtHand} /> },
  changes: { in: everywhere, element: <Watcher watch={useChangeStream} /> },
  unannouncedChanges: { in: everywhere, element: <Watcher watch={useRefreshWhenShown} /> },
  sources: { in: ["own"], element: <Watcher watch={useSourceWatch} /> },
  captureShortcut: { in: ["own"], element: <Watcher watch={useQuickCaptureTakenNotice} /> },
  profileLanguage: { in: everywhere, element: <Watcher watch={useProfileLanguageSync} /> },
  circleAccess: { in: ["own", "circle"], element: <Watcher watch={useCircleAccessEndedNotice} /> },
  leftCircles: { in: ["own", "circle"], element: <Watcher watch={useLeftCircles} /> },
  circleScreens: { in: ["circle"], element: <Watcher watch={useCircleRouteWatch} /> },
};

export function Companions() {
  const access = useActiveCircle();
  // The host outranks the access: on the administration's host the kind of access is not looked
  // at.
  const space = isAdminHost() ? "administration" : access.kind;
  // The place is the index in the whole table, not among the entries shown. Settings, for example,
  // has place 6 in a circle too, although three entries before it are absent there. Reordering the
  // table therefore changes who goes first. The name as key keeps an entry mounted across a change
  // between two spaces that both list it.
  return Object.entries(companions).map(([name, { in: spaces, element }], place) => (
    <PlaceInLine key={name} value={place}>
      {spaces.includes(space) && element}
    </PlaceInLine>
  ));
}

/**
 * Gives each hook a component of its own, so that it can come and go with the space without a
 * conditional hook call. The prop is renamed because hooks must be called by a name that begins
 * with "use". It must stay the same hook for the life of the component, which the fixed table
 * ensures.
 */
function Watcher({ watch: useWatcher }: { watch: () => void }) {
  useWatcher();
  return null;
}
