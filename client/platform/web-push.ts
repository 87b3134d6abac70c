import { isDesktopShell } from "./bridge";

export type PushSupport = "desktop" | "unsupported" | "supported";

/** Whether this browser can show notifications while the page is closed. The desktop application has its own. */
export function pushSupport(): PushSupport {
  if (isDesktopShell()) return "desktop";
  const hasAll =
    typeof window !== "undefined" &&
    "serviceWorker" in navigator &&
    "PushManager" in window &&
    "Notification" in window;
  return hasAll ? "supported" : "unsupported";
}

export function notificationPermission(): NotificationPermission | "unavailable" {
  return typeof Notification === "undefined" ? "unavailable" : Notification.permission;
}

export async function currentPushSubscription(): Promise<PushSubscription | null> {
  if (pushSupport() !== "supported") return null;
  const registration = await navigator.serviceWorker.getRegistration();
  return (await registration?.pushManager.getSubscription()) ?? null;
}

/** Resolves to the endpoint that the service has to forget, or to null where there was none. */
export async function unsubscribeBrowserPush(): Promise<string | null> {
  const subscription = await currentPushSubscription();
  await subscription?.unsubscribe();
  return subscription?.endpoint ?? null;
}
