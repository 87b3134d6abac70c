/*
 * Puts a row in the settings whose button opens the deletion dialog, and keeps that dialog open
 * while a deletion runs.
 */
import { Trash2 } from "lucide-react";
import { useState } from "react";
import { AccountDeletionStore } from "~/client/api/delete-account";
import { useTranslation } from "~/client/i18n/use-translation";
import { AlertDialog, AlertDialogContent, AlertDialogTrigger } from "~/client/ui/alert-dialog";
import { Button } from "~/client/ui/button";
import { SettingsRow } from "~/client/ui/settings-layout";
import { DeletionDialogBody } from "./deletion-dialog-body";

/**
 * A request to close sets the state to isRunning: true keeps the dialog open, false closes it. The
 * store is read with getState at that moment, as a value from an earlier render could be out of
 * date.
 */
export function DeleteAccountRow() {
  const { t } = useTranslation("settings");
  const [isOpen, setOpen] = useState(false);
  return (
    <SettingsRow label={t("data.deleteLabel")} description={t("data.deleteHint")}>
      <AlertDialog
        open={isOpen}
        onOpenChange={(opens) => setOpen(opens || AccountDeletionStore.getState().isRunning)}
      >
        <AlertDialogTrigger asChild>
          <Button variant="destructive-tinted" size="sm">
            <Trash2 aria-hidden />
            {t("data.delete")}
          </Button>
        </AlertDialogTrigger>
        <AlertDialogContent size="sm">
          <DeletionDialogBody />
        </AlertDialogContent>
      </AlertDialog>
    </SettingsRow>
  );
}
