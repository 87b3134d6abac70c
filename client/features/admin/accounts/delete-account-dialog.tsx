/*
 * Asks for confirmation before an account is deleted, along with whether to ban and why. The
 * choices live in this component until the button hands them to onConfirm as one object; the
 * request itself is the parent's business, which reports its progress back through isDeleting. The
 * dialog has no open state of its own, so it shows until the parent unmounts it.
 */
import { useId, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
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
import { Checkbox } from "~/client/ui/checkbox";
import { Label } from "~/client/ui/field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { singlePress } from "~/client/ui/stray-presses";
import type { AccountDeletion, AdminAccount } from "../endpoints/accounts";

/**
 * Limits what can be typed, counted before the spaces at the ends are trimmed.
 */
const reasonMax = 500;

interface DeleteAccountDialogProps {
  account: AdminAccount;
  isDeleting: boolean;
  onClose: () => void;
  /**
   * Confirming doesn't close the dialog. It stays with its entries until the parent takes it away,
   * so they are still there for another try after a failure.
   */
  onConfirm: (deletion: AccountDeletion) => void;
}

/** Asks before an account is gone for good. Closing it doesn't stop a deletion that has begun. */
export function DeleteAccountDialog({
  account: { id, email },
  isDeleting,
  onClose,
  onConfirm,
}: DeleteAccountDialogProps) {
  const { t } = useTranslation("admin");
  // Banning is the default, and the button's label follows the box. Only a state of exactly true
  // counts as ticked.
  const [ban, setBan] = useState(true);
  // Optional: the button doesn't check it, and a reason of nothing but spaces is sent as an empty
  // string.
  const [reason, setReason] = useState("");
  const banId = useId();
  return (
    <AlertDialog open onOpenChange={(stays) => !stays && onClose()}>
      <AlertDialogContent>
        <AlertDialogHeader>
          <AlertDialogTitle>{t("accounts.deleteTitle", { email })}</AlertDialogTitle>
          <AlertDialogDescription>{t("accounts.deleteBody")}</AlertDialogDescription>
        </AlertDialogHeader>
        <div className="flex items-start gap-2.5">
          <Checkbox
            id={banId}
            className="mt-0.5"
            checked={ban}
            onCheckedChange={(state) => setBan(state === true)}
          />
          <Label htmlFor={banId} className="font-normal leading-normal">
            {t("accounts.deleteBan")}
          </Label>
        </div>
        <LabelledTextField
          label={t("accounts.deleteReason")}
          dir="auto"
          autoComplete="off"
          maxLength={reasonMax}
          value={reason}
          onChange={({ target }) => setReason(target.value)}
        />
        <AlertDialogFooter>
          <AlertDialogCancel>{t("accounts.cancel")}</AlertDialogCancel>
          <Button
            variant="destructive"
            busy={isDeleting}
            onClick={singlePress(() => onConfirm({ id, ban, reason: reason.trim() }))}
          >
            {t(ban ? "accounts.deleteAndBan" : "accounts.delete")}
          </Button>
        </AlertDialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  );
}
