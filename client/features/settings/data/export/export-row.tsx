/*
 * Draws the settings row for the data export and keeps it in step with the service. The status is
 * fetched, polled where needed and turned into a single DataExportView, from which the hint, the
 * status marks and the buttons are all derived, so they can't disagree. The main button downloads
 * when the view is "ready" and otherwise opens the dialog that asks for proof. A wish from
 * elsewhere to bring the row into sight arrives through SoughtExportStore, which is reset here
 * once it is served.
 */
import { Download, type LucideIcon, RotateCw, Trash2 } from "lucide-react";
import { useEffect, useRef, useState } from "react";
import { useDataExportStatus } from "~/client/api/account-data";
import { useMe } from "~/client/api/me";
import { SoughtExportStore } from "~/client/features/settings/use-export-confirmation";
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { IconButton } from "~/client/ui/icon-button";
import { SettingsRow } from "~/client/ui/settings-layout";
import { singlePress } from "~/client/ui/stray-presses";
import { ExportDialog } from "./export-dialog";
import { ExportStatus } from "./export-status";
import { type DataExportView, toDataExportView } from "./export-view";
import { useExportArchive } from "./use-export-archive";

const EXPORT_POLL_MS = 5_000;
/**
 * These states can move on without a press in this row: a mailed link gets followed, or an archive
 * gets finished.
 */
const EXPORT_POLL_STATES = ["pending_confirm", "building"];

/**
 * Stands in until the first status arrives; canRequest is false so that the button stays closed
 * meanwhile.
 */
const idle: DataExportView = { kind: "idle", canRequest: false };

/** What happens next, in the states in which the user may wonder. */
const hints: { [Kind in DataExportView["kind"]]?: KeyIn<"settings"> } = {
  idle: "dataExport.hint",
  "check-email": "dataExport.checkEmailHint",
  expired: "dataExport.hint",
  failed: "dataExport.hint",
};

/** All data of the account as an archive: asked for, confirmed by mail, put together, and saved. */
export function DataExportRow() {
  const { t } = useTranslation("settings");
  const { data: me } = useMe();
  const { data, isError, isFetching, refetch } = useDataExportStatus({
    query: {
      // In "building" this yields 5000 and the status is asked for every five seconds; in "ready"
      // it yields false and the polling ends. Before any data has come, the empty string matches
      // no state, so nothing is polled either.
      refetchInterval: ({ state }) => EXPORT_POLL_STATES.includes(state.data?.state ?? "") && EXPORT_POLL_MS,
    },
  });
  const view = data ? toDataExportView(data) : idle;
  // The retry row appears only when there is nothing to show. If a later refetch fails, the data
  // from before is kept and the row goes on showing it.
  if (!data && isError) {
    return (
      <SettingsRow label={t("dataExport.label")} description={t("dataExport.loadFailed")}>
        <Button variant="outline" size="sm" busy={isFetching} onClick={() => void refetch()}>
          {t("errors:common.retry")}
        </Button>
      </SettingsRow>
    );
  }
  const hint = hints[view.kind];
  return (
    <SettingsRow
      label={t("dataExport.label")}
      description={hint && t(hint)}
      detail={<ExportStatus view={view} email={me?.email} />}
    >
      <ExportActions view={view} newestId={data?.export?.id} />
    </SettingsRow>
  );
}

interface Action {
  key: KeyIn<"settings">;
  icon: LucideIcon;
}

const start: Action = { key: "dataExport.export", icon: Download };
const save: Action = { key: "dataExport.download", icon: Download };

/**
 * "building" already carries the download label, though the button is still closed then, so the
 * label doesn't change when the archive becomes ready.
 */
const actions: Record<DataExportView["kind"], Action> = {
  idle: start,
  "check-email": { key: "dataExport.resend", icon: RotateCw },
  building: save,
  ready: save,
  expired: start,
  failed: start,
  limited: start,
};

interface ExportActionsProps {
  view: DataExportView;
  newestId: string | undefined;
}

/** One button goes through all states, so that whoever has pressed it doesn't lose their place. */
function ExportActions({ view, newestId }: ExportActionsProps) {
  const { t } = useTranslation("settings");
  const [isAsking, setAsking] = useState(false);
  const { download, isDownloading, remove, isRemoving } = useExportArchive();
  const mainButton = useRef<HTMLButtonElement>(null);
  const isSought = SoughtExportStore((state) => state.isSought);
  // Resetting the flag makes each wish count once: a second wish is a change from false to true
  // again and runs the effect anew. The run caused by the reset itself ends at the first check.
  useEffect(() => {
    if (!isSought) return;
    mainButton.current?.scrollIntoView({ block: "center" });
    SoughtExportStore.setState({ isSought: false });
  }, [isSought]);
  const { key, icon: Icon } = actions[view.kind];
  // "building" and "limited" have no canRequest at all, so they count as closed. The result goes
  // into aria-disabled rather than disabled, because a natively disabled button can't hold the
  // focus.
  const isOpen = view.kind === "ready" || ("canRequest" in view && view.canRequest);
  return (
    <>
      <Button
        ref={mainButton}
        data-focus-next
        variant="outline"
        size="sm"
        busy={isDownloading}
        aria-disabled={!isOpen}
        onClick={singlePress(() => (view.kind === "ready" ? download(view) : setAsking(true)))}
      >
        <Icon aria-hidden />
        {t(key)}
      </Button>
      {view.kind === "ready" && (
        <IconButton
          icon={Trash2}
          label={t("dataExport.delete")}
          title={t("dataExport.delete")}
          variant="outline"
          size="icon-md"
          className="size-8.5 text-muted"
          busy={isRemoving}
          onClick={singlePress(() => remove(view))}
        />
      )}
      <ExportDialog isOpen={isAsking} onClose={() => setAsking(false)} newestId={newestId} />
    </>
  );
}
