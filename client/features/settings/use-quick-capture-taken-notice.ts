/*
 * Warns by a toast that the quick capture shortcut is taken. The status query tells which shortcut
 * that is, the effect loads the texts, and only then does the toast appear. It stays until it is
 * closed or the effect is cleaned up.
 */
import { useEffect, useEffectEvent } from "react";
import { toast } from "~/client/base/toast";
import { isolated } from "~/client/i18n/formats";
import { loadTexts, translate } from "~/client/i18n/i18n";
import { reportError } from "~/client/platform/report-error";
import { useSettingsAddress } from "~/client/shared/settings/use-settings-address";
import { shortcutTakenElsewhere, useQuickCaptureStatus } from "./quick-capture/use-quick-capture-status";

const QUICK_CAPTURE_TAKEN_TOAST_ID = "quick-capture-shortcut-taken";

/**
 * Outside the hook, so that mounting it again doesn't repeat the warning; nothing sets it back.
 */
let wasShown = false;

/** Says once that another application holds the shortcut, for as long as it does, and leads to where it can be changed. */
export function useQuickCaptureTakenNotice(): void {
  const { openSection } = useSettingsAddress();
  const { data: status } = useQuickCaptureStatus();
  const taken = shortcutTakenElsewhere(status);

  const show = useEffectEvent((shortcut: string) => {
    wasShown = true;
    toast.warning(translate("settings:quickCapture.takenAtLaunch", { shortcut: isolated(shortcut) }), {
      id: QUICK_CAPTURE_TAKEN_TOAST_ID,
      duration: Number.POSITIVE_INFINITY,
      closeButton: true,
      action: {
        label: translate("settings:quickCapture.change"),
        onClick: () => void openSection("general"),
      },
    });
  });
  useEffect(() => {
    if (taken === null || wasShown) return;
    let isOver = false;
    // The shortcut may change or the hook may unmount while the texts load: isOver then stops a
    // toast that no cleanup would dismiss.
    loadTexts(["settings"]).then(() => isOver || show(taken), reportError);
    return () => {
      isOver = true;
      toast.dismiss(QUICK_CAPTURE_TAKEN_TOAST_ID);
    };
  }, [taken]);
}
