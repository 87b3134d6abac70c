import { captureWindowRoute } from "~/client/base/paths";
import { hasPlatformBridge } from "./bridge";

/** Whether the address shows the quick-capture route; other protocols than http keep the route in the fragment. */
export function isCaptureRoute({
  protocol,
  pathname,
  hash,
}: Pick<Location, "protocol" | "pathname" | "hash">): boolean {
  const route = /^https?:$/.test(protocol) ? pathname : hash.replace(/^#/, "").replace(/\?.*$/s, "");
  return route.replace(/\/+$/, "") === captureWindowRoute;
}

let answer: boolean | undefined;

/** Whether this page is the desktop application's quick-capture window. It stays what it was at the start. */
export function isQuickCaptureWindow(): boolean {
  if (typeof window === "undefined") return false;
  answer ??= hasPlatformBridge() && isCaptureRoute(location);
  return answer;
}
