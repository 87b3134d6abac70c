/*
 * Shows a searchable list of chats and sends the given messages to the one that is picked. Picking
 * starts the request and closes the dialog at once, so the outcome is told later by a toast or a
 * failure notice. The list from useChats serves twice: as the choices, and to find the title for
 * the toast.
 */
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  Command,
  CommandDialog,
  CommandDialogInput,
  CommandEmpty,
  CommandItem,
  CommandList,
} from "~/client/ui/command";
import { ForeignText } from "~/client/ui/foreign-text";
import { ChatAvatar } from "../list/chat-avatar";
import { useChats } from "../list/use-chats";
import { useForwardTelegramMessages } from "../messenger-api";

interface ForwardDialogProps {
  /** Where the messages stand. */
  chatId: string;
  /** One, or all of an album. */
  messageIds: readonly number[];
  /**
   * Called right after a pick, without waiting for the answer, and when the dialog asks to change
   * its open state.
   */
  onClose: () => void;
}

/** Picks the chat that messages are forwarded to, and forwards them. */
export function ForwardDialog({ chatId, messageIds, onClose }: ForwardDialogProps) {
  const { t } = useTranslation("messenger");
  const chats = useChats();
  // The dialog is gone by the time of the answer.
  const { mutate } = useForwardTelegramMessages({
    mutation: {
      // The target is read from the request's own variables, so the toast names the chat that was
      // picked then. A chat that is no longer in the list gives an empty title.
      onSuccess(_, { toChatId }) {
        const title = chats.find(({ id }) => id === toChatId)?.title ?? "";
        toast.success(t("forward.done", { title: isolated(title) }));
      },
      onError: (error) => showFailure(error),
    },
  });
  const forwardTo = (toChatId: string) => {
    mutate({ chatId, messageIds, toChatId });
    onClose();
  };
  // Open is fixed to true, so the parent closes the dialog by no longer rendering it. The item
  // values join title and id: two chats called Ann with the ids 5 and 9 become "Ann 5" and "Ann 9"
  // and stay distinct.
  return (
    <CommandDialog
      open
      onOpenChange={onClose}
      title={t("forward.title")}
      description={t("forward.description")}
    >
      <Command>
        <CommandDialogInput placeholder={t("forward.placeholder")} />
        <CommandList>
          <CommandEmpty>{t("forward.empty")}</CommandEmpty>
          {chats.map((chat) => (
            <CommandItem
              key={chat.id}
              value={`${chat.title} ${chat.id}`}
              className="gap-3"
              onSelect={() => forwardTo(chat.id)}
            >
              <ChatAvatar chat={chat} className="size-8" />
              <ForeignText>{chat.title}</ForeignText>
            </CommandItem>
          ))}
        </CommandList>
      </Command>
    </CommandDialog>
  );
}
