import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";

interface ResendCodeButtonProps {
  cooldownEndsAt: number | null;
  isResending: boolean;
  onResend: () => void;
}

export function ResendCodeButton({ cooldownEndsAt, isResending, onResend }: ResendCodeButtonProps) {
  const { t } = useTranslation("auth");
  const secondsLeft = useSecondsLeft(cooldownEndsAt);
  return (
    <Button
      type="button"
      variant="outline"
      size="lg"
      className="w-full"
      busy={isResending}
      aria-disabled={secondsLeft > 0}
      onClick={onResend}
    >
      {secondsLeft > 0 ? t("verifyEmail.resendCooldown", { seconds: secondsLeft }) : t("verifyEmail.resend")}
    </Button>
  );
}
