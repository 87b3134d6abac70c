import { useTranslation } from "~/client/i18n/use-translation";
import { countdownText } from "./countdown-text";

/** When a form may be sent again that the service has refused for too many tries. */
export function RetryCountdown({ seconds }: { seconds: number }) {
  const { t } = useTranslation("settings");
  return seconds > 0 && <p className="text-muted text-subtitle">{t(...countdownText("retry", seconds))}</p>;
}
