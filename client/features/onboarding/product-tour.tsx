/*
 * Runs the product tour: it starts it for new users, shows the current step and records how it
 * ended. The tour store links the three parts, as the auto start sets it going, the view follows
 * its step, and the outcome hook reacts to its result. A covered screen hides the step without
 * changing it, so the tour resumes where it was.
 */
import { useNavigate, useSearch } from "@tanstack/react-router";
import { useEffect, useEffectEvent, useState } from "react";
import { useUpdatePreferences, useUserPreferences } from "~/client/api/preferences";
import { screenPaths } from "~/client/base/paths";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { isLayerOpen, isWriting } from "~/client/shared/quiet-moment";
import { useIsCovered, useMayAsk } from "~/client/shared/use-may-ask";
import { hasRunOnboardingConnect, markOnboardingConnectRan } from "./session-marks";
import { OnboardingTourStore } from "./tour/tour-store";
import { tourStartDelayMs } from "./tour-steps";

const TourStepView = lazyLayer(
  ["onboarding"],
  async () => (await import("./tour/tour-step-view")).TourStepView,
);

/** Shows a new user around, once, or whenever they ask for it. Dialogs go first. */
export function OnboardingTour() {
  const isCovered = useIsCovered();
  const { step, skip } = OnboardingTourStore();
  useTourAutoStart();
  useTourOutcome();
  return step !== null && !isCovered && <TourStepView index={step} onClose={skip} />;
}

const patience = { quietMs: tourStartDelayMs, isBusy: () => isLayerOpen() || isWriting() };

function useTourAutoStart(): void {
  const { data: preferences } = useUserPreferences();
  const isConnecting = useSearch({ strict: false, select: ({ onboard }) => onboard !== undefined });
  // Begins as true if the connection onboarding has already run; otherwise opening it or starting
  // the tour sets it, and nothing here resets it.
  const [isDecided, setDecided] = useState(hasRunOnboardingConnect);
  const isRunning = OnboardingTourStore(({ step }) => step !== null);

  useEffect(() => {
    if (!isConnecting) return;
    markOnboardingConnectRan();
    setDecided(true);
  }, [isConnecting]);

  // Compared with false strictly, so preferences that are still loading don't count as a new user.
  const isNew = preferences?.onboarding_completed === false;
  const isDue = isNew && !isDecided && !isRunning;
  const mayStart = useMayAsk(isDue, patience) && isDue;
  useEffect(() => {
    if (!mayStart) return;
    // Keeps the tour from starting again once its step is null but the saved preference still
    // reads false.
    setDecided(true);
    OnboardingTourStore.getState().start();
  }, [mayStart]);
}

/** However the tour ended, it doesn't begin by itself again. Its end leads to a new chat. */
function useTourOutcome(): void {
  const navigate = useNavigate();
  const { mutate: updatePreferences } = useUpdatePreferences();
  const { outcome, acknowledge } = OnboardingTourStore();
  const conclude = useEffectEvent((how: typeof outcome) => {
    // The effect also runs on mount, when no outcome may exist yet.
    if (how === null) return;
    acknowledge();
    updatePreferences({ onboarding_completed: true });
    if (how === "finished") void navigate({ to: screenPaths.chat, search: { draft: Date.now() } });
  });
  useEffect(() => conclude(outcome), [outcome]);
}
