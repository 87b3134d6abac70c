/*
 * A fixed list of announced services, kept apart from the providers that can have a record or a
 * connection.
 */
import type { ComponentType } from "react";
import { AmazonLogo, CareemLogo, SlackLogo, UaePassLogo } from "~/client/ui/provider-logos";
import type { IntegrationCategory } from "../providers";

/** Services that are announced. Nobody can connect them yet. */
export const upcomingProviders = [
  { id: "slack", category: "communication", logo: SlackLogo },
  { id: "amazon-ae", category: "services", logo: AmazonLogo },
  { id: "careem", category: "services", logo: CareemLogo },
  { id: "uae-pass", category: "services", logo: UaePassLogo },
] as const satisfies readonly {
  /**
   * Each id needs texts at "upcoming.<id>.name" and "upcoming.<id>.hint".
   */
  id: string;
  category: IntegrationCategory;
  logo: ComponentType<{ className?: string }>;
}[];
/**
 * Thanks to "as const" the ids stay literal types, so translation keys built from them can be
 * checked.
 */
export type UpcomingProvider = (typeof upcomingProviders)[number];
