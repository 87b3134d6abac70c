import type { KeyIn } from "~/client/i18n/catalogue";
import type { OffLimitsEntry, OffLimitsTarget } from "../off-limits-api";

/** Where it comes from, which decides its icon. */
export const offLimitsSource = (target: OffLimitsTarget) =>
  "source" in target ? target.source : target.kind;
export type OffLimitsSource = ReturnType<typeof offLimitsSource>;

export function offLimitsDisplayName({ kind, name, value }: OffLimitsTarget): string {
  if (kind === "domain") return `@${value}`;
  return name.trim() ? name : value;
}

/** What it is, in a few words. */
export function offLimitsKindKey(target: OffLimitsTarget): KeyIn<"offLimits"> {
  switch (target.kind) {
    case "chat":
      return `chatKinds.${target.source}.${isGroup(target) ? "group" : "user"}`;
    case "label":
      return `row.label.${target.source}`;
    default:
      return `row.${target.kind}`;
  }
}

/** The list keeps a chat's identifier alone, which tells each messenger's groups. */
const isGroup = ({ source, value }: Extract<OffLimitsTarget, { kind: "chat" }>): boolean =>
  source === "whatsapp" ? value.endsWith("@g.us") : value.startsWith("-");

export const sortOffLimitsNewestFirst = (entries: readonly OffLimitsEntry[]): OffLimitsEntry[] =>
  entries.toSorted((one, other) => other.created_at.localeCompare(one.created_at));
