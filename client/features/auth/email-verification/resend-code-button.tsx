/*
 * Mails another confirmation code on request and makes the user wait before the next one. Success
 * and failure both write the same cooldown end, and the seconds left until then choose the
 * button's label and its disabled state.
 */
import { useState } from "react";
import { useEmailResend } from "~/client/api/auth";
import { retryAtFromHeader } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { clearParkedVerificationCode } from "~/client/api/session/start-address";
import { toast } from "~/client/base/toast";
import { translate } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";

const RESEND_COOLDOWN_MS = 60_000;
/** One notice at a time says how the confirmation goes. */
export const verificationNotice = "email-verification";

export function ResendCodeButton({ onSent }: { onSent: () => void }) {
  const { t } = useTranslation("auth");
  const [cooldownEndsAt, setCooldownEndsAt] = useState<number | null>(null);
  const secondsLeft = useSecondsLeft(cooldownEndsAt);
  const { mutate, isPending } = useEmailResend({
    mutation: {
      onSuccess() {
        // Sent at 12:00:00, the next request has to wait until 12:01:00.
        setCooldownEndsAt(Date.now() + RESEND_COOLDOWN_MS);
        // Has to come before onSent: that remounts the code form, which fills its field from the
        // parked code and would show the old one again.
        clearParkedVerificationCode();
        toast.success(translate("auth:verifyEmail.sentDescription"), { id: verificationNotice });
        onSent();
      },
      onError(error) {
        // After a failure the wait comes from the error itself, not from the fixed minute.
        setCooldownEndsAt(retryAtFromHeader(error));
        void showFailure(error);
      },
    },
  });
  return (
    <Button
      variant="outline"
      size="lg"
      className="w-full"
      busy={isPending}
      aria-disabled={secondsLeft > 0}
      onClick={() => mutate()}
    >
      {secondsLeft > 0 ? t("verifyEmail.resendCooldown", { seconds: secondsLeft }) : t("verifyEmail.resend")}
    </Button>
  );
}
