/*
 * Fills the place of the chat list when there are no chats to show, and marks the gap when
 * Telegram's alone are missing. NoChats turns the reason it is given into either an error with a
 * retry or an invitation to connect Telegram, whose icon and texts come from one table.
 * TelegramLapsedNotice is a strip that uses the same reconnect title and button text.
 */
import { MessageSquareOff, RefreshCw, Unplug } from "lucide-react";
import { ConnectProviderButton } from "~/client/features/connections/connect-provider";
import { NotConnected } from "~/client/features/connections/not-connected";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { Alert, AlertAction, AlertDescription, AlertTitle } from "~/client/ui/alert";
import { LoadError } from "~/client/ui/load-error";

/**
 * Because of "as const" the text keys keep their exact types for t(), and NoChatsProps takes its
 * reasons from the keys of this table, so an entry added here becomes a reason that callers can
 * give.
 */
const unconnected = {
  connect: {
    icon: MessageSquareOff,
    title: "empty.notConnectedTitle",
    description: "empty.notConnectedBody",
    link: "empty.connect",
  },
  reconnect: {
    icon: Unplug,
    title: "empty.reconnectTitle",
    description: "empty.reconnectBody",
    link: "empty.reconnect",
  },
} as const;

interface NoChatsProps {
  why: keyof typeof unconnected | "error";
  onRetry: () => void;
}

/** Stands where the chats would be, and leads to them. */
export function NoChats({ why, onRetry }: NoChatsProps) {
  const { t } = useTranslation("messenger");
  // This case has to leave first: the table has no entry for "error", and only after this return
  // is the reason narrowed to one of its keys.
  if (why === "error") {
    return (
      <LoadError
        icon={RefreshCw}
        title={t("empty.errorTitle")}
        description={t("empty.errorBody")}
        onRetry={onRetry}
      />
    );
  }
  const { icon, title, description, link } = unconnected[why];
  return (
    <NotConnected
      icon={icon}
      title={t(title)}
      description={t(description)}
      linkLabel={t(link)}
      providerId="telegram"
    />
  );
}

/** Says that Telegram's chats are missing among the others. */
export function TelegramLapsedNotice() {
  const { t } = useTranslation("messenger");
  // Without the owner capability the notice still shows, but has no button.
  const canConnect = useCircleCapability("owner");
  return (
    <div className="border-border-subtle border-b px-4 py-4 md:px-6">
      <Alert role="status">
        <Unplug aria-hidden />
        <AlertTitle>{t("empty.reconnectTitle")}</AlertTitle>
        <AlertDescription>{t("lapsed.body")}</AlertDescription>
        {canConnect && (
          <AlertAction>
            <ConnectProviderButton providerId="telegram" label={t("empty.reconnect")} />
          </AlertAction>
        )}
      </Alert>
    </div>
  );
}
