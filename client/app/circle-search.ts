import type { QueryClient } from "@tanstack/react-query";
import type { AnyRouter } from "@tanstack/react-router";
import { z } from "zod";
import { circleMembershipIdPattern, setActiveCircleProvider } from "~/client/api/circle-header";

const circleId = z.string().regex(circleMembershipIdPattern);

/** The circle that is being viewed stands in the address; anything but an identifier reads as none. */
export const circleSearchSchema = z.object({ circle: circleId.optional().catch(undefined) });

export function circleOfSearch(search: unknown): string | null {
  return circleSearchSchema.safeParse(search).data?.circle ?? null;
}

/**
 * Requests name the circle of the address. Entering, leaving or changing a circle drops what was read; what is being
 * saved goes on.
 */
export function watchCircleSearch(router: AnyRouter, queryClient: QueryClient): () => void {
  const unregister = setActiveCircleProvider(() => circleOfSearch(router.latestLocation.search));
  let circle = circleOfSearch(router.latestLocation.search);
  const unsubscribe = router.subscribe("onBeforeLoad", ({ toLocation }) => {
    const next = circleOfSearch(toLocation.search);
    if (next === circle) return;
    circle = next;
    queryClient.getQueryCache().clear();
  });
  return () => {
    unsubscribe();
    unregister();
  };
}
