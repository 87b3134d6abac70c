import { type PageAddress, pageAddress } from "~/client/api/session/start-address";
import { writeSessionValue } from "~/client/base/session-values";

export const LAUNCH_STORAGE_KEY = "orvik-tg-launch";

/**
 * Takes what Telegram launched the page with out of the address, where history and reports would keep it. The tab
 * remembers it, so that a reload still signs in.
 */
export function captureLaunchParams({ href, replace }: PageAddress = pageAddress()): void {
  const address = new URL(href);
  const { route, query } = splitFragment(address.hash.slice(1));
  const launch = new URLSearchParams();
  const others = new URLSearchParams();
  for (const [name, value] of new URLSearchParams(query)) {
    (name.startsWith("tgWebApp") ? launch : others).append(name, value);
  }
  if (`${launch}` === "") return;
  address.hash = [route, `${others}`].filter(Boolean).join("?");
  replace(address.pathname + address.search + address.hash);
  if (launch.get("tgWebAppData")) writeSessionValue(LAUNCH_STORAGE_KEY, `${launch}`);
}

/** A fragment may hold a route, parameters, or both with a question mark between them. */
function splitFragment(fragment: string): { route: string; query: string } {
  const end = fragment.includes("?") ? fragment.indexOf("?") : fragment.includes("=") ? 0 : fragment.length;
  return { route: fragment.slice(0, end), query: fragment.slice(end).replace(/^\?/, "") };
}
