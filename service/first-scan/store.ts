import type { Clock } from "~/service/core/clock";

type FirstScan = {
  startedAt: number;
  /** Whether the feed shows all that was found, and not only the most pressing. */
  showsAll: boolean;
};

/** Which accounts have had their mails and chats looked through, and when that began. */
export function createFirstScans(clock: Clock) {
  const scans = new Map<string, FirstScan>();
  return {
    find: (accountId: string) => scans.get(accountId),
    start: (accountId: string) => scans.set(accountId, { startedAt: clock.now(), showsAll: false }),
    showAll(accountId: string) {
      const scan = scans.get(accountId);
      if (scan) scans.set(accountId, { ...scan, showsAll: true });
    },
    handOut: (accountId: string) => scans.get(accountId) ?? null,
    forget: (accountId: string) => scans.delete(accountId),
  };
}
