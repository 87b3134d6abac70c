/*
 * Runs the real worker script in a Node context with a fake `self`, then sends it push and click
 * events. The tests look at which notification it shows and which page it navigates or opens.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { runInNewContext } from "node:vm";
import { expect, it, vi } from "vitest";

const script = readFileSync(join(import.meta.dirname, "../public/sw.js"), "utf8");
const origin = "https://chat.orvik.example";

interface Page {
  url: string;
  focus: () => Promise<unknown>;
}

/** Runs the worker with these open pages, and sends it events. */
function startWorker(pages: Page[] = []) {
  // Holds one handler per event type; a second listener for the same type would replace the first.
  const handlers = new Map<string, (event: object) => void>();
  const showNotification = vi.fn();
  const openWindow = vi.fn();
  const self = {
    location: { origin },
    addEventListener: (type: string, handler: (event: object) => void) => handlers.set(type, handler),
    registration: { showNotification },
    clients: { matchAll: async () => pages, openWindow },
  };
  // Each worker gets a new context, so no state passes between tests. `URL` has to be handed in,
  // as a bare context has none.
  runInNewContext(script, { self, URL });
  async function send(type: string, event: object) {
    let work: unknown;
    // Keeps the promise that the handler passes to `waitUntil`, so that `send` ends only when the
    // worker's work has.
    handlers.get(type)?.({ ...event, waitUntil: (promise: unknown) => (work = promise) });
    await work;
  }
  return {
    showNotification,
    openWindow,
    // `json` parses only when called, so plain text throws inside the worker and leads it to its
    // `text` fallback. No text at all means `data` is null.
    push: (text?: string) =>
      send("push", {
        data: text === undefined ? null : { text: () => text, json: () => JSON.parse(text) },
      }),
    click: (url?: string) => send("notificationclick", { notification: { close: vi.fn(), data: { url } } }),
  };
}

it.each([
  [undefined, "ORVIK", { body: "", tag: "orvik", data: { url: "/feed" } }],
  ["{}", "ORVIK", { body: "", tag: "orvik", data: { url: "/feed" } }],
  ["Meeting at 10", "ORVIK", { body: "Meeting at 10" }],
  ["null", "ORVIK", { body: "null" }],
  [
    '{"title":"Lina","body":"Hi","url":"/chat?a=1","tag":"t"}',
    "Lina",
    { body: "Hi", tag: "t", data: { url: "/chat?a=1" } },
  ],
])("shows the message %s", async (message, title, options) => {
  const worker = startWorker();
  await worker.push(message);
  expect(worker.showNotification).toHaveBeenCalledWith(title, expect.objectContaining(options));
});

// "//elsewhere.example/mail" resolves to another host and "javascript:" has no matching origin, so
// both end at "/feed".
it.each([
  ["/feed?proactivity=1&circle=cm_1#top", `${origin}/feed?proactivity=1&circle=cm_1#top`],
  [`${origin}/mail`, `${origin}/mail`],
  ["https://elsewhere.example/mail", `${origin}/feed`],
  ["//elsewhere.example/mail", `${origin}/feed`],
  ["javascript:alert(1)", `${origin}/feed`],
  [undefined, `${origin}/feed`],
])("a click on a notification about %s opens %s", async (url, address) => {
  // The open page has a foreign origin, so the worker must pass it over and open a window.
  const worker = startWorker([{ url: "https://elsewhere.example/", focus: vi.fn() }]);
  await worker.click(url);
  expect(worker.openWindow).toHaveBeenCalledExactlyOnceWith(address);
});

it("leads an open page there, and opens another when that page can't be led", async () => {
  // Resolves to an object because the worker takes an empty result as a failed navigation and
  // opens a window.
  const navigate = vi.fn(async () => ({}));
  const page = { url: `${origin}/chat`, focus: async () => ({ navigate }) };
  const worker = startWorker([page]);
  await worker.click("/mail");
  expect(navigate).toHaveBeenCalledExactlyOnceWith(`${origin}/mail`);
  expect(worker.openWindow).not.toHaveBeenCalled();

  // Fails once, as for a page the worker doesn't control; the same click must now fall through to
  // `openWindow`.
  navigate.mockRejectedValueOnce(new TypeError("not controlled"));
  await worker.click("/mail");
  expect(worker.openWindow).toHaveBeenCalledExactlyOnceWith(`${origin}/mail`);
});
