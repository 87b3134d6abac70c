/*
 * Puts together the scorecard: filters, the table of kinds and a dialog with the weekly counts of
 * one kind. The search values decide which view is loaded, and the view goes to the body whatever
 * state it is in. The filters and the dialog need the report itself, so they cope with its
 * absence. The only state kept here is which kind is open.
 */
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { useSidebarTier } from "~/client/ui/use-sidebar-tier";
import { AdminPage } from "./parts/admin-page";
import { FilterRow } from "./parts/filter-row";
import { ScorecardAccountFilter } from "./scorecard/scorecard-account-filter";
import { ScorecardBody } from "./scorecard/scorecard-body";
import { ScorecardRangeSelect } from "./scorecard/scorecard-range-select";
import { useScorecardSearch, useScorecardView } from "./scorecard/use-scorecard-view";
import { WeeklyCountsDialog } from "./scorecard/weekly-counts-dialog";

/** How each kind of proactive card fares, week by week: how many there were and what became of them. */
export function ScorecardScreen() {
  const { t } = useTranslation("admin");
  const search = useScorecardSearch();
  const changeAddress = useChangeAddress();
  const view = useScorecardView(search);
  // Not each state of the view carries a report, so it is undefined in the others.
  const report = "report" in view ? view.report : undefined;
  // Holds the name of the kind rather than its counts, so an open dialog shows the figures of the
  // current report.
  const [openKind, setOpenKind] = useState<string | null>(null);
  // Finds nothing while no kind is open, no report is there or the report lacks that kind, and
  // then no dialog is shown.
  const openCounts = report?.kinds.find(({ kind }) => kind === openKind);
  const isPhone = useSidebarTier() === "phone";
  // Made once and placed in one of two spots: in a row above the content on a phone, otherwise
  // among the header's actions.
  const filters = (
    <>
      <ScorecardRangeSelect search={search} weeks={report?.weeks} />
      <ScorecardAccountFilter value={search.account} onChange={(account) => changeAddress({ account })} />
    </>
  );
  return (
    <AdminPage
      title={t("scorecard.title")}
      subtitle={t("scorecard.subtitle")}
      help={t("scorecard.help")}
      actions={!isPhone && filters}
    >
      {isPhone && <FilterRow>{filters}</FilterRow>}
      <ScorecardBody view={view} onOpen={setOpenKind} />
      {openCounts && <WeeklyCountsDialog counts={openCounts} onClose={() => setOpenKind(null)} />}
    </AdminPage>
  );
}
