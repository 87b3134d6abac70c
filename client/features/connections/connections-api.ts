import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";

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
