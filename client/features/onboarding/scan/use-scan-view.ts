import type { IntegrationProviderId } from "~/client/features/connections/providers";
import { firstScanRows, summariseFindings } from "./findings";
import { useFirstScanProgress } from "./first-scan-api";

/** The first scan as it is told. Nothing is asked while it isn't open. */
export function useScanView(
  isOpen: boolean,
  ticked: readonly IntegrationProviderId[],
  connected: ReadonlySet<IntegrationProviderId> | undefined,
) {
  const { data: record, isFetching } = useFirstScanProgress(isOpen);
  const isDone = record?.state === "done";
  const hasNothing = record?.state === "not_started" || (isDone && record.total_found === 0);
  return {
    rows: firstScanRows(ticked, connected, record),
    found: record ? summariseFindings(record) : null,
    isDone,
    /** There is nothing to tell. What was read before the scan was opened doesn't say so. */
    hasEnded: isOpen && hasNothing && !isFetching,
  };
}
