import { useNavigate } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { OnboardingTourStore } from "./tour/tour-store";

/** Shows the user around from the start, over a new chat. */
export function useStartProductTour(): () => Promise<void> {
  const navigate = useNavigate();
  return async () => {
    await navigate({ to: screenPaths.chat, search: { draft: Date.now() } });
    OnboardingTourStore.getState().start();
  };
}
