import { hasCredentials, isOwnStartUrl } from "~/client/api/outside-pages";
import { apiPath } from "~/client/api/path";
import { parseAddress } from "~/client/api/transport";
import type { McpServer } from "./mcp-api";

/**
 * Whether a page may be opened for the consent: the service's own, or one below a name that the server is known by.
 * Neighbours under the same ending are strangers, since hosts share one with all of their customers.
 */
export function isTrustedConsentUrl(address: string, { id, host, homepage }: McpServer): boolean {
  if (isOwnStartUrl(address, apiPath`/v1/mcp/servers/${id}/start`)) return true;
  const url = parseAddress(address);
  if (url?.protocol !== "https:" || hasCredentials(url)) return false;
  const homes = [parseAddress(`https://${host}`), parseAddress(homepage)];
  return homes.some((home) => home && isWithin(url.hostname, home.hostname.replace(/^www\./, "")));
}

const isWithin = (host: string, home: string): boolean =>
  host === home || (home.includes(".") && host.endsWith(`.${home}`));
