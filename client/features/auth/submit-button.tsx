import type { MouseEvent, ReactNode } from "react";
import { Button } from "~/client/ui/button";
import { Spinner } from "~/client/ui/spinner";

interface SubmitButtonProps {
  isPending: boolean;
  pendingLabel: string;
  disabled?: boolean;
  children: ReactNode;
}

/** Sends its form. While it may not, it keeps the keyboard's focus and also stops the Enter key in a field. */
export function SubmitButton({ isPending, pendingLabel, disabled = false, children }: SubmitButtonProps) {
  const isBlocked = isPending || disabled;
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
      {isPending ? pendingLabel : children}
    </Button>
  );
}
