import { soonIntegrationIds } from "~/client/base/build-settings";

export const allIntegrationsCategory = "all";
/** In the order in which the screen offers them. */
export const integrationCategories = [
  allIntegrationsCategory,
  "communication",
  "mail",
  "calendar",
  "storage",
  "work",
  "services",
] as const;
export type IntegrationCategory = (typeof integrationCategories)[number];

export const integrationProviderIds = [
  "telegram",
  "whatsapp",
  "google",
  "outlook",
  "notion",
  "github",
] as const;
export type IntegrationProviderId = (typeof integrationProviderIds)[number];

/** An outside account that the user can connect. */
interface ProviderFacts {
  category: IntegrationCategory;
  /** The provider's own pages of consent. */
  oauthHosts: readonly string[];
  /** Where the provider lists who may see the account. */
  helpUrl?: string;
}

const providers: Record<IntegrationProviderId, ProviderFacts> = {
  telegram: {
    category: "communication",
    oauthHosts: [],
  },
  whatsapp: {
    category: "communication",
    oauthHosts: [],
  },
  google: {
    category: "mail",
    oauthHosts: ["accounts.google.com"],
    helpUrl: "https://myaccount.google.com/connections",
  },
  outlook: {
    category: "mail",
    oauthHosts: ["login.microsoftonline.com"],
    helpUrl: "https://account.live.com/consent/Manage",
  },
  notion: {
    category: "work",
    oauthHosts: ["mcp.notion.com"],
  },
  github: {
    category: "work",
    oauthHosts: ["github.com"],
    helpUrl: "https://github.com/settings/applications",
  },
};

export interface IntegrationProviderRow extends ProviderFacts {
  id: IntegrationProviderId;
  /** Shown, but not offered yet. */
  availability?: "soon";
}

export const integrationProviders = integrationProviderIds.map(
  (id): IntegrationProviderRow => ({
    id,
    ...providers[id],
    ...(soonIntegrationIds.includes(id) && { availability: "soon" }),
  }),
);

/** By whatever the service calls a provider, which may be one that this version doesn't know. */
export const providerRowById: ReadonlyMap<string, IntegrationProviderRow> = new Map(
  integrationProviders.map((row) => [row.id, row]),
);
