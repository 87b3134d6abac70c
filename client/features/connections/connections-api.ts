import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList, listOf } from "~/client/api/valid-items";
import { ConnectMethod } from "~/client/api/value-sets";
import { LanguageStore } from "~/client/base/language";
import { refreshQueries } from "~/client/base/query-cache";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import { type IntegrationProviderId, integrationProviderIds } from "./providers";

const text = z.string().nullish().catch(null);

/** Something that a provider wants to know of whoever connects. The service may give no more than its name. */
export const credentialFieldSchema = z.preprocess(
  (field) => (typeof field === "string" ? { name: field } : field),
  z.object({
    name: z.string().min(1),
    label: z.string().optional(),
    secret: z.boolean().optional(),
    required: z.boolean().optional(),
    placeholder: z.string().optional(),
    help: z.string().optional(),
  }),
);
export type CredentialField = z.infer<typeof credentialFieldSchema>;

const declaredAuthSchema = z.object({ method: ConnectMethod, fields: listOf(credentialFieldSchema) });
export type DeclaredAuth = z.infer<typeof declaredAuthSchema>;

/** What the service knows of an outside account. */
const connectionSchema = z.object({
  provider: z.enum(integrationProviderIds),
  connected: z.boolean().catch(false),
  /** The provider has ended the access that it gave. */
  reauth_required: z.boolean().catch(false),
  account_label: text,
  connected_at: text,
  /** How the provider is connected. */
  auth: declaredAuthSchema.optional().catch(undefined),
});
export type ConnectionRecord = z.infer<typeof connectionSchema>;

export const connectionsPath = "/v1/connections";

/** Every provider, connected or not. */
export const { useQuery: useConnectionList, queryKey: connectionsQueryKey } = defineQuery({
  path: connectionsPath,
  answer: z.object({ items: answerList(connectionSchema) }),
  staleTime: 4_000,
});

export const needsReauth = ({ connected, reauth_required }: ConnectionRecord): boolean =>
  !connected && reauth_required;

/** Whether an account that was connected must be connected again, as far as that is known. */
export function useProviderReauth(providerId: IntegrationProviderId) {
  const { data, isLoading, refetch } = useConnectionList();
  return {
    isLoading,
    reauthRequired:
      data?.items.some((record) => record.provider === providerId && needsReauth(record)) ?? false,
    recheck: () => void refetch(),
  };
}

/** What comes from the user's accounts, what the search finds of it and the cards that were made of it. */
const sourcedPaths = [
  "/v1/mail",
  "/v1/messenger",
  "/v1/calendar",
  "/v1/storage",
  "/v1/proposals",
  "/v1/briefs",
  "/v1/off-limits",
  "/v1/telegram-bot",
];

/** For whoever finds that an account has come or gone. */
export const refreshSources = () => refreshQueries(...sourcedPaths);

interface AuthorizeInput {
  providerId: IntegrationProviderId;
  phone?: string;
}

/**
 * Asks what a provider wants before it is connected. This call and the next carry what nobody may keep: they are made
 * directly, as the cache of mutations holds on to what it is given.
 */
export const { fetch: authorizeConnection } = defineMutation({
  name: "authorizeConnection",
  path: ({ providerId }: AuthorizeInput) => apiPath`/v1/connections/${providerId}/authorize`,
  body: ({ phone }) => ({ ...authorizeDisplayOptions(), phone }),
  answer: z.unknown(),
});

/** The service's own pages look and speak as the product does. */
export function authorizeDisplayOptions() {
  const { themePreference, accentPreference } = UiPreferencesStore.getState();
  return { language: LanguageStore.getState().language, theme: themePreference, accent: accentPreference };
}

/** What the provider wanted to know. */
export type ConnectProof = { token: string } | { code?: string; credentials?: Record<string, string> };

export const { fetch: completeConnection } = defineMutation({
  name: "completeConnection",
  path: ({ providerId }: { providerId: IntegrationProviderId; proof: ConnectProof }) =>
    apiPath`/v1/connections/${providerId}/complete`,
  body: ({ proof }) => proof,
  answer: z.unknown(),
});

export const { useMutation: useDisconnectConnection } = defineMutation({
  name: "disconnectConnection",
  method: "DELETE",
  path: ({ providerId }: { providerId: IntegrationProviderId }) => apiPath`/v1/connections/${providerId}`,
  answer: z.unknown(),
  shows: ({ providerId }) => ({
    path: connectionsPath,
    where: { provider: providerId },
    change: { connected: false },
  }),
  refreshes: [connectionsPath, ...sourcedPaths],
});

/** How often the status is read again while the user may be following the bot's link. */
export const TELEGRAM_BOT_LINK_POLL_MS = 15_000;

export const { useQuery: useTelegramBotStatus, queryOptions: telegramBotStatusOptions } = defineQuery({
  path: "/v1/telegram-bot",
  answer: z.object({
    enabled: z.boolean(),
    reachable: z.boolean().default(true),
    username: z.string().nullish(),
    /** Starts the bot and binds it to the user, once. */
    link_url: z.string().nullish(),
    linked: z.boolean(),
    /** "linked" when the user came by the link; otherwise the bot writes to the connected Telegram account. */
    chat_source: z.string().nullish(),
  }),
});

export const { useMutation: useUnlinkTelegramBot } = defineMutation({
  name: "unlinkTelegramBot",
  method: "DELETE",
  path: "/v1/telegram-bot/link",
  answer: z.unknown(),
  refreshes: ["/v1/telegram-bot"],
});
