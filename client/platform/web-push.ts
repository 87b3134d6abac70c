import { isDesktopShell } from "./bridge";

const PUSH_WORKER_PATH = "/sw.js";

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

export class PushPermissionDenied extends Error {
  override readonly name = "PushPermissionDenied";

  constructor() {
    super("notification permission denied");
  }
}

/** A browser's subscription as the service stores it. */
export interface BrowserPushSubscription {
  endpoint: string;
  keys: { p256dh: string; auth: string };
}

export async function registerPushServiceWorker(): Promise<ServiceWorkerRegistration> {
  await navigator.serviceWorker.register(PUSH_WORKER_PATH);
  return navigator.serviceWorker.ready;
}

export async function currentPushSubscription(): Promise<PushSubscription | null> {
  if (pushSupport() !== "supported") return null;
  const registration = await navigator.serviceWorker.getRegistration();
  return (await registration?.pushManager.getSubscription()) ?? null;
}

/** Asks the user for permission and subscribes this browser with the service's public key. */
export async function subscribeBrowserPush(publicKey: string): Promise<BrowserPushSubscription> {
  if ((await Notification.requestPermission()) !== "granted") throw new PushPermissionDenied();
  const { pushManager } = await registerPushServiceWorker();
  const subscription =
    (await pushManager.getSubscription()) ??
    (await pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: publicKey }));
  const { endpoint, keys: { p256dh, auth } = {} } = subscription.toJSON();
  if (!endpoint || !p256dh || !auth) throw new Error("subscription_incomplete");
  return { endpoint, keys: { p256dh, auth } };
}

/** Resolves to the endpoint that the service has to forget, or to null where there was none. */
export async function unsubscribeBrowserPush(): Promise<string | null> {
  const subscription = await currentPushSubscription();
  await subscription?.unsubscribe();
  return subscription?.endpoint ?? null;
}
