/*
 * Shows one invite as a table row that can be opened to list who has joined with it. The status is
 * given from outside and sets the colours, while the row's only state is whether it was opened.
 * The list comes with the invite itself, so opening the row asks the service for nothing. Actions
 * on the code are left to the menu in the last cell.
 */
import { ChevronDown, ChevronRight } from "lucide-react";
import { useState } from "react";
import { formatIsoDate } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { ProgressBar } from "~/client/ui/progress-bar";
import { TableActions, TableCell, TableRow } from "~/client/ui/table";
import type { Invite } from "../endpoints/accounts";
import { InviteRowMenu, type InviteRowProps } from "./invite-row-menu";
import type { InviteStatus } from "./invite-rules";

/**
 * `satisfies` demands an entry for each status, so a new one can't be left without a look. "full"
 * and "expired" share theirs and are told apart by the label alone.
 */
const looks = {
  active: { dot: "bg-feed-status-done", text: "font-medium text-feed-status-done-text" },
  full: { dot: "bg-faint", text: "text-muted" },
  expired: { dot: "bg-faint", text: "text-muted" },
  revoked: { dot: "bg-danger", text: "text-danger-text" },
} satisfies Record<InviteStatus, object>;

/**
 * Keeps the day and drops the time: "2025-06-01T09:30:00Z" becomes 2025-06-01 before it is
 * formatted. A text that is only a day passes through whole. The day isn't moved to the reader's
 * time zone.
 */
const dayOf = (moment: string) => formatIsoDate(moment.slice(0, 10));

/** A code, and below it who has joined with it. */
export function InviteRow({ invite, status }: InviteRowProps) {
  const { t } = useTranslation("admin");
  const [isOpen, setOpen] = useState(false);
  const { code, note, uses, max_uses, used_by_all, expires_at, created_at } = invite;
  // A code that can't be used any more is dimmed cell by cell: code, note, count and progress bar.
  // The menu keeps its look, as it still has something to offer.
  const isActive = status === "active";
  // Being opened isn't enough, there must be somebody to list. The arrow, its label and
  // aria-expanded go by this value and not by isOpen, so a row whose list becomes empty looks
  // closed, and its button is disabled.
  const showsJoined = isOpen && used_by_all.length > 0;
  // Two table rows side by side, without an element around them, as both have to be children of
  // the table's body. The bar takes a share and not a count: 3 uses of 10 give 0.3. A missing note
  // or expiry is drawn as a dash, which is hidden in the stacked layout, where an empty cell would
  // only take up room.
  return (
    <>
      <TableRow className={showsJoined ? "after:hidden" : ""}>
        <TableCell className="overflow-visible stacked:first:flex-none">
          <IconButton
            icon={showsJoined ? ChevronDown : ChevronRight}
            iconClassName={showsJoined ? "" : rtlMirrorClass}
            label={t(showsJoined ? "invites.collapseRow" : "invites.expandRow", { code })}
            aria-expanded={showsJoined}
            variant="ghost"
            size="icon-sm"
            className="-mx-2 text-faint aria-expanded:bg-transparent"
            disabled={used_by_all.length === 0}
            onClick={() => setOpen(!isOpen)}
          />
        </TableCell>
        <TableCell
          className={mergeClasses(
            "stacked:order-none! font-mono text-subtitle tracking-wider stacked:flex-1",
            !isActive && "text-muted",
          )}
        >
          {code}
        </TableCell>
        <TableCell
          title={note}
          className={mergeClasses(
            "stacked:basis-full",
            !note ? "text-faint stacked:hidden" : !isActive && "text-muted",
          )}
        >
          <ForeignText>{note || "—"}</ForeignText>
        </TableCell>
        <TableCell
          label={t("invites.columns.uses")}
          className={mergeClasses("flex items-center gap-2.5 tabular-nums", !isActive && "text-muted")}
        >
          <span className="min-w-9">{t("invites.uses", { used: uses, max: max_uses })}</span>
          <ProgressBar
            value={uses / max_uses}
            label={t("invites.usesAria", { used: uses, max: max_uses })}
            tone={isActive ? "primary" : "quiet"}
            className={mergeClasses("max-w-12 @max-4xl:hidden", !isActive && "opacity-50")}
          />
        </TableCell>
        <TableCell
          label={t("invites.columns.expires")}
          className={mergeClasses(
            "overflow-visible tabular-nums",
            expires_at ? "text-muted" : "text-faint stacked:hidden",
          )}
        >
          {expires_at ? dayOf(expires_at) : "—"}
        </TableCell>
        <TableCell
          className={mergeClasses(
            "flex items-center gap-2 overflow-visible stacked:min-w-[calc(50%-0.5rem)]",
            looks[status].text,
          )}
        >
          <span className={mergeClasses("size-1.5 shrink-0 rounded-full", looks[status].dot)} />
          {t(`invites.status.${status}`)}
        </TableCell>
        <TableCell
          label={t("invites.columns.created")}
          className="overflow-visible text-end text-faint tabular-nums stacked:text-start"
        >
          {dayOf(created_at)}
        </TableCell>
        <TableActions>
          <InviteRowMenu invite={invite} status={status} />
        </TableActions>
      </TableRow>
      {showsJoined && <JoinedRow uses={used_by_all} />}
    </>
  );
}

/**
 * A row of its own with one cell across all columns. It is mounted only while there is somebody to
 * list, so it needs no text for an empty list.
 */
function JoinedRow({ uses }: { uses: Invite["used_by_all"] }) {
  const { t } = useTranslation("admin");
  // An erased account has no address and is named by a general text instead. The key therefore
  // includes the moment of joining: two erased accounts would otherwise both have the key "null".
  // The address is isolated, so that its direction doesn't depend on the language of the page.
  return (
    <TableRow className="hover:bg-transparent">
      <td className="col-span-full pb-2 stacked:w-full">
        <ul aria-label={t("invites.joinedTitle")} className="text-subtitle">
          {uses.map(({ email, used_at }) => (
            <li
              key={`${email} ${used_at}`}
              className="grid min-h-7 grid-cols-[calc(37.5%-2.25rem)_1fr] items-center gap-4 ps-8 stacked:grid-cols-[1fr_auto]"
            >
              <span className={email ? "wrap-anywhere" : "text-muted"}>
                <bdi>{email ?? t("invites.erasedAccount")}</bdi>
              </span>
              <span className="text-faint tabular-nums">{dayOf(used_at)}</span>
            </li>
          ))}
        </ul>
      </td>
    </TableRow>
  );
}
