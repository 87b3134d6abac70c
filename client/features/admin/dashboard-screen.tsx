/*
 * Draws the admin start page from one dashboard query, whose answer feeds both the tiles and the
 * audit table. The backups panel gets nothing from it, yet appears only together with them.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import { AuditTable } from "./dashboard/audit-table";
import { BackupsPanel } from "./dashboard/backups-panel";
import { DashboardTiles } from "./dashboard/dashboard-tiles";
import { useDashboardQuery } from "./endpoints/dashboard";
import { AdminPage } from "./parts/admin-page";

/** Where staff arrive: the state of the service, its snapshots, and who did what. */
export function AdminDashboard() {
  const { t } = useTranslation("admin");
  return (
    <AdminPage title={t("dashboard.title")} subtitle={t("dashboard.subtitle")} help={t("dashboard.help")}>
      <DashboardBody />
    </AdminPage>
  );
}

function DashboardBody() {
  const { data: board, isError, refetch } = useDashboardQuery();
  // Tested before isError, so figures that are already there aren't replaced by an error message.
  if (board) {
    return (
      <>
        <DashboardTiles board={board} />
        <BackupsPanel />
        <AuditTable rows={board.audit} />
      </>
    );
  }
  if (isError) return <LoadError onRetry={() => void refetch()} />;
  // Neither data nor an error yet: two grey blocks hold the place of the content.
  return (
    <div aria-busy className="flex flex-col gap-9">
      <Skeleton className="h-19" />
      <Skeleton className="h-96" />
    </div>
  );
}
