/*
 * Shows notifications that the service sends while no page is open, and leads to the page that one is about.
 * Pages and files always come from the network.
 */

const homePath = "/feed";

self.addEventListener("install", () => self.skipWaiting());

self.addEventListener("activate", (event) => event.waitUntil(self.clients.claim()));

self.addEventListener("push", (event) => {
  const { title, body, url, tag } = readMessage(event.data);
  const options = {
    body: body || "",
    tag: tag || "orvik",
    renotify: true,
    icon: "/apple-touch-icon.png",
    badge: "/notification-badge.png",
    data: { url: url || homePath },
  };
  event.waitUntil(self.registration.showNotification(title || "ORVIK", options));
});

self.addEventListener("notificationclick", (event) => {
  event.notification.close();
  event.waitUntil(showPage(ownAddress(event.notification.data?.url)));
});

/** The message is an object of texts. Anything else is shown as it came. */
function readMessage(data) {
  if (!data) return {};
  try {
    const message = data.json();
    if (typeof message === "object" && message !== null) return message;
  } catch {
    // Plain text.
  }
  return { body: data.text() };
}

/** A notification opens pages of this application only. */
function ownAddress(url = homePath) {
  const { origin } = self.location;
  const address = URL.canParse(url, origin) ? new URL(url, origin) : null;
  return address?.origin === origin ? address.href : origin + homePath;
}

async function showPage(address) {
  const pages = await self.clients.matchAll({ type: "window", includeUncontrolled: true });
  const page = pages.find(({ url }) => new URL(url).origin === self.location.origin);
  try {
    const focused = await page?.focus();
    if (await focused?.navigate(address)) return;
  } catch {
    // A page that this worker doesn't control can't be navigated.
  }
  await self.clients.openWindow(address);
}
