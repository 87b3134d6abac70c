import { useMutation } from "@tanstack/react-query";
import type { KeyIn } from "~/client/i18n/catalogue";
import { changeQuickCaptureShortcut } from "~/client/platform/desktop";
import {
  keepQuickCaptureShortcut,
  shortcutTakenElsewhere,
  useQuickCaptureStatus,
} from "./use-quick-capture-status";

/** The choice of no shortcut. */
export const QUICK_CAPTURE_SHORTCUT_OFF = "off";

export function useQuickCaptureShortcut() {
  const { data: status, isError: isUnreadable } = useQuickCaptureStatus();
  const {
    mutate,
    data: answer,
    isError: hasFailed,
  } = useMutation({
    mutationFn: changeQuickCaptureShortcut,
    // Quick changes are made in their order.
    scope: { id: "quick-capture shortcut" },
    onSuccess: (answer) => answer.ok && keepQuickCaptureShortcut(answer.accelerator),
  });

  const taken = shortcutTakenElsewhere(status);

  function problem(): KeyIn<"settings"> | undefined {
    if (isUnreadable || hasFailed) return "quickCapture.failed";
    if (taken !== null || answer?.ok === false) return "quickCapture.taken";
  }

  return {
    isKnown: status !== undefined,
    /** The shortcut that works. There is none while the chosen one is taken, which can then be chosen once more. */
    value: status && taken === null ? (status.accelerator ?? QUICK_CAPTURE_SHORTCUT_OFF) : "",
    taken,
    presets: status?.presets ?? [],
    problem: problem(),
    setValue: (value: string) => mutate(value === QUICK_CAPTURE_SHORTCUT_OFF ? null : value),
  };
}
