import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Spinner } from "~/client/ui/spinner";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";

interface ResendCodeButtonProps {
  cooldownEndsAt: number | null;
  isResending: boolean;
  onResend: () => void;
}

export function ResendCodeButton({ cooldownEndsAt, isResending, onResend }: ResendCodeButtonProps) {
  const { t } = useTranslation("auth");
  const secondsLeft = useSecondsLeft(cooldownEndsAt);
  const isBlocked = secondsLeft > 0 || isResending;
  return (
    <Button
      type="button"
      variant="outline"
      size="lg"
      className="w-full"
      aria-disabled={isBlocked}
      aria-busy={isResending}
      onClick={() => !isBlocked && onResend()}
    >
      {isResending && <Spinner />}
      {secondsLeft > 0 ? t("verifyEmail.resendCooldown", { seconds: secondsLeft }) : t("verifyEmail.resend")}
    </Button>
  );
}
