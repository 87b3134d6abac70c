import { z } from "zod";
import { IntegrationProvider } from "~/client/api/value-sets";

const providers = z.array(IntegrationProvider).optional().catch(undefined);

/** The whole state of the first connections stands in the address, so that a reload goes on where it was. */
export const onboardingSearchSchema = z.object({
  onboard: z.enum(["sources", "walk", "scan"]).optional().catch(undefined),
  /** What the user ticked, and what of it they skipped. */
  onboardSources: providers,
  onboardSkipped: providers,
});
export type OnboardingSearch = z.infer<typeof onboardingSearchSchema>;
