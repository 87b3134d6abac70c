import { screenPaths } from "~/client/base/paths";
/** What the product tour points at, by the value of the element's `data-tour` attribute. */
export const tourTargets = {
  composer: "composer",
  attach: "attach",
  navFeed: "nav-feed",
  navProactivity: "nav-proactivity",
  navMemory: "nav-memory",
  navIntegrations: "nav-integrations",
  account: "account",
} as const;
export type TourTarget = (typeof tourTargets)[keyof typeof tourTargets];

export interface TourStep {
  id: string;
  target: TourTarget;
  /** The screen that shows the target. */
  to: string;
  /** Where the step's card stands beside its target. */
  side: "top" | "right";
}

export const tourSteps = [
  { id: "composer", target: tourTargets.composer, to: screenPaths.chat, side: "top" },
  { id: "attach", target: tourTargets.attach, to: screenPaths.chat, side: "top" },
  { id: "feed", target: tourTargets.navFeed, to: screenPaths.feed, side: "right" },
  { id: "proactivity", target: tourTargets.navProactivity, to: screenPaths.feed, side: "right" },
  { id: "memory", target: tourTargets.navMemory, to: screenPaths.memory, side: "right" },
  { id: "integrations", target: tourTargets.navIntegrations, to: screenPaths.integrations, side: "right" },
  { id: "account", target: tourTargets.account, to: screenPaths.chat, side: "right" },
] as const satisfies readonly TourStep[];

/** Room between a target and the edge of its highlight. */
export const tourHighlightPaddingPx = 6;
/** How long a step waits for a target that is not on screen yet. */
export const tourTargetSearchMs = 2500;
export const tourRemeasureMs = 200;
export const tourStartDelayMs = 600;
