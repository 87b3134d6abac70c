/*
 * Looks up a chat's photo by its id and renders it along with a fallback letter from the title,
 * all hidden from screen readers.
 */
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { Avatar, AvatarFallback, AvatarImage, firstLetter } from "~/client/ui/avatar";
import { mergeClasses } from "~/client/ui/classes";
import { useDialogPhoto } from "../records/dialog-photo";

interface ChatAvatarProps {
  chat: Pick<MessengerDialog, "id" | "title">;
  className?: string;
}

/** The chat's picture, or the first letter of its name, which stands beside it. */
export function ChatAvatar({ chat: { id, title }, className }: ChatAvatarProps) {
  // While there is no photo, no image is rendered and the letter stands alone.
  const photo = useDialogPhoto(id);
  return (
    <Avatar aria-hidden className={mergeClasses("size-10", className)}>
      {photo && <AvatarImage src={photo} alt="" />}
      <AvatarFallback>{firstLetter(title)}</AvatarFallback>
    </Avatar>
  );
}
