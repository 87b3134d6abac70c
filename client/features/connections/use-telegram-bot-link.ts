import { showFailure, showNotice } from "~/client/api/notices";
import { safePageUrl } from "~/client/api/outside-pages";
import { TELEGRAM_BOT_LINK_POLL_MS, useTelegramBotStatus, useUnlinkTelegramBot } from "./connections-api";

/** How the user and ORVIK's bot in Telegram are tied. While there is a link to follow, that may change at any time. */
export function useTelegramBotLink() {
  const { data, isError, refetch } = useTelegramBotStatus({
    query: {
      refetchInterval: ({ state }) => (state.data?.link_url ? TELEGRAM_BOT_LINK_POLL_MS : false),
      refetchOnWindowFocus: "always",
    },
  });
  const { mutate, isPending } = useUnlinkTelegramBot({
    mutation: {
      onSuccess: () => showNotice("success", "settings:telegramBot.unlinked"),
      onError: (error) => showFailure(error, "settings:telegramBot.failed"),
    },
  });
  return {
    isKnown: data !== undefined,
    hasFailed: data === undefined && isError,
    retry: () => void refetch(),
    enabled: data?.enabled ?? false,
    reachable: data?.reachable ?? true,
    username: data?.username ?? null,
    linkUrl: (data?.link_url && safePageUrl(data.link_url)) || null,
    linked: data?.linked ?? false,
    /** "linked" when the bot has a chat of its own with the user. */
    source: data?.chat_source ?? null,
    isUnlinking: isPending,
    unlink: () => mutate(),
  };
}
