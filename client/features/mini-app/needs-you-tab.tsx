/*
 * Shows the proposals that wait for the user as a tab, with their number in the title bar and a
 * control to clear them.
 */
import { NeedsYou } from "~/client/features/feed/needs-you";
import { ClearAllControl } from "~/client/features/proposals/clear-all-control";
import { splitProposals, useRecentProposals } from "~/client/features/proposals/proposals-api";
import { useTranslation } from "~/client/i18n/use-translation";
import { MiniAppView, ScrollingContent } from "./shell/mini-app-view";

/** What waits for the user, and what was finished lately. */
export function NeedsYouTab() {
  const { t } = useTranslation("miniApp");
  // Until the proposals are loaded the list is empty, so the count is 0 and the control has
  // nothing to clear.
  const { data = [] } = useRecentProposals();
  const { waiting } = splitProposals(data);
  return (
    <MiniAppView
      title={t("tabs.needsYou")}
      count={waiting.length}
      actions={<ClearAllControl waiting={waiting} />}
    >
      <ScrollingContent>
        <NeedsYou />
      </ScrollingContent>
    </MiniAppView>
  );
}
