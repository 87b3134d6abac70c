/*
 * Derives the state of the walk from three inputs: the ticked accounts, the skipped ones and the
 * connected ones, if known. Nothing is stored, so an account connected elsewhere moves the walk on
 * at the next call.
 */
import type { IntegrationProviderId } from "~/client/features/connections/providers";

type WalkStatus = "done" | "current" | "skipped" | "next";

export interface WalkItem {
  provider: IntegrationProviderId;
  status: WalkStatus;
}

/** How far the user has come with the accounts that they chose. */
export type OnboardingWalk =
  /** Nobody knows yet what is connected. What wasn't skipped can be, already. */
  | { kind: "loading"; items: readonly WalkItem[]; current: IntegrationProviderId }
  | { kind: "walking"; items: readonly WalkItem[]; current: IntegrationProviderId; position: number }
  | { kind: "through"; items: readonly WalkItem[]; connected: readonly IntegrationProviderId[] };

export function onboardingWalkState(
  ticked: readonly IntegrationProviderId[],
  skipped: readonly IntegrationProviderId[],
  connected: ReadonlySet<IntegrationProviderId> | undefined,
): OnboardingWalk {
  const isConnected = (provider: IntegrationProviderId) => connected?.has(provider) ?? false;
  // The first ticked account that is neither connected nor skipped. An empty ticked list has none
  // and counts as through.
  const current = ticked.find((provider) => !isConnected(provider) && !skipped.includes(provider));

  function statusOf(provider: IntegrationProviderId): WalkStatus {
    // Tested before the skips, so an account that was skipped and connected later counts as done.
    if (isConnected(provider)) return "done";
    if (provider === current) return connected ? "current" : "next";
    return skipped.includes(provider) ? "skipped" : "next";
  }

  const items = ticked.map((provider) => ({ provider, status: statusOf(provider) }));
  // Must precede the check for unknown connections: with everything skipped, the walk is through
  // without waiting for the list.
  if (!current) return { kind: "through", items, connected: ticked.filter(isConnected) };
  if (!connected) return { kind: "loading", items, current };
  return { kind: "walking", items, current, position: ticked.indexOf(current) + 1 };
}

/** What the counter of the steps says. */
export function onboardingWalkProgress(walk: OnboardingWalk): number {
  if (walk.kind === "walking") return walk.position;
  return walk.kind === "through" ? walk.connected.length : 0;
}
