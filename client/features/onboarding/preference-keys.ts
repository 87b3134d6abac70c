import type { PreferenceName } from "~/client/api/preference-values";

/** Once true, the product tour no longer starts by itself. */
export const onboardingCompletedKey = "onboarding_completed" satisfies PreferenceName;
export const firstScanBannerKey = "first_scan_banner" satisfies PreferenceName;
