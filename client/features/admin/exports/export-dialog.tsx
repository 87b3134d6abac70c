/*
 * Draws the dialog in which staff export the data of an account, in a support or a legal form
 * chosen by the kind of the target. The state and the sending live in useExportForm, and
 * ExportDialog passes its whole result on to ExportFields. That binds the inputs to two forms,
 * codeForm for the support code and proofForm for the reason and the password, with the second
 * factor as a step beside them. While the export is being sent, the fields are read-only and the
 * dialog can't be dismissed.
 */
import { BellOff, Download, Mail, Scale } from "lucide-react";
import { useEffect } from "react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { TwoFactorStep } from "~/client/shared/step-up/two-factor-step";
import { FormAlert } from "~/client/ui/alert";
import {
  AlertDialog,
  AlertDialogCancel,
  AlertDialogContent,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogMedia,
  AlertDialogTitle,
} from "~/client/ui/alert-dialog";
import { Button } from "~/client/ui/button";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { OtpCodeField } from "~/client/ui/otp-code-field";
import { PasswordField } from "~/client/ui/password-field";
import { useFieldMessages } from "~/client/ui/schema-form";
import { StatusBadge } from "~/client/ui/status-badge";
import { EXPORT_REASON_MAX, LEGAL_CASE_REFERENCE_MAX } from "../endpoints/exports";
import { SUPPORT_CODE_LENGTH } from "./support-code";
import { type ExportTarget, useExportForm } from "./use-export-form";

interface ExportDialogProps {
  target: ExportTarget;
  onClose: () => void;
  onExported: (target: ExportTarget) => void;
}

/** Hands out somebody's data: with a code that they read out, or for a legal case. */
export function ExportDialog({ target, onClose, onExported }: ExportDialogProps) {
  const { t } = useTranslation("admin");
  const { account, kind } = target;
  // The parent gets back the target that the dialog was opened with. Success doesn't call onClose
  // here, so taking the dialog away afterwards is up to onExported.
  const form = useExportForm(target, () => onExported(target));
  const { isReady, isSending, errorKey } = form;
  const isLegal = kind === "legal";
  const email = isolated(account.email);
  // The dialog is open for as long as it is mounted, so dismissing it only asks the parent to take
  // it away. That request is dropped while isSending holds: pressing Escape in the middle of an
  // export leaves the dialog in place to show the outcome. The undefined aria-describedby states
  // that there is no description to point to.
  return (
    <AlertDialog open onOpenChange={(stays) => !stays && !isSending && onClose()}>
      {/* The first field takes the focus by itself. */}
      <AlertDialogContent
        size="sm"
        aria-describedby={undefined}
        onOpenAutoFocus={(event) => event.preventDefault()}
      >
        <AlertDialogHeader>
          {isLegal && (
            <AlertDialogMedia>
              <Scale aria-hidden />
            </AlertDialogMedia>
          )}
          <AlertDialogTitle className="wrap-anywhere">
            {t(isLegal ? "exports.legalTitle" : "exports.supportTitle", { email })}
          </AlertDialogTitle>
          {isLegal ? (
            <p className="flex items-center gap-1.5 text-danger-text text-sm">
              <BellOff aria-hidden className="size-4" />
              {t("exports.notTold")}
            </p>
          ) : (
            <StatusBadge tone="accent" icon={Mail}>
              {t("exports.personEmailed", { name: isolated(account.display_name ?? account.email) })}
            </StatusBadge>
          )}
        </AlertDialogHeader>
        <form noValidate className="flex flex-col gap-4" onSubmit={form.onSubmit}>
          <ExportFields kind={kind} {...form} />
          <FormAlert message={errorKey && t(errorKey)} />
          <AlertDialogFooter>
            <AlertDialogCancel disabled={isSending}>{t("accounts.cancel")}</AlertDialogCancel>
            <Button type="submit" busy={isSending} disabled={!isReady}>
              <Download aria-hidden />
              {t("exports.export")}
            </Button>
          </AlertDialogFooter>
        </form>
      </AlertDialogContent>
    </AlertDialog>
  );
}

/**
 * Taken from the return type of the hook, so a field that is renamed or dropped there shows up
 * here as a type error.
 */
type ExportFieldsProps = Pick<ExportTarget, "kind"> & ReturnType<typeof useExportForm>;

function ExportFields({ kind, proofForm, codeForm, twoFactor, isSending }: ExportFieldsProps) {
  const { t } = useTranslation("admin");
  const textOf = useFieldMessages();
  const isLegal = kind === "legal";

  // The legal form has no code field, so it begins with the case reference instead. Focus can be
  // set only on an input that is already on the page, which is why this runs in an effect after
  // the first render and not during it. Running it again later would pull the focus away from
  // somebody who is typing.
  const focusFirst = isLegal ? () => proofForm.setFocus("why") : () => codeForm.setFocus("code");
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the dialog opens
  useEffect(focusFirst, []);

  // The field "why" serves both kinds, with its label and limit exchanged: a case reference of up
  // to 200 characters or a reason of up to 500. Inputs are made read-only and not disabled while
  // sending, so they keep the focus, and their text can still be read and selected.
  return (
    <>
      {!isLegal && (
        <OtpCodeField
          control={codeForm.control}
          name="code"
          length={SUPPORT_CODE_LENGTH}
          controlSize="lg"
          label={t("exports.supportCode")}
          readOnly={isSending}
          error={textOf(codeForm.formState.errors.code)}
        />
      )}
      <LabelledTextField
        label={t(isLegal ? "exports.caseReference" : "exports.reason")}
        dir="auto"
        autoComplete="off"
        maxLength={isLegal ? LEGAL_CASE_REFERENCE_MAX : EXPORT_REASON_MAX}
        readOnly={isSending}
        registration={proofForm.register("why")}
      />
      <PasswordField
        label={t("exports.password")}
        autoComplete="current-password"
        readOnly={isSending}
        registration={proofForm.register("password")}
      />
      <TwoFactorStep twoFactor={twoFactor} holding={isSending} />
    </>
  );
}
