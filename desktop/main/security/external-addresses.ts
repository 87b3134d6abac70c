import { API_ORIGIN } from "~/desktop/main/build-settings";

const ALLOWED_EXTERNAL_SCHEMES = ["https:", "http:", "mailto:", "sms:"];

const PRIVATE_NAME_PATTERNS = [/^localhost$/i, /\.(?:localhost|local|home\.arpa|internal)$/i];

const DOTTED_QUAD = /^\d{1,3}(?:\.\d{1,3}){3}$/;
const PRIVATE_IPV4_PATTERNS = [
  /^(?:127|10)\./,
  /^(?:192\.168|169\.254)\./,
  /^172\.(?:1[6-9]|2\d|3[01])\./,
  /^0\.0\.0\.0$/,
];

/** As the address parser writes them: lower case, zeros compressed. */
const PRIVATE_IPV6_PATTERNS = [/^::1?$/, /^fe[89ab][0-9a-f]:/, /^f[cd][0-9a-f]{2}:/];
const IPV4_IN_IPV6 = /^::(?:ffff:)?([0-9a-f]{1,4}):([0-9a-f]{1,4})$/;

/**
 * Whether an address may be handed to the operating system. The service's own pages may, also where a build's
 * service runs on this machine.
 */
export function isAllowedExternal(address: string): boolean {
  const url = parseAddress(address);
  if (!url || !ALLOWED_EXTERNAL_SCHEMES.includes(url.protocol)) return false;
  return url.protocol !== "http:" || !isPrivateHost(url.hostname) || url.origin === API_ORIGIN;
}

/** Whether a host, written as in an address, belongs to this machine or its network. */
export function isPrivateHost(host: string): boolean {
  if (host.startsWith("[")) {
    const address = host.slice(1, -1);
    const [isCarried, high = "", low = ""] = IPV4_IN_IPV6.exec(address) ?? [];
    return isCarried
      ? isPrivateName(dottedQuad(high, low))
      : PRIVATE_IPV6_PATTERNS.some((pattern) => pattern.test(address));
  }
  return isPrivateName(host);
}

function isPrivateName(name: string): boolean {
  const host = normalizeHost(name.replace(/\.+$/, ""));
  const patterns = DOTTED_QUAD.test(host) ? PRIVATE_IPV4_PATTERNS : PRIVATE_NAME_PATTERNS;
  return patterns.some((pattern) => pattern.test(host));
}

/** Lower-cases a name and writes any numeric form of an IPv4 address as a dotted quad. */
function normalizeHost(name: string): string {
  return parseAddress(`http://${name}/`)?.hostname ?? name;
}

function dottedQuad(high: string, low: string): string {
  const groups = [high, low].map((group) => Number.parseInt(group, 16));
  return groups.flatMap((group) => [group >> 8, group & 0xff]).join(".");
}

/** Same scheme, host and port. */
export function isSameOrigin(address: string, home: string): boolean {
  const url = parseAddress(address);
  const homeUrl = parseAddress(home);
  return url !== null && url.protocol === homeUrl?.protocol && url.host === homeUrl.host;
}

function parseAddress(address: string): URL | null {
  return URL.canParse(address) ? new URL(address) : null;
}
