import { create } from "zustand";
import { onUserLeft } from "~/client/base/session";
import { tourSteps } from "../tour-steps";

interface TourState {
  /** Which of the steps is shown; null while nobody is shown around. */
  step: number | null;
  /** How the last tour ended, until somebody has taken note. */
  outcome: "finished" | "skipped" | null;
  start: () => void;
  next: () => void;
  back: () => void;
  skip: () => void;
  acknowledge: () => void;
}

export const OnboardingTourStore = create<TourState>()((set) => ({
  step: null,
  outcome: null,
  start: () => set({ step: 0, outcome: null }),
  next: () =>
    set(({ step }) => {
      if (step === null) return {};
      return step + 1 < tourSteps.length ? { step: step + 1 } : { step: null, outcome: "finished" };
    }),
  back: () => set(({ step }) => (step ? { step: step - 1 } : {})),
  skip: () => set(({ step }) => (step === null ? {} : { step: null, outcome: "skipped" })),
  acknowledge: () => set({ outcome: null }),
}));

onUserLeft(() => OnboardingTourStore.setState({ step: null, outcome: null }));
