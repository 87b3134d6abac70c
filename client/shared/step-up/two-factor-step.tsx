import { useEffect } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { LinkButton } from "./link-button";
import { TwoFactorCodeField } from "./two-factor-code-field";
import type { StepUp } from "./use-step-up";

interface TwoFactorStepProps {
  twoFactor: StepUp;
  /** The form is on its way, so its code may not change. */
  holding: boolean;
}

/** The code of a form that proves who the user is. Nothing where no code is needed. */
export function TwoFactorStep({ twoFactor, holding }: TwoFactorStepProps) {
  const { t } = useTranslation("auth");
  const { required, form, kind, switchKind, refusalKey, attempt } = twoFactor;

  const { setFocus } = form;
  useEffect(() => {
    if (attempt > 0) setFocus("code");
  }, [attempt, setFocus]);

  if (!required) return null;
  return (
    <div className="flex flex-col gap-2">
      <TwoFactorCodeField
        form={form}
        kind={kind}
        readOnly={holding}
        refusal={refusalKey && t(refusalKey)}
        attempt={attempt}
        takesFocus={false}
      />
      <LinkButton onClick={() => switchKind(kind === "totp" ? "recovery" : "totp")}>
        {t(kind === "totp" ? "twoFactor.useRecovery" : "twoFactor.useTotp")}
      </LinkButton>
    </div>
  );
}
