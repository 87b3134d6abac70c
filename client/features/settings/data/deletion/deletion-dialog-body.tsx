/*
 * Chooses the deletion step to show and gives it the heading that belongs to the method.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { AlertDialogDescription, AlertDialogHeader, AlertDialogTitle } from "~/client/ui/alert-dialog";
import { CodeStep } from "./code-step";
import { PasswordStep } from "./password-step";
import { SendCodeStep } from "./send-code-step";
import { useDeletion } from "./use-deletion";

/** Says what will be lost, and has the user prove who they are. */
export function DeletionDialogBody() {
  const { t } = useTranslation("settings");
  // Called once here and passed down, so the steps share one state when one takes the place of
  // another.
  const deletion = useDeletion();
  const isByPassword = deletion.method === "password";
  // The password method wins even when a code was sent; otherwise isSent decides between entering
  // the code and sending it.
  const Step = isByPassword ? PasswordStep : deletion.code.isSent ? CodeStep : SendCodeStep;
  return (
    <>
      <AlertDialogHeader>
        <AlertDialogTitle>{t("data.confirmTitle")}</AlertDialogTitle>
        <AlertDialogDescription>
          {t(isByPassword ? "data.confirmBody" : "data.eraseBody")}
        </AlertDialogDescription>
      </AlertDialogHeader>
      <Step deletion={deletion} />
    </>
  );
}
