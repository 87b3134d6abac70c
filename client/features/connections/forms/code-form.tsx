import { type ReactNode, useEffect, useState } from "react";
import { useWatch } from "react-hook-form";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { OtpCodeField } from "~/client/ui/otp-code-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import type { ConnectFormProps } from "./credentials-form";
import { phoneCodeFormSchema, phoneCodeLength } from "./phone-number";

interface CodeFormProps extends Omit<ConnectFormProps, "children"> {
  /** It is the account's password that was missing or wrong. */
  needsPassword: boolean;
  /** Where the code went, as far as the service says. */
  sentTo: string | undefined;
  /** Only what is needed now, for a narrow place. */
  isBrief?: boolean;
  onSubmit: (code: string, password: string) => void;
  /** Tells whether another code is on its way. */
  onResend: () => Promise<boolean>;
  /** The buttons, which learn whether all digits are there. */
  children: (isComplete: boolean) => ReactNode;
}

/** Asks for the code that a messenger has sent, and for the account's password. */
export function CodeForm({
  needsPassword,
  sentTo,
  isBrief = false,
  isBusy,
  error,
  onSubmit,
  onResend,
  children,
}: CodeFormProps) {
  const { t } = useTranslation("integrations");
  const messageOf = useFieldMessages();
  const form = useSchemaForm(phoneCodeFormSchema, {
    defaultValues: { code: "", password: "" },
    check: "submit",
  });
  const { setFocus } = form;
  const code = useWatch({ control: form.control, name: "code" });
  const [asksPassword, setAsksPassword] = useState(!isBrief);
  if (needsPassword && !asksPassword) setAsksPassword(true);

  useEffect(() => setFocus("code"), [setFocus]);
  // What was refused is there to be typed over.
  useEffect(() => {
    if (error) setFocus(needsPassword ? "password" : "code", { shouldSelect: true });
  }, [error, needsPassword, setFocus]);

  async function resend(): Promise<void> {
    if (!(await onResend())) return;
    form.resetField("code");
    setFocus("code");
  }

  return (
    <form
      noValidate
      onSubmit={form.handleSubmit(({ code, password }) => onSubmit(code, password))}
      className="contents"
    >
      {isBrief ? (
        sentTo && <bdi className="text-center text-muted">{sentTo}</bdi>
      ) : (
        <p>{sentTo ? t("connect.codeSentTo", { target: isolated(sentTo) }) : t("connect.codeSentUnknown")}</p>
      )}
      <OtpCodeField
        control={form.control}
        name="code"
        length={phoneCodeLength}
        controlSize="lg"
        label={t("connect.codeLabel")}
        hideLabel={isBrief}
        readOnly={isBusy}
        error={messageOf(form.formState.errors.code)}
      />
      {asksPassword && (
        <LabelledTextField
          registration={form.register("password")}
          type="password"
          label={t("connect.passwordLabel")}
          help={t("connect.passwordHint")}
          autoComplete="off"
          spellCheck={false}
          readOnly={isBusy}
        />
      )}
      <FormAlert message={error} />
      <Button
        variant="link"
        size="sm"
        className="h-auto self-start px-0"
        aria-disabled={isBusy}
        onClick={resend}
      >
        {t(isBrief ? "inline.resend" : "connect.codeResend")}
      </Button>
      {children(code.length === phoneCodeLength)}
    </form>
  );
}
