/*
 * Tests the bridge against a fake window for each kind of Telegram client. openIn builds that
 * window, installs the receiver and records what is sent, so the tests can compare whole messages
 * outbound and feed events inbound. A fresh module for each call matters, as the bridge keeps its
 * handlers in module state.
 */
import { afterEach, expect, it, vi } from "vitest";

const telegram = "https://web.telegram.org";

/** A page as one of Telegram's clients shows it, with all that it is sent. */
async function openIn(client: "phone" | "desktop" | "web" | "nothing") {
  // Makes the import below load the bridge anew, without handlers left from an earlier test.
  vi.resetModules();
  const sent: unknown[][] = [];
  const send = (...message: unknown[]) => void sent.push(message);
  const page: EventTarget & Pick<Partial<Window>, "Telegram"> = new EventTarget();
  const parent = { postMessage: send };
  // The bridge tells clients apart by these properties: a proxy means phone, external.notify means
  // desktop, and a parent other than the window itself means web. With none of them, nothing can
  // be sent.
  Object.assign(page, {
    parent: client === "web" ? parent : page,
    external: client === "desktop" ? { notify: send } : {},
    ...(client === "phone" && { TelegramWebviewProxy: { postEvent: send } }),
  });
  // Must come before installTelegramReceiver, which writes to window and adds its listener there.
  vi.stubGlobal("window", page);
  const bridge = await import("./telegram-bridge");
  bridge.installTelegramReceiver();
  return { bridge, page, parent, sent };
}

afterEach(() => vi.unstubAllGlobals());

/**
 * Compared as text, so the order of the keys counts: eventType first, then eventData.
 */
const message = '{"eventType":"web_app_setup_back_button","eventData":{"is_visible":true}}';

it.each([
  [
    "phone",
    [
      ["web_app_setup_back_button", '{"is_visible":true}'],
      ["web_app_close", '""'],
    ],
  ],
  ["desktop", [[message], ['{"eventType":"web_app_close","eventData":""}']]],
  [
    "web",
    [
      [message, telegram],
      ['{"eventType":"web_app_close","eventData":""}', telegram],
    ],
  ],
  ["nothing", []],
] as const)("sends to Telegram's %s client in its own way", async (client, expected) => {
  const { bridge, sent } = await openIn(client);
  bridge.postTelegramEvent("web_app_setup_back_button", { is_visible: true });
  // Without a payload the bridge sends an empty string, which the phone gets as JSON, that is as
  // two quotation marks.
  bridge.postTelegramEvent("web_app_close");
  expect(sent).toEqual(expected);
});

it("hears phones and desktops by its receiver, and in a frame Telegram's page alone", async () => {
  const { bridge, page, parent } = await openIn("web");
  const heard: unknown[] = [];
  const stop = bridge.onTelegramEvent("theme_changed", (payload) => heard.push(payload));
  // An Event has no origin, source or data of its own, so they are put on it to pass for a
  // message.
  const post = (origin: string, source: unknown, data: unknown) =>
    page.dispatchEvent(Object.assign(new Event("message"), { origin, source, data }));
  const saying = (eventData: unknown) => JSON.stringify({ eventType: "theme_changed", eventData });

  page.Telegram?.WebView?.receiveEvent?.("theme_changed", "by receiver");
  page.Telegram?.WebView?.receiveEvent?.(1, "no name");
  post(telegram, parent, saying("by message"));
  // Still heard, with undefined as its payload, since eventData may be absent; it is the third
  // entry expected below.
  post(telegram, parent, '{"eventType":"theme_changed"}');
  // From here on each message breaks one condition: the origin, the source window, data that is
  // text, text that is JSON. After stop, even a valid one goes unheard.
  post("https://elsewhere.example", parent, saying("other origin"));
  post(telegram, page, saying("other window"));
  post(telegram, parent, { eventType: "theme_changed", eventData: "no text" });
  post(telegram, parent, "no JSON");
  stop();
  post(telegram, parent, saying("nobody listens"));
  expect(heard).toEqual(["by receiver", "by message", undefined]);
});
