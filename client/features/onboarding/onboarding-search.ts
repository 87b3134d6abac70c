import { z } from "zod";
import { IntegrationProvider } from "~/client/api/value-sets";

export const onboardSteps = ["sources", "walk", "scan"] as const;
/** Opened over the app's home once the profile is complete. */
export const defaultOnboardStep: (typeof onboardSteps)[number] = "sources";

const providers = z.array(IntegrationProvider).optional().catch(undefined);

/** The whole state of the first connections stands in the address, so that a reload goes on where it was. */
export const onboardingSearchSchema = z.object({
  onboard: z.enum(onboardSteps).optional().catch(undefined),
  /** What the user ticked, and what of it they skipped. */
  onboardSources: providers,
  onboardSkipped: providers,
});

export const onboardSearchParam = "onboard" satisfies keyof z.infer<typeof onboardingSearchSchema>;
