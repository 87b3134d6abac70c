import type { MouseEvent, ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Spinner } from "~/client/ui/spinner";

interface SubmitButtonProps {
  isPending: boolean;
  pendingLabel: string;
  disabled?: boolean;
  /** How long the service wants to be left alone, which the button then says. */
  waitSeconds?: number;
  children: ReactNode;
}

/** Sends its form. While it may not, it keeps the keyboard's focus and also stops the Enter key in a field. */
export function SubmitButton({
  isPending,
  pendingLabel,
  disabled = false,
  waitSeconds = 0,
  children,
}: SubmitButtonProps) {
  const { t } = useTranslation("auth");
  const isBlocked = isPending || disabled || waitSeconds > 0;
  const label = waitSeconds > 0 ? t("rateLimit.retryAfter", { seconds: waitSeconds }) : children;
  const stopWhileBlocked = (event: MouseEvent) => {
    if (isBlocked) event.preventDefault();
  };
  return (
    <Button
      type="submit"
      size="lg"
      className="w-full"
      aria-disabled={isBlocked}
      aria-busy={isPending}
      onClick={stopWhileBlocked}
    >
      {isPending && <Spinner />}
      {isPending ? pendingLabel : label}
    </Button>
  );
}
