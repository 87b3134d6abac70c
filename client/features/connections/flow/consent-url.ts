import { hasCredentials, isOwnStartUrl } from "~/client/api/outside-pages";
import { apiPath } from "~/client/api/path";
import { parseAddress } from "~/client/api/transport";
import { type IntegrationProviderId, providerRowById } from "../providers";

/** Whether a page may be opened for the consent: one of the service's own, or one of the provider's. */
export function isTrustedConnectionConsentUrl(address: string, providerId: IntegrationProviderId): boolean {
  if (isOwnStartUrl(address, apiPath`/v1/connections/${providerId}/start`)) return true;
  const url = parseAddress(address);
  const hosts = providerRowById.get(providerId)?.oauthHosts ?? [];
  return url?.protocol === "https:" && !hasCredentials(url) && hosts.includes(url.hostname);
}
