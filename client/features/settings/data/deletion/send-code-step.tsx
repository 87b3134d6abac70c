/*
 * Tells the user where a code will be mailed and offers the button that sends it. Failures of
 * sending appear through Refusal, and a profile that failed to load gets its own alert with a
 * retry. The password stays available as another way where the deletion object offers it.
 */
import { useEffect, useRef } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { LinkButton } from "~/client/shared/step-up/link-button";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { Refusal, StepFooter, type StepProps, UsePasswordButton } from "./step-parts";
import { useSendButton } from "./use-send-button";

/** Before the code is on its way. */
export function SendCodeStep({ deletion }: StepProps) {
  const { t } = useTranslation("settings");
  // Without an email the text falls back to a general wording, so this step can show before the
  // address is known.
  const { code, email, profile, hasActed } = deletion;
  // Everything but the label goes onto the button as props.
  const { label, ...sendButton } = useSendButton(deletion, "send");
  const button = useRef<HTMLButtonElement>(null);
  useEffect(() => {
    // Waits for hasActed, so that this step doesn't move the focus unasked.
    if (hasActed) button.current?.focus();
  }, [hasActed]);
  return (
    <div className="flex flex-col gap-3">
      <p>
        <TextWithAddress>
          {t("data.code.willSend", { email: email ?? t("data.code.yourEmail") })}
        </TextWithAddress>
      </p>
      <Refusal failure={code.failure} deletion={deletion} />
      {profile.isFailed && (
        <>
          <FormAlert message={t("data.code.errors.profileFailed")} />
          <LinkButton onClick={() => void profile.retry()}>{t("data.code.retryProfile")}</LinkButton>
        </>
      )}
      <UsePasswordButton deletion={deletion} />
      <StepFooter deletion={deletion}>
        <Button ref={button} {...sendButton}>
          {label}
        </Button>
      </StepFooter>
    </div>
  );
}
