import { randomBytes } from "node:crypto";
import { createRecords } from "~/service/core/records";

/** A server that is connected, or was until its access ended. */
export type ServerTie = {
  id: string;
  /** The account there, where it has accounts. */
  label: string | null;
  lapsed?: boolean;
};

type ConsentRequest = { accountId: string; serverId: string };

/** Which servers an account has connected, and which of them it was asked to sign in to. */
export function createServerTies(sample: (accountId: string) => ServerTie[]) {
  const ties = createRecords<ServerTie>({ sample });
  const requests = new Map<string, ConsentRequest>();
  return {
    ...ties,
    find: (accountId: string, serverId: string) => ties.all(accountId).find(({ id }) => id === serverId),
    /** Begins a sign-in. Returns what its page is called by. */
    ask(accountId: string, serverId: string): string {
      const request = randomBytes(16).toString("hex");
      requests.set(request, { accountId, serverId });
      return request;
    },
    requested: (request: string) => requests.get(request),
    endRequest: (request: string) => requests.delete(request),
    forget(accountId: string) {
      ties.forget(accountId);
      for (const [request, { accountId: owner }] of requests)
        if (owner === accountId) requests.delete(request);
    },
  };
}
