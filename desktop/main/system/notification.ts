import { Notification } from "electron";

/** Some systems never answer when nothing there shows notifications. */
const showTimeoutMs = 5_000;

/** Shows a desktop notification; fails when the system didn't show it. */
export async function showNotification(title: string, body: string) {
  if (!Notification.isSupported()) throw new Error("this system shows no notifications");
  const notification = new Notification({ title, body });
  let timer: NodeJS.Timeout | undefined;
  try {
    await new Promise<void>((resolve, reject) => {
      notification.once("show", () => resolve());
      notification.once("failed", (_event, message) => reject(new Error(message)));
      timer = setTimeout(() => {
        notification.close();
        reject(new Error("the notification was not shown"));
      }, showTimeoutMs);
      notification.show();
    });
  } finally {
    clearTimeout(timer);
  }
}
