/*
 * Translates the service's export status into what the row can show, and turns sizes and moments
 * into text keys and values. The functions keep no state and take the current time as an argument.
 * The kind of the view decides which fields exist, so callers must check it before they read any.
 */
import type { DataExportStatus } from "~/client/api/account-data";
import { exportFileName } from "~/client/api/export-download";
import type { KeyIn } from "~/client/i18n/catalogue";
import { formatRoundedNumber } from "~/client/i18n/formats";
import { daysBetween } from "~/client/shared/times";

/** What the row shows of an export. */
export type DataExportView =
  | { kind: "idle" | "check-email" | "failed"; canRequest: boolean }
  /** Since when; empty where the service doesn't say. */
  | { kind: "building"; since: string }
  | { kind: "ready"; exportId: string; fileName: string; sizeBytes: number | null; expiresAt: string | null }
  | { kind: "expired"; canRequest: boolean; deletedAt: string | null }
  | { kind: "limited"; nextAllowedAt: string | null };

export function toDataExportView({
  state,
  can_request: canRequest,
  next_allowed_at,
  export: one,
}: DataExportStatus): DataExportView {
  switch (state) {
    case "pending_confirm":
      return { kind: "check-email", canRequest };
    case "building":
      // The confirmation counts as the start; if it is missing the request does, and failing both
      // the string is empty.
      return { kind: "building", since: one?.confirmed_at ?? one?.requested_at ?? "" };
    case "ready":
      // Without an export there is no id to download by, so the row falls back to idle instead of
      // offering a broken button.
      if (!one) return { kind: "idle", canRequest };
      return {
        kind: "ready",
        exportId: one.id,
        fileName: exportFileName(one),
        sizeBytes: one.size_bytes ?? null,
        expiresAt: one.expires_at ?? null,
      };
    case "expired":
      // The end of the export's lifetime is what gets shown as the time of deletion.
      return { kind: "expired", canRequest, deletedAt: one?.expires_at ?? null };
    case "failed":
      return { kind: "failed", canRequest };
    case "limited":
      return { kind: "limited", nextAllowedAt: next_allowed_at ?? null };
    default:
      // A state not listed above also shows as idle, but only a real "idle" may request.
      return { kind: "idle", canRequest: canRequest && state === "idle" };
  }
}

/** How the day of a moment is best called. */
export const nextExportDay = (moment: string, now: number): "today" | "tomorrow" | "date" =>
  (["today", "tomorrow"] as const)[daysBetween(new Date(now), new Date(moment))] ?? "date";

/**
 * Largest first, because the search takes the first unit that fits; the other way round, gigabytes
 * would show as megabytes.
 */
const units: readonly [bytes: number, key: KeyIn<"settings">][] = [
  [1024 ** 3, "dataExport.size.gb"],
  [1024 ** 2, "dataExport.size.mb"],
];

/** An archive's size in the largest unit of which it has at least one; what is smaller counts in kilobytes. */
export function formatExportSize(bytes: number): { key: KeyIn<"settings">; value: string } {
  // 1.5 * 1024 ** 3 bytes reach the first unit and give 1.5 in gigabytes. 512 bytes reach neither,
  // so they are divided by 1024 and give 0.5 in kilobytes.
  const [unit, key] = units.find(([unit]) => bytes >= unit) ?? [1024, "dataExport.size.kb"];
  return { key, value: formatRoundedNumber(bytes / unit) };
}
