import type { OffLimitsTarget } from "../off-limits-api";
import { normalizeAddress } from "./find";
import { domainTarget, senderTarget } from "./targets";

/** What somebody typed who wants to keep mails from ORVIK. */
type SenderInput =
  | { kind: "invalid" }
  | { kind: "domain"; domain: string }
  | { kind: "address"; address: string; domain: string };

/** Whose mails are meant: everybody's at the domain, or those from one address. */
export const OFF_LIMITS_SENDER_SCOPES = ["domain", "address"] as const;
export type SenderScope = (typeof OFF_LIMITS_SENDER_SCOPES)[number];

const domainPattern = /^(?=.{4,253}$)([a-z0-9]([a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z0-9-]{2,63}$/;

/** Of a text in lower case. */
const isValidDomainName = (text: string): boolean => domainPattern.test(text);

/** Takes an address, a domain, or a domain after an "@". */
export function parseOffLimitsSender(text: string): SenderInput {
  const input = normalizeAddress(text);
  const at = input.lastIndexOf("@");
  const local = input.slice(0, Math.max(at, 0));
  const domain = input.slice(at + 1);
  if (!isValidDomainName(domain) || /^@|\s/.test(local)) return { kind: "invalid" };
  return local ? { kind: "address", address: input, domain } : { kind: "domain", domain };
}

export function senderTargetOf(input: SenderInput, scope: SenderScope): OffLimitsTarget | undefined {
  if (input.kind === "invalid") return undefined;
  if (input.kind === "address" && scope === "address") return senderTarget(input.address);
  return domainTarget(input.domain);
}
