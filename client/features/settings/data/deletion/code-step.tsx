/*
 * Shows the form for the code that was mailed: where it went, the field, a way to send another,
 * the password as an alternative, and the second factor if required. The state and the actions
 * come from the deletion object, and submitting calls code.erase. Client-side field errors and the
 * service's failures meet here in one place.
 */
import { useEffect } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { LinkButton } from "~/client/shared/step-up/link-button";
import { mailedCodeLength } from "~/client/shared/step-up/method";
import { Button } from "~/client/ui/button";
import { OtpCodeField } from "~/client/ui/otp-code-field";
import { useFieldMessages } from "~/client/ui/schema-form";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { DeletionSecondFactor } from "./password-step";
import { Refusal, StepFooter, type StepProps, UsePasswordButton } from "./step-parts";
import { useSendButton } from "./use-send-button";

/** The code has been mailed. */
export function CodeStep({ deletion }: StepProps) {
  const { t } = useTranslation("settings");
  // The email may be missing, in which case a general wording takes its place in the text.
  const { code, email, hasActed, isDeleting, waitSeconds } = deletion;
  const { control, setFocus, formState } = code.form;
  // The label is the button's child; the remaining props are spread onto LinkButton as they are.
  const { label, ...resendButton } = useSendButton(deletion, "resend");
  const messageOf = useFieldMessages();
  const { failure } = code;
  // An invalid code is reported at the field itself, and only if the form has no error of its own
  // for it. Other failures go to Refusal, so the same message doesn't appear twice.
  const isWrong = failure?.kind === "invalid";
  useEffect(() => {
    // The focus moves only once hasActed is true, so before that this step doesn't take it from
    // the dialog.
    if (hasActed) setFocus("code");
  }, [hasActed, setFocus]);
  return (
    <form noValidate onSubmit={code.erase} className="flex flex-col gap-3">
      <div>
        <p role="status">
          <TextWithAddress>
            {t("data.code.sentTo", { email: email ?? t("data.code.yourEmail") })}
          </TextWithAddress>
        </p>
        <p className="text-muted text-subtitle">{t("data.code.newestOnly")}</p>
      </div>
      <OtpCodeField
        control={control}
        name="code"
        length={mailedCodeLength}
        controlSize="lg"
        label={t("data.code.label")}
        error={messageOf(formState.errors.code) ?? (isWrong ? t(failure.messageKey) : null)}
        errorKey={deletion.attempt}
        readOnly={isDeleting}
      />
      {!isWrong && <Refusal failure={failure} deletion={deletion} />}
      <LinkButton {...resendButton}>{label}</LinkButton>
      <UsePasswordButton deletion={deletion} />
      <DeletionSecondFactor deletion={deletion} />
      <StepFooter deletion={deletion}>
        <Button type="submit" variant="destructive" busy={isDeleting} aria-disabled={waitSeconds > 0}>
          {t(isDeleting ? "data.code.deleting" : "data.code.confirm")}
        </Button>
      </StepFooter>
    </form>
  );
}
