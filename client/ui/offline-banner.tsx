/*
 * Shows a translated status message while the connectivity hook reports no connection, and renders
 * nothing otherwise. The placement only picks classes: a fixed strip that lets presses through to
 * what lies under it, or a row that doesn't shrink in a flex layout.
 */
import { WifiOff } from "lucide-react";
import { useOnlineStatus } from "~/client/base/connectivity";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "./classes";

interface OfflineBannerProps {
  /** Over the top edge of the window, or an ordinary row of a layout. */
  placement?: "overlay" | "inline";
}

export function OfflineBanner({ placement = "overlay" }: OfflineBannerProps) {
  const { t } = useTranslation("errors");
  const online = useOnlineStatus();
  // Stands after both hooks, since React needs the same hooks in the same order on every render.
  if (online) return null;
  return (
    <div
      role="status"
      data-slot="offline-banner"
      className={mergeClasses(
        "flex items-center justify-center gap-2 bg-feed-status-awaiting-bg px-4 py-2 text-feed-status-awaiting-text text-sm backdrop-blur-md",
        placement === "overlay" ? "pointer-events-none fixed inset-x-0 top-0 z-50" : "shrink-0",
      )}
    >
      <WifiOff aria-hidden className="size-4 shrink-0" />
      {t("offlineBanner.message")}
    </div>
  );
}
