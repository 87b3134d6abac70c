import { appHostKind, appModeRedirect } from "~/client/base/host";

interface Address {
  protocol: string;
  hostname: string;
  pathname: string;
  search: string;
  hash: string;
}

/** The address that a page of this host starts at instead; null where it may stay. */
export function appModeUrlTarget({ protocol, hostname, pathname, search, hash }: Address): string | null {
  if (protocol !== "http:" && protocol !== "https:") return null;
  const host = appHostKind(hostname);
  const target = appModeRedirect(host, pathname);
  // The mini app reads its launch parameters from the fragment right afterwards.
  return target && host === "tg" ? target + search + hash : target;
}

export function rewriteAppModeUrl(): void {
  const target = appModeUrlTarget(location);
  if (target !== null) history.replaceState(history.state, "", target);
}
