/*
 * Puts up a modal form in which the user proves who they are, by password or by mailed code,
 * before an export is requested. The outer dialog only decides about opening and closing; the form
 * inside it holds the state from useExportRequest and spreads it into whichever step the current
 * method selects. Typed values and errors therefore belong to the hook, not to the steps, which
 * can come and go as the method changes. Both steps submit through the same form element, and a
 * request that succeeds calls onRequested, which closes the dialog.
 */
import { useIsMutating } from "@tanstack/react-query";
import { useEffect } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { LinkButton } from "~/client/shared/step-up/link-button";
import { mailedCodeLength } from "~/client/shared/step-up/method";
import { TwoFactorStep } from "~/client/shared/step-up/two-factor-step";
import { FormAlert } from "~/client/ui/alert";
import {
  AlertDialog,
  AlertDialogCancel,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogTitle,
} from "~/client/ui/alert-dialog";
import { Button } from "~/client/ui/button";
import { OtpCodeField } from "~/client/ui/otp-code-field";
import { PasswordField } from "~/client/ui/password-field";
import { useFieldMessages } from "~/client/ui/schema-form";
import { singlePress } from "~/client/ui/stray-presses";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { exportRequestKey, useExportRequest } from "./use-export-request";
import { useMailedCode } from "./use-mailed-code";

/** Each way to prove oneself takes the focus by itself. */
const keepFocus = (event: Event) => event.preventDefault();

interface ExportDialogProps {
  isOpen: boolean;
  onClose: () => void;
  /**
   * Id of the export known before this request, or undefined if there was none. It is handed down
   * so that a lost answer can be settled by comparing ids.
   */
  newestId: string | undefined;
}

/** Asks who the user is before an export of all their data begins. */
export function ExportDialog({ isOpen, onClose, newestId }: ExportDialogProps) {
  const { t } = useTranslation("settings");
  // The mutation lives further down in ExportForm, so it is looked up by its key in the shared
  // query client. While one is running, every wish to close the dialog is ignored, and the answer
  // still finds the form in place.
  const isSending = useIsMutating({ mutationKey: exportRequestKey }) > 0;
  return (
    <AlertDialog open={isOpen} onOpenChange={(stays) => !stays && !isSending && onClose()}>
      <AlertDialogContent size="sm" onOpenAutoFocus={keepFocus}>
        <AlertDialogHeader>
          <AlertDialogTitle>{t("dataExport.stepUp.title")}</AlertDialogTitle>
          <AlertDialogDescription>{t("dataExport.stepUp.description")}</AlertDialogDescription>
        </AlertDialogHeader>
        <ExportForm newestId={newestId} onRequested={onClose} />
      </AlertDialogContent>
    </AlertDialog>
  );
}

/**
 * Takes exactly the options of the hook, so a new option there becomes a required prop here
 * without a second type to maintain. The cancel button is disabled while sending, in line with the
 * dialog's own refusal to close.
 */
function ExportForm(options: Parameters<typeof useExportRequest>[0]) {
  const { t } = useTranslation("settings");
  const request = useExportRequest(options);
  const { method, twoFactor, onSubmit, isSending, errorKey } = request;
  return (
    <form noValidate onSubmit={onSubmit} className="flex flex-col gap-4">
      {method === "password" ? <PasswordStep {...request} /> : <CodeStep {...request} />}
      <TwoFactorStep twoFactor={twoFactor} holding={isSending} />
      <FormAlert message={errorKey && t(errorKey)} />
      <AlertDialogFooter>
        <AlertDialogCancel disabled={isSending}>{t("dataExport.stepUp.cancel")}</AlertDialogCancel>
        <Button type="submit" busy={isSending}>
          {t("dataExport.stepUp.continue")}
        </Button>
      </AlertDialogFooter>
    </form>
  );
}

/**
 * Both steps accept the hook's whole result, which lets the form spread it without sorting out who
 * needs what.
 */
type StepProps = ReturnType<typeof useExportRequest>;

function PasswordStep({ passwordForm, isSending, chooseMethod }: StepProps) {
  const { t } = useTranslation("settings");
  const messageOf = useFieldMessages();
  const { setFocus } = passwordForm;
  // Runs when the step mounts, so switching the method also moves the focus into the new field.
  // The dialog's own autofocus is prevented, and without this effect nothing here would place it.
  useEffect(() => setFocus("password"), [setFocus]);
  return (
    <div className="flex flex-col gap-2">
      <PasswordField
        label={t("dataExport.stepUp.password")}
        autoComplete="current-password"
        readOnly={isSending}
        error={messageOf(passwordForm.formState.errors.password)}
        registration={passwordForm.register("password")}
      />
      <LinkButton onClick={() => chooseMethod("code")}>{t("dataExport.stepUp.useCode")}</LinkButton>
    </div>
  );
}

/**
 * The email falls back to an empty string while the profile isn't loaded. In the same situation
 * hasPassword is true, since the hook only turns it off for a profile that says there is no
 * password, so the way back to the password stays on offer.
 */
function CodeStep({ codeForm, isSending, email = "", hasPassword, chooseMethod }: StepProps) {
  const { t } = useTranslation("settings");
  const messageOf = useFieldMessages();
  // Mailing a code has a state and an error of its own, apart from the export request. A mail that
  // fails is reported beside the code field, a refused request at the foot of the form.
  const mail = useMailedCode();
  const { setFocus } = codeForm;
  useEffect(() => setFocus("code"), [setFocus]);
  // The status paragraph is rendered before any mail is sent and gets its text later. While it is
  // empty it is hidden, so it leaves no gap in the column.
  return (
    <div className="flex flex-col gap-2">
      <p role="status" className="text-muted text-sm empty:hidden">
        {mail.isSent && <TextWithAddress>{t("data.code.sentTo", { email })}</TextWithAddress>}
      </p>
      <OtpCodeField
        control={codeForm.control}
        name="code"
        length={mailedCodeLength}
        controlSize="lg"
        label={t("dataExport.stepUp.codeLabel")}
        readOnly={isSending}
        error={messageOf(codeForm.formState.errors.code)}
      />
      <FormAlert message={mail.errorKey && t(mail.errorKey)} />
      <LinkButton busy={mail.isSending} onClick={singlePress(mail.send)}>
        {t("dataExport.stepUp.resendCode")}
      </LinkButton>
      {hasPassword && (
        <LinkButton onClick={() => chooseMethod("password")}>{t("dataExport.stepUp.usePassword")}</LinkButton>
      )}
    </div>
  );
}
