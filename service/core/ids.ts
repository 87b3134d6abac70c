import { createHash } from "node:crypto";

/**
 * The identifier of something that the service holds from the start. The same names always give the same one, so that
 * sessions and addresses still fit after the service has started anew.
 */
export function idOf(...names: string[]): string {
  return createHash("sha256").update(names.join("\n")).digest("hex").slice(0, 32);
}
