/*
 * Sorts the window's width into three tiers and draws its users again when a media query changes
 * its answer. A server render gets "large".
 */
import { useSyncExternalStore } from "react";
import type { SidebarTier } from "~/client/base/ui-preferences";

const largeQuery = "(min-width: 64rem)";
const phoneQuery = "(max-width: 47.99rem)";

function subscribe(onChange: () => void) {
  const queries = [largeQuery, phoneQuery].map((query) => window.matchMedia(query));
  for (const query of queries) query.addEventListener("change", onChange);
  return () => {
    for (const query of queries) query.removeEventListener("change", onChange);
  };
}

function currentTier(): SidebarTier {
  if (window.matchMedia(largeQuery).matches) return "large";
  // Neither query matches from 48rem to just under 64rem: a window of 50rem is "compact".
  return window.matchMedia(phoneQuery).matches ? "phone" : "compact";
}

/** How much room the window gives the signed-in layout. */
export function useSidebarTier(): SidebarTier {
  return useSyncExternalStore(subscribe, currentTier, () => "large");
}
