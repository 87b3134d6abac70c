/*
 * Reads the first scan from the server and changes it through two mutations. Query and mutations
 * share one schema, and `keeps` pairs a mutation's answer with the query's path, so all of them
 * speak of the same record.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { listOf } from "~/client/api/valid-items";

const path = "/v1/first-scan";

const count = z.int().nonnegative();

/**
 * A `read` or `found` that isn't a whole number from 0 up becomes undefined and doesn't fail its
 * source. The other counts have no such fallback.
 */
const firstScanSchema = z.object({
  /** "not_started", "done", or whatever it is busy with. */
  state: z.string(),
  sources: listOf(
    z.object({
      source: z.enum(["gmail", "outlook", "whatsapp", "telegram"]),
      state: z.enum(["done", "running", "queued", "failed", "skipped"]),
      read: count.optional().catch(undefined),
      found: count.optional().catch(undefined),
    }),
  ),
  kinds: listOf(z.object({ kind: z.string(), total_found: count })),
  total_found: count,
  /** How much of it the feed shows until the user asks for all. */
  shown: count,
});
export type FirstScanRecord = z.infer<typeof firstScanSchema>;

/**
 * `state` is an open string, so any word but these two counts as still busy and keeps the polling
 * going.
 */
const isSettled = ({ state }: FirstScanRecord) => state === "done" || state === "not_started";

const FIRST_SCAN_POLL_MS = 2_000;

const { useQuery: useFirstScan } = defineQuery({
  path,
  answer: firstScanSchema,
  staleTime: FIRST_SCAN_POLL_MS,
});

/** The record, read again and again until the scan is over. */
export const useFirstScanProgress = (isOpen: boolean) =>
  useFirstScan({
    query: {
      enabled: isOpen,
      // Without data yet, polling goes on as well. It stops at the first settled record.
      refetchInterval: ({ state: { data } }) => (data && isSettled(data) ? false : FIRST_SCAN_POLL_MS),
    },
  });

const keeps = (record: FirstScanRecord) => ({ path, change: record });

export const { useMutation: useStartFirstScan } = defineMutation({
  name: "startFirstScan",
  path,
  answer: firstScanSchema,
  keeps,
});

/**
 * Showing all findings also changes the proposals, hence the refresh of their path.
 */
export const { useMutation: useShowAllFindings } = defineMutation({
  name: "showAllFindings",
  path: "/v1/first-scan/show-all",
  answer: firstScanSchema,
  keeps,
  refreshes: ["/v1/proposals"],
});
