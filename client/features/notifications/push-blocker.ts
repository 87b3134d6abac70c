import type { KeyIn } from "~/client/i18n/catalogue";
import type { notificationPermission, PushSupport } from "~/client/platform/web-push";

/** What keeps notifications off in this browser, and the text that says so. */
export const pushBlockerHints = {
  desktop: "notifications.pushDesktop",
  unsupported: "notifications.pushUnsupported",
  server: "notifications.pushServerOff",
  denied: "notifications.pushDeniedHint",
} satisfies Record<string, KeyIn<"settings">>;
type PushBlocker = keyof typeof pushBlockerHints;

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
