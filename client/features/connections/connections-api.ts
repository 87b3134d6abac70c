import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { listOf } from "~/client/api/valid-items";
import { type IntegrationProviderId, integrationProviderIds } from "./providers";

const text = z.string().nullish().catch(null);

/** What the service knows of an outside account. */
const connectionSchema = z.object({
  provider: z.enum(integrationProviderIds),
  connected: z.boolean().catch(false),
  /** The provider has ended the access that it gave. */
  reauth_required: z.boolean().catch(false),
  account_label: text,
  connected_at: text,
});
type ConnectionRecord = z.infer<typeof connectionSchema>;

/** Every provider, connected or not. */
export const { useQuery: useConnectionList, queryKey: connectionsQueryKey } = defineQuery({
  path: "/v1/connections",
  answer: z.object({ items: listOf(connectionSchema) }),
  staleTime: 4_000,
});

const needsReauth = ({ connected, reauth_required }: ConnectionRecord): boolean =>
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

/** How often the status is read again while the user may be following the bot's link. */
export const TELEGRAM_BOT_LINK_POLL_MS = 15_000;

export const { queryKey: telegramBotQueryKey, useQuery: useTelegramBotStatus } = defineQuery({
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

export const { fetch: unlinkTelegramBot, useMutation: useUnlinkTelegramBot } = defineMutation({
  name: "unlinkTelegramBot",
  method: "DELETE",
  path: "/v1/telegram-bot/link",
  answer: z.unknown(),
  refreshes: ["/v1/telegram-bot"],
});
