/*
 * Draws an announced service as a dimmed row with a badge and a line of explanation. The button
 * holds just the name, but its overlay fills the nearest positioned ancestor, here the outer
 * element, so a press anywhere on the row reaches it. Without "relative" on that element the
 * overlay would spread over a larger part of the page.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { ComingSoonBadge } from "~/client/ui/status-badge";
import { MarkTile } from "../provider-mark";
import { sourceButtonClass } from "../source-row";
import type { UpcomingProvider } from "./upcoming-providers";

interface UpcomingProviderRowProps {
  row: UpcomingProvider;
  /**
   * Receives the whole row, not its id, because the dialog that explains it needs the logo as
   * well.
   */
  onOpen: (row: UpcomingProvider) => void;
}

/** A service that is announced. */
export function UpcomingProviderRow({ row, onOpen }: UpcomingProviderRowProps) {
  const { t } = useTranslation("integrations");
  // Renamed with a capital because JSX takes a lowercase tag for an HTML element and not for a
  // component.
  const { id, logo: Logo } = row;
  const name = t(`upcoming.${id}.name`);
  return (
    <div className="relative flex h-full gap-3 rounded-2xl px-4 py-2 has-[button:hover]:bg-surface-hover">
      <MarkTile className="opacity-60">
        <Logo className="size-5" />
      </MarkTile>
      <div className="min-w-0 flex-1">
        <div className="flex items-center justify-between gap-2">
          <h3 className="font-medium text-muted text-row-title">
            <button
              type="button"
              aria-label={t("card.soonLabel", { provider: name })}
              onClick={() => onOpen(row)}
              className={sourceButtonClass}
            >
              {name}
            </button>
          </h3>
          <ComingSoonBadge />
        </div>
        <p className="mt-0.5 text-pretty text-faint text-subtitle leading-snug">{t(`upcoming.${id}.hint`)}</p>
      </div>
    </div>
  );
}
