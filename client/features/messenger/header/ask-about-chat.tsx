import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { useAskInChat } from "~/client/shared/use-ask-in-chat";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";

interface AskAboutChatProps {
  chat: MessengerDialog;
  /** The assistant can't read it. */
  disabled: boolean;
}

/** Takes a question about the chat to the assistant, where it waits to be sent. */
export function AskAboutChat({ chat: { id, title }, disabled }: AskAboutChatProps) {
  const { t } = useTranslation("messenger");
  const ask = useAskInChat();
  return (
    ask && (
      <Button
        size="sm"
        variant="outline"
        className="@max-lg:size-9 @lg:ms-1.5 @max-lg:border-transparent @max-lg:p-0 @max-lg:text-muted"
        disabled={disabled}
        onClick={() => ask(t("ask.prompt", { title, id }))}
      >
        <BrandEyesMark className="h-2.5 w-auto" />
        <span className="@max-lg:sr-only">{t("chat.ask")}</span>
      </Button>
    )
  );
}
