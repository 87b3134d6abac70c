import type { TextKey } from "~/client/i18n/catalogue";
import type { notificationPermission, PushSupport } from "~/client/platform/web-push";

/** What keeps notifications off in this browser, and the text that says so. */
export const PUSH_BLOCKER_TEXT_KEYS = {
  desktop: "settings:notifications.pushDesktop",
  unsupported: "settings:notifications.pushUnsupported",
  server: "settings:notifications.pushServerOff",
  denied: "settings:notifications.pushDeniedHint",
} satisfies Record<string, TextKey>;
export type PushBlocker = keyof typeof PUSH_BLOCKER_TEXT_KEYS;

interface PushConditions {
  support: PushSupport;
  isServerEnabled: boolean | undefined;
  permission: ReturnType<typeof notificationPermission> | undefined;
}

export function pushBlockedReason({
  support,
  isServerEnabled,
  permission,
}: PushConditions): PushBlocker | null {
  if (support !== "supported") return support;
  if (isServerEnabled === false) return "server";
  return permission === "denied" ? "denied" : null;
}
