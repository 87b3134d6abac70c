import { type ClientRequest, request as requestHttp } from "node:http";
import { request as requestHttps } from "node:https";
import { browserSwitches } from "./launch-settings";

const hostRulesSwitch = "--host-resolver-rules=";

/** Where the browser was told to find a host instead, so that requests of the main process reach the same place. */
const hostRules = new Map(
  browserSwitches
    .filter((argument) => argument.startsWith(hostRulesSwitch))
    .flatMap((argument) => argument.slice(hostRulesSwitch.length).split(","))
    .map((rule) => rule.trim().split(/\s+/))
    .filter(([verb]) => verb === "MAP")
    .map(([, host = "", place = ""]) => [host, place]),
);

/** A request as the browser would send it, without following redirects. */
export function sendRequest(
  address: string,
  headers: Record<string, string> = {},
  method = "GET",
): ClientRequest {
  const { protocol, host, pathname, search } = new URL(address);
  const place = new URL(`${protocol}//${hostRules.get(host) ?? host}`);
  const request = protocol === "https:" ? requestHttps : requestHttp;
  return request({
    method,
    // Browsers know this name without asking; not every system does.
    hostname: place.hostname.endsWith(".localhost") ? "127.0.0.1" : place.hostname,
    port: place.port,
    path: pathname + search,
    headers: { ...headers, Host: host },
  });
}
