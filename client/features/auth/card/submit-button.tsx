/*
 * Draws a full-width submit button whose text follows the state of its form.
 */
import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";

interface SubmitButtonProps {
  isPending: boolean;
  pendingLabel: string;
  disabled?: boolean;
  /** How long the service wants to be left alone, which the button then says. */
  waitSeconds?: number;
  children: ReactNode;
}

export function SubmitButton({
  isPending,
  pendingLabel,
  disabled = false,
  waitSeconds = 0,
  children,
}: SubmitButtonProps) {
  const { t } = useTranslation("auth");
  // A wait above zero replaces the children as the label, and the pending label outranks both. The
  // same wait also sets aria-disabled, whatever the disabled prop says.
  const label = waitSeconds > 0 ? t("rateLimit.retryAfter", { seconds: waitSeconds }) : children;
  return (
    <Button
      type="submit"
      size="lg"
      className="w-full"
      busy={isPending}
      aria-disabled={disabled || waitSeconds > 0}
    >
      {isPending ? pendingLabel : label}
    </Button>
  );
}
