import { useTranslation } from "~/client/i18n/use-translation";
import { useAskInChat } from "~/client/shared/use-ask-in-chat";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import type { WholeMail } from "../mail-api";

/** Takes a question about the mail to the chat, where it waits to be sent. */
export function AskAboutMail({ mail: { id, subject, off_limits } }: { mail: WholeMail }) {
  const { t } = useTranslation("mail");
  const ask = useAskInChat();
  return (
    ask && (
      <Button size="sm" disabled={off_limits} onClick={() => ask(t("ask.prompt", { subject, id }))}>
        <BrandEyesMark className="h-2.5 w-auto" />
        {t("reader.ask")}
      </Button>
    )
  );
}
