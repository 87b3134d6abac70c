/*
 * Checks in a table how skipped and connected accounts together decide the kind of the walk, the
 * status of each account and the number in the counter.
 */
import { expect, test } from "vitest";
import type { IntegrationProviderId } from "~/client/features/connections/providers";
import { onboardingWalkProgress, onboardingWalkState } from "./walk";

type Providers = IntegrationProviderId[];

/**
 * Each row uses these three in this order, so the words in its status string stand for google,
 * whatsapp and telegram.
 */
const ticked: Providers = ["google", "whatsapp", "telegram"];

test.each<
  [skipped: Providers, connected: Providers | undefined, kind: string, statuses: string, progress: number]
>([
  [[], [], "walking", "current next next", 1],
  [["google"], [], "walking", "skipped current next", 2],
  [["google"], ["whatsapp"], "walking", "skipped done current", 3],
  // Connected after all, on the phone or in another tab.
  [["google"], ["google"], "walking", "done current next", 2],
  [["google", "telegram"], ["whatsapp"], "through", "skipped done skipped", 1],
  [["google"], undefined, "loading", "skipped next next", 0],
  [ticked, undefined, "through", "skipped skipped skipped", 0],
])("skipped %j, connected %j: %s", (skipped, connected, kind, statuses, progress) => {
  // An empty array is truthy and becomes an empty set, meaning nothing is connected; undefined
  // stays undefined, meaning not known yet.
  const walk = onboardingWalkState(ticked, skipped, connected && new Set(connected));
  expect([walk.kind, walk.items.map(({ status }) => status).join(" "), onboardingWalkProgress(walk)]).toEqual(
    [kind, statuses, progress],
  );
});
