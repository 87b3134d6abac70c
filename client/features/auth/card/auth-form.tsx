import type { ComponentProps, ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";

interface AuthFormProps {
  onSubmit: ComponentProps<"form">["onSubmit"];
  isPending: boolean;
  /** Why the form as a whole was refused. */
  refusal: string | null;
  submitLabel: string;
  pendingLabel: string;
  /** How long the service wants to be left alone, which the button then says. */
  waitSeconds?: number;
  disabled?: boolean;
  /** The fields. */
  children: ReactNode;
}

/** The form of a card: its fields, what went wrong, and the button that sends it. */
export function AuthForm({
  onSubmit,
  isPending,
  refusal,
  submitLabel,
  pendingLabel,
  waitSeconds = 0,
  disabled = false,
  children,
}: AuthFormProps) {
  const { t } = useTranslation("auth");
  const label = waitSeconds > 0 ? t("rateLimit.retryAfter", { seconds: waitSeconds }) : submitLabel;
  return (
    <form
      noValidate
      onSubmit={onSubmit}
      className="flex flex-col gap-auth-gap **:data-[slot=field]:gap-[calc(var(--spacing-auth-gap)*0.4)]"
    >
      {children}
      <FormAlert message={refusal} />
      <Button
        type="submit"
        size="lg"
        className="w-full"
        busy={isPending}
        aria-disabled={disabled || waitSeconds > 0}
      >
        {isPending ? pendingLabel : label}
      </Button>
    </form>
  );
}
