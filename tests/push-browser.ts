import type { BrowserContext } from "@playwright/test";

interface PushBrowser {
  permission?: NotificationPermission;
  /** What the user answers when the browser asks. */
  answer?: NotificationPermission;
  /** Whether the browser's push service can be reached. */
  isSilent?: boolean;
}

/**
 * Gives the pages a browser whose push service is the test's own. What it holds, and how often the browser has asked right
 * after a press, stands in its local storage.
 */
export const playPushBrowser = (
  context: BrowserContext,
  { permission = "default", answer = "granted", isSilent = false }: PushBrowser = {},
) =>
  context.addInitScript(
    ({ permission, answer, isSilent }) => {
      if (origin === "null") return;
      const read = (name: string) => localStorage.getItem(`browser.${name}`);
      const write = (name: string, value: string) => localStorage.setItem(`browser.${name}`, value);
      const current = () => read("permission") ?? permission;
      Object.defineProperty(Notification, "permission", { get: current });
      Notification.requestPermission = async () => {
        if (current() === "default") {
          write("asked", String(navigator.userActivation.isActive));
          write("permission", answer);
        }
        return Notification.permission;
      };

      const subscription = () => {
        const [endpoint, key] = read("subscription")?.split(" ") ?? [];
        if (!endpoint || !key) return null;
        const bytes = atob(key.replaceAll("-", "+").replaceAll("_", "/"));
        return {
          endpoint,
          options: { applicationServerKey: Uint8Array.from(bytes, (one) => one.charCodeAt(0)).buffer },
          toJSON: () => ({ endpoint, keys: { p256dh: "key", auth: "key" } }),
          unsubscribe: async () => localStorage.removeItem("browser.subscription"),
        };
      };
      Object.assign(PushManager.prototype, {
        getSubscription: async () => subscription(),
        async subscribe({ applicationServerKey }: { applicationServerKey: string }) {
          if (isSilent) await new Promise((resolve) => addEventListener("push-service-back", resolve));
          write("subscription", `https://push.invalid/${crypto.randomUUID()} ${applicationServerKey}`);
          return subscription();
        },
      });
    },
    { permission, answer, isSilent },
  );
