import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import type { CirclePreset } from "~/client/shared/circle/levels";
import { Badge } from "~/client/ui/badge";
import { mergeClasses } from "~/client/ui/classes";

interface CirclePersonRowProps {
  /** An avatar or what stands for one. */
  leading: ReactNode;
  title: ReactNode;
  preset: CirclePreset;
  /** Further badges. */
  marks?: ReactNode;
  /** The second line. */
  detail: ReactNode;
  /** The buttons: at the row's end, or below its text on a phone. */
  actions: ReactNode;
  /** A dialog about this person is open. */
  isCurrent?: boolean;
}

/** Somebody in the circle, or on the way into it. Names and addresses are never cut: one must know whom one lets in. */
export function CirclePersonRow({
  leading,
  title,
  preset,
  marks,
  detail,
  actions,
  isCurrent = false,
}: CirclePersonRowProps) {
  const { t } = useTranslation("circle");
  return (
    <li
      className={mergeClasses(
        "-mx-3 grid min-h-15 grid-cols-[auto_1fr] items-start gap-x-3 gap-y-2 rounded-lg px-3 py-2 md:grid-cols-[auto_1fr_auto] md:items-center",
        isCurrent && "bg-surface-active",
      )}
    >
      {leading}
      <div className="min-w-0">
        <p className="flex flex-wrap items-center gap-x-2 gap-y-1 font-medium text-row-title">
          {title}
          <Badge variant="secondary">{t(`settings.presets.${preset}`)}</Badge>
          {marks}
        </p>
        <p className="text-muted text-subtitle">{detail}</p>
      </div>
      <div className="col-start-2 flex items-center gap-1 md:col-start-3">{actions}</div>
    </li>
  );
}
