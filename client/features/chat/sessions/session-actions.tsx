/*
 * Offers the menu of a single chat and the dialogs for renaming and deleting it. Choosing an item
 * records which dialog is wanted; the menu component looks it up in a table and renders it beside
 * the menu with the chat's id and label. Each dialog runs its own mutation and shows its error,
 * and closes through the callback it was given. Deletion also clears the chat from ChatStore and
 * leaves its address if it is open.
 */
import { useLocation, useNavigate } from "@tanstack/react-router";
import { Ellipsis, Pencil, Trash2 } from "lucide-react";
import { screenPaths } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useOpening } from "~/client/shared/use-opening";
import { useSubmission } from "~/client/shared/use-submission";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { IconButton } from "~/client/ui/icon-button";
import { RenameDialog } from "~/client/ui/rename-dialog";
import { useAmendConversation, useDeleteConversation } from "../chat-api";
import { ChatStore } from "../chat-store";

const SESSION_TITLE_MAX_CHARS = 200;

interface SessionMenuProps {
  id: string;
  label: string;
  /** The chat of a circle's member, which the owner may delete, but not rename. */
  isMembers?: boolean;
  className?: string;
}

/** What the owner of a space can do to a chat. */
export function SessionActionsMenu({ id, label, isMembers = false, className }: SessionMenuProps) {
  const { t } = useTranslation("chat");
  const [dialog, openDialog, closeDialog] = useOpening<keyof typeof dialogs>();
  // The table is declared at the end of the module, which is fine because it is read during
  // rendering, when the module has been evaluated.
  const Dialog = dialog && dialogs[dialog.subject];
  if (!useCircleCapability("chat.manage")) return null;
  // The dialog sits outside the menu, so it doesn't depend on the menu's content staying mounted.
  // A new dialog.key mounts it afresh, without an error left from before.
  return (
    <>
      <DropdownMenu>
        <DropdownMenuTrigger asChild>
          <IconButton
            icon={Ellipsis}
            label={t("session.more")}
            variant="ghost"
            size="icon-sm"
            className={className}
          />
        </DropdownMenuTrigger>
        <DropdownMenuContent align="end">
          {!isMembers && (
            <>
              <DropdownMenuItem onSelect={() => openDialog("rename")}>
                <Pencil aria-hidden />
                {t("session.rename")}
              </DropdownMenuItem>
              <DropdownMenuSeparator />
            </>
          )}
          <DropdownMenuItem variant="destructive" onSelect={() => openDialog("delete")}>
            <Trash2 aria-hidden />
            {t("session.delete")}
          </DropdownMenuItem>
        </DropdownMenuContent>
      </DropdownMenu>
      {Dialog && <Dialog key={dialog.key} id={id} label={label} onClose={closeDialog} />}
    </>
  );
}

interface SessionDialogProps {
  id: string;
  label: string;
  /**
   * Serves both for cancelling and as the first step after success.
   */
  onClose: () => void;
}

/**
 * Starts from the label on display, which needn't be a stored title: for an untitled chat it is
 * the shortened first message or the untitled text.
 */
function RenameSessionDialog({ id, label, onClose }: SessionDialogProps) {
  const { t } = useTranslation("chat");
  const { mutateAsync, isPending } = useAmendConversation();
  const { submit, errorKey } = useSubmission(mutateAsync, onClose);
  return (
    <RenameDialog
      name={label}
      maxLength={SESSION_TITLE_MAX_CHARS}
      title={t("session.rename")}
      fieldLabel={t("session.renameLabel")}
      cancelLabel={t("session.cancel")}
      saveLabel={t("session.renameSave")}
      onClose={onClose}
      onSave={(title) => void submit({ id, title })}
      busy={isPending}
      error={errorKey && t(errorKey)}
    />
  );
}

function DeleteSessionDialog({ id, label, onClose }: SessionDialogProps) {
  const { t } = useTranslation("chat");
  const navigate = useNavigate();
  // Compares the whole path, so it holds for this chat's own address alone. Deleting a chat from
  // the list while another is open leaves the user where they are.
  const isOpen = useLocation({ select: ({ pathname }) => pathname === `${screenPaths.chat}/${id}` });
  const { mutateAsync, isPending } = useDeleteConversation();
  const { submit, errorKey } = useSubmission(mutateAsync, () => {
    onClose();
    ChatStore.getState().forget((chat) => chat === id);
    if (isOpen) return navigate({ to: screenPaths.chat, replace: true });
  });
  return (
    <ConfirmDialog
      open
      onClose={onClose}
      title={t("session.deleteConfirmTitle")}
      cancelLabel={t("session.cancel")}
      confirmLabel={t("session.deleteConfirm")}
      onConfirm={() => void submit({ id })}
      busy={isPending}
      error={errorKey && t(errorKey)}
    >
      <p className="wrap-anywhere">{t("session.deleteConfirmBody", { label })}</p>
    </ConfirmDialog>
  );
}

/**
 * Keys are the subjects that openDialog accepts. An added dialog must take the same id, label and
 * onClose, since they are all rendered by the one element above.
 */
const dialogs = { rename: RenameSessionDialog, delete: DeleteSessionDialog };
