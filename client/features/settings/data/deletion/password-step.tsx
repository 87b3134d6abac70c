/*
 * Shows the form that deletes the account by password, and the second factor that the code step
 * uses as well. The typed value, the failure and the erase action live in the deletion object;
 * this form only adds focus and selection. Submitting waits for password.erase, whose result
 * decides whether the field is selected.
 */
import { type SyntheticEvent, useEffect, useRef } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { LinkButton } from "~/client/shared/step-up/link-button";
import { TwoFactorStep } from "~/client/shared/step-up/two-factor-step";
import { Button } from "~/client/ui/button";
import { latinInputClass, TextInput } from "~/client/ui/input";
import { Refusal, StepFooter, type StepProps } from "./step-parts";

export function PasswordStep({ deletion }: StepProps) {
  const { t } = useTranslation("settings");
  const { password, isDeleting, hasActed, waitSeconds } = deletion;
  // Needed for focus and selection, which the controlled value can't express.
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => {
    // Runs when the step mounts with hasActed already true, or when it becomes true later;
    // otherwise the focus is left alone.
    if (hasActed) field.current?.focus();
  }, [hasActed]);

  async function submit(event: SyntheticEvent): Promise<void> {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    // A truthy result selects the text, so that the next key typed replaces the old password.
    if (await password.erase()) field.current?.select();
  }

  return (
    <form noValidate onSubmit={submit} className="flex flex-col gap-3">
      <TextInput
        ref={field}
        type="password"
        autoComplete="current-password"
        aria-label={t("data.passwordPlaceholder")}
        placeholder={t("data.passwordPlaceholder")}
        aria-invalid={password.failure?.kind === "wrong-password" || undefined}
        readOnly={isDeleting}
        value={password.value}
        onChange={({ target }) => password.type(target.value)}
        className={latinInputClass}
      />
      <Refusal failure={password.failure} deletion={deletion} />
      <LinkButton aria-disabled={isDeleting} onClick={() => deletion.switchMethod("code")}>
        {t("data.password.useCode")}
      </LinkButton>
      <DeletionSecondFactor deletion={deletion} />
      <StepFooter deletion={deletion}>
        <Button
          type="submit"
          variant="destructive"
          busy={isDeleting}
          aria-disabled={password.value === "" || waitSeconds > 0}
        >
          {t("data.confirm")}
        </Button>
      </StepFooter>
    </form>
  );
}

/** The second factor, for those who have one, with the reason why it is asked for. */
export function DeletionSecondFactor({ deletion: { twoFactor, isDeleting } }: StepProps) {
  // Has to come before the early return, as hooks must run in the same order on every render.
  const { t } = useTranslation("settings");
  // Nothing is drawn unless a second factor is required, so both forms can include this without a
  // check of their own.
  if (!twoFactor.required) return null;
  return (
    <div className="flex flex-col gap-3">
      <p className="text-muted text-subtitle">{t("data.twoFactor.description")}</p>
      <TwoFactorStep twoFactor={twoFactor} holding={isDeleting} />
    </div>
  );
}
