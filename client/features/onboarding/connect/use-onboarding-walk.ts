/*
 * Reads the state of the connection walk from the address and returns the actions that change it.
 * Each action writes to the address, and the new values come back through the search parameters,
 * so there is no second copy to keep in step.
 */
import { useNavigate, useSearch } from "@tanstack/react-router";
import type { IntegrationProviderId } from "~/client/features/connections/providers";
import { type OnboardingSearch, onboardingSearchSchema } from "../onboarding-search";
import { inWalkOrder } from "./onboarding-providers";

/**
 * Spread over the current search, the undefined values clear all three onboarding parameters and
 * leave the others alone.
 */
const closed = { onboard: undefined, onboardSources: undefined, onboardSkipped: undefined };

/** Where the user is with the first connections. The address alone knows. */
export function useOnboardingWalk() {
  const { onboard, onboardSources, onboardSkipped } = useSearch({
    strict: false,
    select: onboardingSearchSchema.parse,
    structuralSharing: true,
  });
  const navigate = useNavigate();
  const write = (change: (now: OnboardingSearch) => OnboardingSearch, replace: boolean) =>
    void navigate({ to: ".", search: (now) => ({ ...now, ...change(now) }), replace });
  return {
    phase: onboard,
    ticked: inWalkOrder(onboardSources ?? []),
    skipped: inWalkOrder(onboardSkipped ?? []),
    close: () => write(() => closed, true),
    // Starting from the cleared state drops skips of an earlier walk. Adding a history entry lets
    // Back return to the question.
    openWalk: (providers: IntegrationProviderId[]) =>
      write(() => ({ ...closed, onboard: "walk", onboardSources: providers }), false),
    skip: (provider: IntegrationProviderId) =>
      write(({ onboardSources = [], onboardSkipped = [] }) => {
        // Built from the search at the time of writing. Filtering the ticked sources drops
        // duplicates and strangers: telegram skipped before google still gives google, telegram.
        const skipped = [...onboardSkipped, provider];
        return { onboardSkipped: inWalkOrder(onboardSources).filter((id) => skipped.includes(id)) };
      }, true),
    openScan: () => write(() => ({ onboard: "scan" }), false),
  };
}
