/*
 * Checks which kind of card comes out of a connection record, the flow of an attempt and the
 * availability of the provider. Each case changes a blank record only where it matters. The cases
 * that set two things at once are the important ones, since they settle which of them wins.
 */
import { expect, test } from "vitest";
import type { ConnectionRecord } from "../connections-api";
import type { ConnectFlowState } from "../flow/connect-flow";
import { providerCardState } from "./provider-card";

/**
 * In order: the title, the fields that differ from the blank record, the flow, the availability
 * and the expected kind.
 */
type Case = [string, Partial<ConnectionRecord>, ConnectFlowState, "soon" | undefined, string];

const idle: ConnectFlowState = { kind: "idle" };
const failed: ConnectFlowState = { kind: "failed", errorKey: "integrations:errors.consentTimedOut" };
/**
 * Makes a flow that has stopped at a question, with no more than the kind of that question.
 */
const challenge = (kind: "phone" | "linked" | "unsupported"): ConnectFlowState => ({
  kind: "challenge",
  challenge: { kind },
});

// The title fills the %s. A connected record is paired with a failed flow, an unsupported
// challenge and "soon", and wins each time; a failed flow in turn wins over an ended access.
test.each<Case>([
  ["nothing is under way", {}, idle, undefined, "disconnected"],
  ["its access has ended", { reauth_required: true }, idle, undefined, "reauth"],
  [
    "it is connected, and its access ended before",
    { connected: true, reauth_required: true },
    idle,
    undefined,
    "connected",
  ],
  ["the consent came too late for the attempt", { connected: true }, failed, undefined, "connected"],
  [
    "it was connected elsewhere when it couldn't be here",
    { connected: true },
    challenge("unsupported"),
    undefined,
    "connected",
  ],
  ["the attempt failed", { reauth_required: true }, failed, undefined, "failed"],
  ["it wants to know something", {}, challenge("phone"), undefined, "awaitingInput"],
  ["it can't be connected", {}, challenge("unsupported"), undefined, "unavailable"],
  [
    "it is linked already, and the list doesn't have it yet",
    {},
    challenge("linked"),
    undefined,
    "disconnected",
  ],
  ["it isn't offered yet", {}, idle, "soon", "soon"],
  ["it was connected before it was withdrawn", { connected: true }, idle, "soon", "connected"],
])("%s", (_, known, flow, availability, kind) => {
  // The known fields are spread last, so they replace the blank ones.
  const record: ConnectionRecord = {
    provider: "google",
    connected: false,
    reauth_required: false,
    account_label: null,
    connected_at: null,
    ...known,
  };
  // Compares only the kind. Labels, dates and error keys aren't checked here.
  expect(providerCardState(record, flow, { availability })).toMatchObject({ kind });
});
