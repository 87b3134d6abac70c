import { useNavigate, useSearch } from "@tanstack/react-router";
import { useEffect, useEffectEvent, useState } from "react";
import { useUpdatePreferences, useUserPreferences } from "~/client/api/preferences";
import { screenPaths } from "~/client/base/paths";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { isLayerOpen, isWriting, quietMoment } from "~/client/shared/quiet-moment";
import { hasRunOnboardingConnect, markOnboardingConnectRan } from "./session-marks";
import { OnboardingTourStore } from "./tour/tour-store";
import { tourStartDelayMs } from "./tour-steps";

const TourStepView = lazyLayer(
  ["onboarding"],
  async () => (await import("./tour/tour-step-view")).TourStepView,
);

/** Shows a new user around, once, or whenever they ask for it. Dialogs go first. */
export function OnboardingTour() {
  const isCovered = useSearch({
    strict: false,
    select: ({ settings, proactivity, onboard }) => [settings, proactivity, onboard].some(Boolean),
  });
  const { step, skip } = OnboardingTourStore();
  useTourAutoStart(isCovered);
  useTourOutcome();
  return step !== null && !isCovered && <TourStepView index={step} onClose={skip} />;
}

function useTourAutoStart(isCovered: boolean): void {
  const { data: preferences } = useUserPreferences();
  const isConnecting = useSearch({ strict: false, select: ({ onboard }) => onboard !== undefined });
  const [isDecided, setDecided] = useState(hasRunOnboardingConnect);
  const isRunning = OnboardingTourStore(({ step }) => step !== null);

  useEffect(() => {
    if (!isConnecting) return;
    markOnboardingConnectRan();
    setDecided(true);
  }, [isConnecting]);

  const isNew = preferences?.onboarding_completed === false;
  const isDue = isNew && !isDecided && !isCovered && !isRunning;
  useEffect(() => {
    if (!isDue) return;
    const waiting = new AbortController();
    quietMoment(waiting.signal, tourStartDelayMs, () => isLayerOpen() || isWriting()).then(
      () => {
        setDecided(true);
        OnboardingTourStore.getState().start();
      },
      () => undefined,
    );
    return () => waiting.abort();
  }, [isDue]);
}

/** However the tour ended, it doesn't begin by itself again. Its end leads to a new chat. */
function useTourOutcome(): void {
  const navigate = useNavigate();
  const { mutate: updatePreferences } = useUpdatePreferences();
  const { outcome, acknowledge } = OnboardingTourStore();
  const conclude = useEffectEvent((how: typeof outcome) => {
    if (how === null) return;
    acknowledge();
    updatePreferences({ onboarding_completed: true });
    if (how === "finished") void navigate({ to: screenPaths.chat, search: { draft: Date.now() } });
  });
  useEffect(() => conclude(outcome), [outcome]);
}
