import { useQuery } from "@tanstack/react-query";
import { queryClient } from "~/client/base/query-cache";
import { isDesktopShell } from "~/client/platform/bridge";
import { getQuickCaptureShortcut } from "~/client/platform/desktop";

const quickCaptureShortcutQueryKey = ["quick-capture-shortcut"];

type QuickCaptureStatus = Awaited<ReturnType<typeof getQuickCaptureShortcut>>;

/** The shortcut as the desktop application has it. It changes only where the user changes it. */
export const useQuickCaptureStatus = () =>
  useQuery({
    queryKey: quickCaptureShortcutQueryKey,
    queryFn: getQuickCaptureShortcut,
    staleTime: Number.POSITIVE_INFINITY,
    enabled: isDesktopShell(),
  });

export const keepQuickCaptureShortcut = (accelerator: string | null): void =>
  void queryClient.setQueryData<QuickCaptureStatus>(
    quickCaptureShortcutQueryKey,
    (status) => status && { ...status, accelerator, registered: accelerator !== null },
  );

/** The chosen shortcut while another application holds it, as the system writes it. */
export function shortcutTakenElsewhere(status: QuickCaptureStatus | undefined): string | null {
  if (!status?.accelerator || status.registered) return null;
  const { accelerator, presets } = status;
  return presets.find((preset) => preset.accelerator === accelerator)?.label ?? accelerator;
}
