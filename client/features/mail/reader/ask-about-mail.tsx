import { useNavigate } from "@tanstack/react-router";
import { prefillComposer } from "~/client/features/chat/composer-prefill";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleScreenAllowed } from "~/client/shared/circle/active-circle";
import { screenPaths } from "~/client/shared/circle/screens";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import type { WholeMail } from "../mail-api";

/** Takes a question about the mail to the chat, where it waits to be sent. */
export function AskAboutMail({ mail: { id, subject } }: { mail: WholeMail }) {
  const { t } = useTranslation("mail");
  const navigate = useNavigate();
  if (!useCircleScreenAllowed("chat")) return null;
  const ask = () => {
    prefillComposer(t("ask.prompt", { subject, id }));
    void navigate({ to: screenPaths.chat, search: ({ circle }) => ({ circle, draft: Date.now() }) });
  };
  return (
    <Button size="sm" onClick={ask}>
      <BrandEyesMark className="h-2.5 w-auto" />
      {t("reader.ask")}
    </Button>
  );
}
