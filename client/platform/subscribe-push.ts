const PUSH_WORKER_PATH = "/sw.js";

/** A browser that can't reach its push service never answers. */
const subscribeTimeoutMs = 20_000;

export class PushPermissionDenied extends Error {
  override readonly name = "PushPermissionDenied";

  constructor() {
    super("notification permission denied");
  }
}

/** Browsers show their question only right after a press, so this comes before anything that takes time. */
export async function askForNotifications(): Promise<void> {
  if ((await Notification.requestPermission()) !== "granted") throw new PushPermissionDenied();
}

/** A browser's subscription as the service stores it. */
export interface BrowserPushSubscription {
  endpoint: string;
  keys: { p256dh: string; auth: string };
}

async function registerPushServiceWorker(): Promise<ServiceWorkerRegistration> {
  await navigator.serviceWorker.register(PUSH_WORKER_PATH);
  return navigator.serviceWorker.ready;
}

/** The service's key that a subscription was made with, as the service writes it. Messages by another don't arrive. */
export function publicKeyOf({ options }: PushSubscription): string {
  const bytes = new Uint8Array(options.applicationServerKey ?? new ArrayBuffer(0));
  return btoa(String.fromCharCode(...bytes))
    .replaceAll("+", "-")
    .replaceAll("/", "_")
    .replaceAll("=", "");
}

let attempts = 0;

/**
 * Asks the user for permission and subscribes this browser with the service's public key. A subscription that comes
 * after the signal or too late is given back, unless it was asked for again.
 */
export async function subscribeBrowserPush(
  publicKey: string,
  signal: AbortSignal,
): Promise<BrowserPushSubscription> {
  await askForNotifications();
  signal.throwIfAborted();
  attempts += 1;
  const attempt = attempts;
  const subscribing = subscribe(publicKey);
  try {
    return storedForm(await inTime(subscribing, signal));
  } catch (error) {
    subscribing
      .then((subscription) => attempt === attempts && subscription.unsubscribe())
      .catch(() => undefined);
    throw error;
  }
}

async function subscribe(applicationServerKey: string): Promise<PushSubscription> {
  const { pushManager } = await registerPushServiceWorker();
  const existing = await pushManager.getSubscription();
  if (existing && publicKeyOf(existing) === applicationServerKey) return existing;
  await existing?.unsubscribe();
  return pushManager.subscribe({ userVisibleOnly: true, applicationServerKey });
}

function inTime<Result>(work: Promise<Result>, signal: AbortSignal): Promise<Result> {
  return new Promise((resolve, reject) => {
    const fail = (cause?: unknown) => reject(new Error("subscription_failed", { cause }));
    const timer = setTimeout(fail, subscribeTimeoutMs);
    signal.addEventListener("abort", () => reject(signal.reason), { once: true });
    work.then(resolve, fail).finally(() => clearTimeout(timer));
  });
}

function storedForm(subscription: PushSubscription): BrowserPushSubscription {
  const { endpoint, keys: { p256dh, auth } = {} } = subscription.toJSON();
  if (!endpoint || !p256dh || !auth) throw new Error("subscription_incomplete");
  return { endpoint, keys: { p256dh, auth } };
}
