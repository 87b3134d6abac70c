import { type IntegrationProviderId, providerRowById } from "~/client/features/connections/providers";

/** In the order in which new users are led through them. */
const ONBOARDING_PROVIDERS: readonly IntegrationProviderId[] = [
  "google",
  "outlook",
  "whatsapp",
  "telegram",
  "notion",
  "github",
];

export const onboardingSources = ONBOARDING_PROVIDERS.filter(
  (id) => providerRowById.get(id)?.availability !== "soon",
);

/** Those of the providers that are offered, in the walk's order, whatever an address names. */
export const inWalkOrder = (providers: readonly IntegrationProviderId[]) =>
  onboardingSources.filter((id) => providers.includes(id));

/** What the first scan calls the accounts that it looks through. */
const ONBOARDING_SCAN_SOURCES = {
  google: "gmail",
  outlook: "outlook",
  whatsapp: "whatsapp",
  telegram: "telegram",
} as const;
export type ScannedProvider = keyof typeof ONBOARDING_SCAN_SOURCES;
type ScanSource = (typeof ONBOARDING_SCAN_SOURCES)[ScannedProvider];

export const scanSourceOf = (provider: ScannedProvider): ScanSource => ONBOARDING_SCAN_SOURCES[provider];

export const isScanned = (provider: IntegrationProviderId): provider is ScannedProvider =>
  Object.hasOwn(ONBOARDING_SCAN_SOURCES, provider);

/** How far back the first scan looks. */
export const ONBOARDING_SCAN_DAYS = 90;
