/*
 * Turns the raw scan record into what the screens show: counts by kind and one row for each chosen
 * account that can be scanned. Both functions are pure and build new lists, so they can run on
 * every render.
 */
import type { IntegrationProviderId } from "~/client/features/connections/providers";
import { isScanned, type ScannedProvider, scanSourceOf } from "../connect/onboarding-providers";
import type { FirstScanRecord } from "./first-scan-api";

/** What is found, in the order in which it is told. */
const FIND_KIND_ORDER = ["renewal", "bill", "subscription", "unanswered", "promise"] as const;
export type FindKind = (typeof FIND_KIND_ORDER)[number];

/**
 * Several scan kinds may share one kind here. A scan kind that is missing from the map is no
 * error: it counts in the total alone.
 */
const FIND_KIND_BY_SCAN_KIND = new Map<string, FindKind>([
  ["renewal_found", "renewal"],
  ["bill", "bill"],
  ["subscription", "subscription"],
  ["needs_reply", "unanswered"],
  ["follow_up", "unanswered"],
  ["commitment", "promise"],
]);

export interface Findings {
  total: number;
  shown: number;
  byKind: readonly { kind: FindKind; count: number }[];
}

export function summariseFindings({ total_found, shown, kinds }: FirstScanRecord): Findings {
  const countOf = (kind: FindKind) =>
    kinds
      .filter((found) => FIND_KIND_BY_SCAN_KIND.get(found.kind) === kind)
      .reduce((sum, found) => sum + found.total_found, 0);
  // Mapping over the fixed order, not over the record, keeps kinds from changing places between
  // polls.
  const byKind = FIND_KIND_ORDER.map((kind) => ({ kind, count: countOf(kind) }));
  return { total: total_found, shown, byKind: byKind.filter(({ count }) => count > 0) };
}

export interface ScanRow extends Omit<FirstScanRecord["sources"][number], "source"> {
  provider: ScannedProvider;
}

/** What becomes of each account that the user chose. Those that are left out stand last. */
export function firstScanRows(
  ticked: readonly IntegrationProviderId[],
  connected: ReadonlySet<IntegrationProviderId> | undefined,
  record: FirstScanRecord | undefined,
): ScanRow[] {
  const sources = record?.sources ?? [];
  const rows = ticked.filter(isScanned).map((provider): ScanRow => {
    // What the scan says about an account wins over the connected set.
    const known = sources.find(({ source }) => source === scanSourceOf(provider));
    if (known) return { provider, state: known.state, read: known.read, found: known.found };
    // While `connected` is undefined the comparison with `false` fails, so an account whose
    // connection isn't known yet stays "queued".
    const isLeftOut = sources.length > 0 || connected?.has(provider) === false;
    return { provider, state: isLeftOut ? "skipped" : "queued" };
  });
  const isSkipped = ({ state }: ScanRow) => state === "skipped";
  // Two filters keep the chosen order within each group.
  return [...rows.filter((row) => !isSkipped(row)), ...rows.filter(isSkipped)];
}
