/*
 * Lists the bans with a button to lift each, below a form for adding one. BanList fetches and
 * chooses between table, error and placeholder, BanTable lays out the rows, and BanRow carries its
 * own mutation. Results of lifting are told in toasts or through showFailure.
 */
import { Trash2 } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { formatIsoDate } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { EmptyMessage } from "~/client/ui/empty-state";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { singlePress } from "~/client/ui/stray-presses";
import { Table, TableActions, TableBody, TableCell, TableRow } from "~/client/ui/table";
import { type Ban, useBansQuery, useDeleteBanMutation } from "../endpoints/accounts";
import { Section } from "../parts/section";
import { NewBanForm } from "./new-ban-form";

/** Whom the service keeps out. */
export function BansPanel() {
  const { t } = useTranslation("admin");
  return (
    <Section title={t("bans.title")} text={t("bans.subtitle")}>
      <NewBanForm />
      <BanList />
    </Section>
  );
}

/**
 * The bans are tested before isError, so a list that is already there stays on screen even if an
 * error is reported beside it. The placeholder is left for when there is neither. A tabIndex of -1
 * lets scripts focus the wrapper without making it a stop for the Tab key.
 */
function BanList() {
  const { t } = useTranslation("admin");
  const { data: bans, isError, refetch } = useBansQuery();
  return (
    <div tabIndex={-1} className="outline-none">
      {bans ? (
        <BanTable bans={bans} />
      ) : isError ? (
        <LoadError onRetry={() => void refetch()} />
      ) : (
        <ListPlaceholder label={t("bans.title")} lines={1} />
      )}
    </div>
  );
}

function BanTable({ bans }: { bans: Ban[] }) {
  const { t } = useTranslation("admin");
  // Leaves the form above in place, so the first ban can be added from here.
  if (bans.length === 0) return <EmptyMessage title={t("bans.empty")} />;
  return (
    <Table
      aria-label={t("bans.title")}
      columns="6rem calc(37.5% - 8rem) minmax(0,1fr) 6.5rem 2rem"
      className="border-border-default border-t"
    >
      <TableBody>
        {bans.map((ban) => (
          <BanRow key={ban.id} ban={ban} />
        ))}
      </TableBody>
    </Table>
  );
}

/**
 * The first ten characters of created_at are its year, month and day, so the date shown is the one
 * written in the timestamp, not converted to the reader's time zone. A reason that is null or
 * empty shows as a dash.
 */
function BanRow({ ban: { id, kind, value, reason, created_at } }: { ban: Ban }) {
  const { t } = useTranslation("admin");
  // One mutation for each row, so that isPending marks just the button that was pressed and
  // several bans can be lifted side by side.
  const { mutate: lift, isPending } = useDeleteBanMutation({
    mutation: {
      onSuccess: () => toast.success(t("bans.lifted")),
      onError: (error) => void showFailure(error),
    },
  });
  return (
    <TableRow>
      <TableCell className="font-medium text-2xs text-muted uppercase tracking-wider rtl:text-xs rtl:tracking-normal">
        {kind && t(`bans.kinds.${kind}`)}
      </TableCell>
      <TableCell className="whitespace-normal font-mono text-subtitle wrap-anywhere">
        <bdi>{value}</bdi>
      </TableCell>
      <TableCell title={reason ?? ""} className={reason ? "text-muted" : "text-faint stacked:hidden"}>
        <ForeignText>{reason || "—"}</ForeignText>
      </TableCell>
      <TableCell className="text-end text-faint tabular-nums">
        {formatIsoDate(created_at.slice(0, 10))}
      </TableCell>
      <TableActions>
        <IconButton
          icon={Trash2}
          label={t("bans.lift", { value })}
          variant="ghost"
          size="icon-sm"
          className="text-muted hover:text-danger-text"
          busy={isPending}
          onClick={singlePress(() => lift({ id }))}
        />
      </TableActions>
    </TableRow>
  );
}
