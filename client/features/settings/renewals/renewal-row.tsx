/*
 * Draws one renewal as a list item: its icon and name, the expiry date with the time left, and,
 * where they are known, its source and the person who last changed it. The kind arrives as a free
 * string and is narrowed before it picks an icon or a text. The row holds no state; its edit
 * button hands the whole record to `onEdit` and is missing without it.
 */
import { Pencil, UsersRound } from "lucide-react";
import { formatIsoDate, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { renewalKindIcons, renewalKindOf } from "~/client/shared/renewal-kinds";
import { Badge } from "~/client/ui/badge";
import { mergeClasses } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { isRenewalDueSoon, renewalDaysLeftKind, renewalSourceOf } from "./renewal-values";
import type { Renewal } from "./renewals-api";

interface RenewalRowProps {
  renewal: Renewal;
  /** Left out for those who may only look. */
  onEdit: ((renewal: Renewal) => void) | undefined;
}

export function RenewalRow({ renewal, onEdit }: RenewalRowProps) {
  const { t } = useTranslation("settings");
  const { id, label, expires_on, days_left, by } = renewal;
  // Narrowed to a `RenewalKind`, so that the icon lookup and the translation key below both have
  // an entry to find.
  const kind = renewalKindOf(renewal.kind);
  const Icon = renewalKindIcons[kind];
  const source = renewalSourceOf(renewal);
  const kindName = t(`renewals.kinds.${kind}`);
  // A renewal without a label goes by its kind alone. The name is used again in the edit button's
  // label, which tells the buttons of several rows apart.
  const name = label ? t("renewals.nameWithLabel", { name: kindName, label: isolated(label) }) : kindName;
  // The text's key carries the sign, so the count is given without it: -3 days picks "expired"
  // with a count of 3, and 12 picks "days" with 12. Of 30 and 31 days, only 30 still gets the
  // highlight.
  return (
    <li className="flex min-h-15 items-center gap-3.5 border-border-subtle border-b py-2.5 last:border-b-0">
      <Icon aria-hidden className="size-4.5 shrink-0 text-muted" />
      <div className="flex min-w-0 flex-1 flex-col gap-0.5">
        <p className="wrap-anywhere font-medium text-row-title">{name}</p>
        <p className="flex flex-wrap items-center gap-x-3 gap-y-1 text-faint text-meta">
          <span>{t("renewals.expires", { date: formatIsoDate(expires_on) })}</span>
          <span className={mergeClasses(isRenewalDueSoon(renewal) && "text-feed-status-awaiting-text")}>
            {t(`renewals.left.${renewalDaysLeftKind(days_left)}`, { count: Math.abs(days_left) })}
          </span>
          {source && <Badge variant="secondary">{t(`renewals.source.${source}`)}</Badge>}
        </p>
        {by && (
          <p className="flex items-center gap-1.5 text-faint text-meta">
            <UsersRound aria-hidden className="size-3.5 shrink-0" />
            <span className="truncate">
              <LastChangedBy kind="lastChanged" person={by} />
            </span>
          </p>
        )}
      </div>
      {onEdit && (
        <IconButton
          id={`edit-renewal-${id}`}
          icon={Pencil}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
          label={t("renewals.edit", { name })}
          onClick={() => onEdit(renewal)}
        />
      )}
    </li>
  );
}
