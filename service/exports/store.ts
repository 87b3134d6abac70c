import { randomBytes, randomUUID } from "node:crypto";
import { type Clock, dayMs } from "~/service/core/clock";

export const buildMs = 4000;

export type Archive = Uint8Array<ArrayBuffer>;

type DataExport = {
  readonly id: string;
  /** What the mailed link carries. */
  readonly linkToken: string;
  readonly requestedAt: number;
  /** When the link was followed. */
  confirmedAt?: number;
  readyAt?: number;
  /** There as long as nobody has deleted it. */
  archive?: Archive;
};

/**
 * Each account's newest export: asked for, confirmed within a day by a mailed link, put together, and kept for a day.
 * The next one may come a day after the confirmation.
 */
export function createExports(clock: Clock) {
  const newest = new Map<string, DataExport>();
  const isOver = (since: number) => since + dayMs <= clock.now();

  function stateOf({ requestedAt, confirmedAt, readyAt, archive }: DataExport) {
    if (confirmedAt === undefined) return isOver(requestedAt) ? "idle" : "pending_confirm";
    if (readyAt === undefined) return "building";
    if (archive === undefined) return isOver(confirmedAt) ? "idle" : "limited";
    return isOver(readyAt) ? "expired" : "ready";
  }

  return {
    find: (accountId: string) => newest.get(accountId),
    stateOf: (one: DataExport | undefined) => (one ? stateOf(one) : "idle"),

    /** Begins a new one, and with it a new link. */
    request(accountId: string): DataExport {
      const linkToken = randomBytes(24).toString("base64url");
      const one = { id: randomUUID(), linkToken, requestedAt: clock.now() };
      newest.set(accountId, one);
      return one;
    },

    /** Puts the archive together, unless the account is gone by then. */
    build(accountId: string, one: DataExport, createArchive: () => Promise<Archive>) {
      one.confirmedAt = clock.now();
      clock.plan(one.confirmedAt + buildMs, async () => {
        if (newest.get(accountId) !== one) return;
        one.archive = await createArchive();
        one.readyAt = clock.now();
      });
    },

    handOut: (accountId: string) => newest.get(accountId)?.requestedAt,
    forget: (accountId: string) => newest.delete(accountId),
  };
}
