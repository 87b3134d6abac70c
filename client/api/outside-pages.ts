import { openPage } from "~/client/platform/open-page";
import { apiBaseUrl, parseAddress } from "./transport";

/** An address with a name or password in front of its host only looks like the host that it names. */
export const hasCredentials = ({ username, password }: URL): boolean => username !== "" || password !== "";

/** Whether an address is the page of the service itself on which something begins, whatever is asked of it there. */
export function isOwnStartUrl(address: string, startPath: string, base = apiBaseUrl()): boolean {
  const url = parseAddress(address);
  const home = parseAddress(base);
  if (!url || !home || hasCredentials(url)) return false;
  return url.origin === home.origin && url.pathname === home.pathname.replace(/\/+$/, "") + startPath;
}

/**
 * The address of a page that the service hands out, or null for one that nobody should be sent to. Pages are reached by
 * https; only the service's own may differ, where a build's runs on this machine.
 */
export function safePageUrl(address: string): string | null {
  const url = parseAddress(address, apiBaseUrl());
  const isSafe = url && !hasCredentials(url) && (url.protocol === "https:" || url.origin === apiBaseUrl());
  return isSafe ? url.href : null;
}

export async function openHttpsPage(address: string): Promise<void> {
  const href = safePageUrl(address);
  if (!href) throw new Error("refused to open a page that is not plain https");
  await openPage(href);
}
