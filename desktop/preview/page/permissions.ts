/*
 * Replaces the browser functions for clipboard, fullscreen, media, location and notifications with
 * ones that first ask the main process through the transport. An answer counts as a yes only if
 * its value is exactly `true`; an error counts as a refusal. `permissions.query` sends a check
 * instead of a request and reports the main process's answer as the state.
 */
import type { Transport } from "./messages";

function refusal(): DOMException {
  return new DOMException("Permission denied", "NotAllowedError");
}

/** Names that `permissions.query` has for what the runtime calls otherwise. */
const queried: Record<string, { permission: string; mediaTypes: string[] }> = {
  microphone: { permission: "media", mediaTypes: ["audio"] },
  camera: { permission: "media", mediaTypes: ["video"] },
  "clipboard-write": { permission: "clipboard-sanitized-write", mediaTypes: [] },
};

/**
 * Puts the main process's permission handlers before what a page may ask of the browser. The browser itself grants
 * everything, so these questions are the only gate.
 */
export function installPermissionGate(transport: Transport) {
  async function ask(permission: string, mediaTypes: string[] = []) {
    const answer = await transport({ kind: "request-permission", permission, mediaTypes });
    if (!("value" in answer) || answer.value !== true) throw refusal();
  }

  function gate<Name extends string>(
    owner: { [name in Name]: (...args: never[]) => unknown } | undefined,
    name: Name,
    permission: string,
  ) {
    // The browser leaves out `navigator.clipboard` in an insecure context, so there may be nothing
    // to wrap.
    if (!owner) return;
    const original = owner[name];
    Object.defineProperty(owner, name, {
      configurable: true,
      // An arrow function would lose `this`, which the original needs: for `requestFullscreen` it
      // is the element that the page called it on.
      value: async function gated(this: unknown, ...args: unknown[]) {
        await ask(permission);
        return Reflect.apply(original, this, args);
      },
    });
  }

  gate(navigator.clipboard, "readText", "clipboard-read");
  gate(navigator.clipboard, "read", "clipboard-read");
  gate(navigator.clipboard, "writeText", "clipboard-sanitized-write");
  gate(navigator.clipboard, "write", "clipboard-sanitized-write");
  gate(Element.prototype, "requestFullscreen", "fullscreen");

  const { mediaDevices, geolocation, permissions } = navigator;
  if (mediaDevices) {
    // Bound before it is replaced, because the browser's method throws when it is called without
    // its own object.
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (constraints = {}) => {
      // Audio and video together make one question with both types, while `{ video: true }` asks
      // for ["video"] alone.
      await ask("media", [...(constraints.audio ? ["audio"] : []), ...(constraints.video ? ["video"] : [])]);
      return open(constraints);
    };
  }
  if (geolocation) {
    const locate = geolocation.getCurrentPosition.bind(geolocation);
    geolocation.getCurrentPosition = (onPosition, onError, options) => {
      // This function returns nothing that a page could wait for, so a refusal goes to `onError`
      // with code 1, the value of PERMISSION_DENIED.
      ask("geolocation").then(
        () => locate(onPosition, onError, options),
        () =>
          onError?.({
            code: 1,
            message: "User denied Geolocation",
            PERMISSION_DENIED: 1,
            POSITION_UNAVAILABLE: 2,
            TIMEOUT: 3,
          }),
      );
    };
  }
  Notification.requestPermission = () =>
    ask("notifications").then(
      () => "granted",
      () => "denied",
    );

  const query = permissions.query.bind(permissions);
  permissions.query = async (descriptor) => {
    // A name that the browser doesn't know rejects here, before the main process is asked.
    const status = await query(descriptor);
    // "camera" is asked as "media" with ["video"]; a name outside the table goes through
    // unchanged, without media types.
    const question = queried[descriptor.name] ?? { permission: descriptor.name, mediaTypes: [] };
    const answer = await transport({ kind: "check-permission", ...question });
    const state = "value" in answer && answer.value === true ? "granted" : "denied";
    // An own property on the status hides the browser's getter of the same name.
    return Object.defineProperty(status, "state", { value: state });
  };
}
