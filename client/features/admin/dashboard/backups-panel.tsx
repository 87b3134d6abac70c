/*
 * Shows the database snapshots, with a button that takes a new one and, on each row, buttons that
 * download or delete it. BackupsPanel holds the mutations and hands the delete callback and its
 * pending flag down through BackupList and BackupTable to the rows. BackupList reads the list by a
 * query of its own, so the button that creates is there even while the list loads or has failed.
 * Nothing here refetches after a change: the mutations themselves name what is to be refreshed.
 */
import { Download, HardDriveDownload, Trash2 } from "lucide-react";
import { formatShortDateTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { EmptyMessage } from "~/client/ui/empty-state";
import { IconButton } from "~/client/ui/icon-button";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { singlePress } from "~/client/ui/stray-presses";
import { Table, TableActions, TableBody, TableCell, TableRow } from "~/client/ui/table";
import { type Backup, backupPath, useBackupsQuery } from "../endpoints/dashboard";
import { downloadFile } from "../parts/download-file";
import { formatBytes } from "../parts/format-bytes";
import { Section } from "../parts/section";
import { useBackupActions } from "./use-backup-actions";

/** Snapshots of the database: taken when somebody asks, fetched and deleted. */
export function BackupsPanel() {
  const { t } = useTranslation("admin");
  // Held once above the list, so isRemoving is shared: while one snapshot is being deleted, the
  // delete buttons of all rows are marked as disabled.
  const { create, isCreating, remove, isRemoving } = useBackupActions();
  return (
    <Section
      title={t("dashboard.backups.title")}
      text={t("dashboard.backups.hint")}
      action={
        <Button size="sm" variant="outline" busy={isCreating} onClick={singlePress(create)}>
          <HardDriveDownload aria-hidden />
          {t(isCreating ? "dashboard.backups.creating" : "dashboard.backups.create")}
        </Button>
      }
    >
      <BackupList onRemove={remove} isRemoving={isRemoving} />
    </Section>
  );
}

interface BackupListProps {
  onRemove: (name: string) => void;
  isRemoving: boolean;
}

function BackupList(props: BackupListProps) {
  const { t } = useTranslation("admin");
  const { data: backups, isError, refetch } = useBackupsQuery();
  // Data is looked at before the error, so a list that has been loaded stays on screen when a
  // later fetch fails. The error with its retry shows only where there is nothing else to show,
  // and the placeholder only before the first outcome. The tabIndex of -1 lets code move the focus
  // here without adding a stop for the Tab key.
  return (
    <div tabIndex={-1} className="outline-none">
      {backups ? (
        <BackupTable backups={backups} {...props} />
      ) : isError ? (
        <LoadError onRetry={() => void refetch()} />
      ) : (
        <ListPlaceholder label={t("dashboard.backups.title")} lines={1} />
      )}
    </div>
  );
}

function BackupTable({ backups, ...row }: BackupListProps & { backups: Backup[] }) {
  const { t } = useTranslation("admin");
  // An empty list is an answer like any other and gets its own message. It differs from undefined,
  // for which BackupList shows the placeholder or the error.
  if (backups.length === 0) return <EmptyMessage title={t("dashboard.backups.empty")} />;
  return (
    <Table columns="calc(50% - 1rem) calc(25% - 1rem) 25%" className="border-border-default border-t">
      <TableBody>
        {backups.map((backup) => (
          <BackupRow key={backup.name} backup={backup} {...row} />
        ))}
      </TableBody>
    </Table>
  );
}

function BackupRow({ backup, onRemove, isRemoving }: BackupListProps & { backup: Backup }) {
  const { t } = useTranslation("admin");
  const { name, size_bytes, created_at } = backup;
  const units = { kb: t("units.kb"), mb: t("units.mb") };
  // The name does three jobs: it is the text of the row, part of the address and the name given to
  // the downloaded file. Downloading isn't held back while a deletion runs.
  return (
    <TableRow>
      <TableCell className="whitespace-normal font-mono text-subtitle wrap-anywhere">{name}</TableCell>
      <TableCell className="tabular-nums">{formatBytes(size_bytes, units)}</TableCell>
      <TableCell className="text-muted tabular-nums">{formatShortDateTime(created_at)}</TableCell>
      <TableActions className="absolute end-3 stacked:static">
        <IconButton
          icon={Download}
          label={t("dashboard.backups.download", { name })}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
          onClick={() => void downloadFile(backupPath({ name }), name)}
        />
        <IconButton
          icon={Trash2}
          label={t("dashboard.backups.delete", { name })}
          variant="ghost"
          size="icon-sm"
          className="text-muted hover:text-danger-text"
          aria-disabled={isRemoving}
          onClick={singlePress(() => onRemove(name))}
        />
      </TableActions>
    </TableRow>
  );
}
