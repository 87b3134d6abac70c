/*
 * Boils the record of a connection, the running attempt and the availability of a provider down to
 * the one state that its card shows. The order of the checks is the rule: a connected account
 * first, then a provider still to come, then the attempt, and last what the record says of its
 * access.
 */
import type { TextKey } from "~/client/i18n/catalogue";
import { type ConnectionRecord, needsReauth } from "../connections-api";
import type { ConnectFlowState } from "../flow/connect-flow";
import type { IntegrationProviderRow } from "../providers";

/** What the screen says of a provider. */
export type ProviderCardState =
  | { kind: "connected"; accountLabel: string | null; connectedAt: string | null }
  | { kind: "failed"; errorKey: TextKey }
  | { kind: "soon" | "unavailable" | "connecting" | "awaitingInput" | "reauth" | "disconnected" };

/** An account that is connected reads so, whatever became of the attempt. */
export function providerCardState(
  record: ConnectionRecord | undefined,
  flow: ConnectFlowState,
  { availability }: Pick<IntegrationProviderRow, "availability">,
): ProviderCardState {
  if (record?.connected) {
    // The defaults turn a field that is absent into null, so readers of the state have just one
    // empty value to deal with.
    const { account_label: accountLabel = null, connected_at: connectedAt = null } = record;
    return { kind: "connected", accountLabel, connectedAt };
  }
  // Stands after the check for a connection, so that an account connected earlier can still be
  // seen and disconnected.
  if (availability === "soon") return { kind: "soon" };
  // An idle flow and a "linked" challenge match no return in here and go on to the last line,
  // where the record decides.
  switch (flow.kind) {
    case "authorizing":
    case "completing":
      return { kind: "connecting" };
    case "failed":
      return flow;
    case "challenge":
    case "rejected":
      if (flow.challenge.kind === "unsupported") return { kind: "unavailable" };
      if (flow.challenge.kind !== "linked") return { kind: "awaitingInput" };
  }
  // Without a record the provider reads as disconnected.
  return { kind: record && needsReauth(record) ? "reauth" : "disconnected" };
}

/** Where there is nothing to be done about a provider yet. */
export const isStillToCome = ({ kind }: ProviderCardState): boolean =>
  kind === "soon" || kind === "unavailable";
