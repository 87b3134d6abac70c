/*
 * Shows a prompt with a link to the Telegram bot once a store elsewhere asks for it. The outer
 * component watches the store's flag and mounts the dialog, and the dialog then checks whether the
 * bot's status leaves anything to offer. Closing it, putting it off and following the link all end
 * in the same hide.
 */
import { Bot, ExternalLink } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { OutsideLink } from "~/client/shared/outside-link";
import { Button } from "~/client/ui/button";
import {
  Dialog,
  DialogContent,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogTitle,
} from "~/client/ui/dialog";
import { TelegramBotPromptStore } from "../flow/telegram-bot-prompt";
import { MarkTile } from "../provider-mark";
import { useTelegramBotLink } from "../use-telegram-bot-link";

/** Offers ORVIK's bot to whoever has just connected Telegram. */
export function TelegramBotPrompt() {
  // The dialog is a component of its own so that its status query, which polls while there is a
  // link, isn't started from here before the prompt is wanted.
  const isWanted = TelegramBotPromptStore((state) => state.open);
  return isWanted && <TelegramBotDialog />;
}

function TelegramBotDialog() {
  const { t } = useTranslation("integrations");
  // Read without subscribing, as the dialog needs the action and not the changing state.
  const { hide } = TelegramBotPromptStore.getState();
  const { enabled, linkUrl, source, username } = useTelegramBotLink();
  // Covers the time before the status arrives too, when enabled is false and linkUrl is null. As
  // the status is polled, the dialog also goes away by itself once the source becomes "linked".
  // The store's flag stays as it is in these cases, since hide isn't called.
  if (!enabled || !linkUrl || source === "linked") return null;
  return (
    <Dialog open onOpenChange={(stays) => !stays && hide()}>
      <DialogContent showCloseButton={false} className="max-w-dialog-sm">
        <DialogHeader className="flex-row items-center gap-3 pe-0">
          <MarkTile className="text-source-telegram">
            <Bot className="size-5" />
          </MarkTile>
          <DialogTitle className="text-pretty">{t("telegramBotPrompt.title")}</DialogTitle>
        </DialogHeader>
        <DialogDescription className="text-pretty">
          {t("telegramBotPrompt.body", { username: username ?? "" })} {t("telegramBotPrompt.linkOnce")}
        </DialogDescription>
        <DialogFooter>
          <Button variant="outline" onClick={hide}>
            {t("telegramBotPrompt.later")}
          </Button>
          <Button asChild>
            <OutsideLink href={linkUrl} onClickCapture={hide}>
              {t("telegramBotPrompt.open")}
              <ExternalLink aria-hidden />
            </OutsideLink>
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  );
}
