import { useTranslation } from "~/client/i18n/use-translation";
import { singlePress } from "~/client/ui/stray-presses";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";
import { countdownText } from "./countdown-text";
import type { Deletion } from "./use-deletion";

/** The button that has a code mailed, the first or a further one. It counts down until the service takes another request. */
export function useSendButton({ code, profile, isDeleting }: Deletion, kind: "send" | "resend") {
  const { t } = useTranslation("settings");
  const secondsLeft = useSecondsLeft(code.nextSendAt);
  const readyLabel = secondsLeft > 0 ? t(...countdownText(kind, secondsLeft)) : t(`data.code.${kind}`);
  return {
    label: code.isSending ? t("data.code.sending") : readyLabel,
    busy: code.isSending,
    "aria-disabled": secondsLeft > 0 || profile.isMissing || isDeleting,
    onClick: singlePress(() => void code.send()),
  };
}
