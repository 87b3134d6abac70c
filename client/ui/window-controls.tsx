import { useQuery } from "@tanstack/react-query";
import { Minus, Square, X } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import {
  closeDesktopWindow,
  getPlatformInfo,
  maximizeDesktopWindow,
  minimizeDesktopWindow,
} from "~/client/platform/desktop";
import { IconButton } from "./icon-button";

/** The system that the desktop shell runs on. Asked once: it can't change. */
export function usePlatformInfo() {
  return useQuery({
    queryKey: ["platform-info"],
    queryFn: () => getPlatformInfo(),
    enabled: isDesktopShell(),
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: Number.POSITIVE_INFINITY,
  });
}

/** Minimise, maximise and close, for a window without a system frame. */
export function WindowControls() {
  const { t } = useTranslation("common");
  const look = { variant: "ghost", size: "icon-sm", className: "text-muted" } as const;
  return (
    <div className="window-no-drag flex gap-1">
      <IconButton {...look} icon={Minus} label={t("shell.minimizeWindow")} onClick={minimizeDesktopWindow} />
      <IconButton
        {...look}
        icon={Square}
        iconClassName="size-3.5"
        label={t("shell.maximizeWindow")}
        onClick={maximizeDesktopWindow}
      />
      <IconButton {...look} icon={X} label={t("shell.closeWindow")} onClick={closeDesktopWindow} />
    </div>
  );
}

/**
 * The upper edge, by which the desktop window is moved: it has no frame of its own. It stands before all that lies over
 * it, since only what comes later in the document can step out.
 */
export function WindowEdge() {
  if (!isDesktopShell()) return null;
  return <div aria-hidden className="window-drag pointer-events-none fixed inset-x-0 top-0 h-8" />;
}

/** macOS draws its own controls; elsewhere the page does, above its dialogs. */
export function WindowControlsMount() {
  const { data: info } = usePlatformInfo();
  if (!isDesktopShell() || !info || info.platform === "darwin") return null;
  return (
    <div data-slot="window-controls" className="pointer-events-auto fixed end-2 top-2 z-60">
      <WindowControls />
    </div>
  );
}
