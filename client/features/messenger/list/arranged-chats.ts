import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import type { MessengerAddress } from "../messenger-params";
import type { DialogOverride } from "../records/dialog-marks";

interface Arranging {
  /** What the user has done to chats here alone. */
  overrides: Readonly<Record<string, DialogOverride>>;
  /** The newest message that the user has seen in each. */
  readMarks: Readonly<Record<string, string>>;
  /** The chat in which the user keeps notes, and what it is called. */
  saved: { id: string | undefined; title: string };
}

/** The chats as the user has arranged them: first what came back to them, then what is pinned. */
export function arrangeChats(
  chats: readonly MessengerDialog[],
  { overrides, readMarks, saved }: Arranging,
): MessengerDialog[] {
  return chats
    .map((chat) => {
      const changes = {
        ...overrides[chat.id],
        ...(chat.id === saved.id && { title: saved.title }),
        ...(chat.unread_count > 0 && isRead(chat, readMarks[chat.id]) && { unread_count: 0 }),
      };
      // One that stays as it is needn't be drawn anew.
      return Object.keys(changes).length > 0 ? { ...chat, ...changes } : chat;
    })
    .sort((one, other) => weightOf(other) - weightOf(one));
}

/** Of messages that were deleted since, the one that was seen may have been the newest. */
const isRead = ({ last_message }: MessengerDialog, readMark: string | undefined): boolean =>
  last_message != null && readMark !== undefined && last_message.id <= Number(readMark);

const weightOf = ({ snooze, pinned }: MessengerDialog): number => (snooze?.returned ? 2 : pinned ? 1 : 0);

/** Those that the filters leave. */
export const filterChats = (
  chats: readonly MessengerDialog[],
  { muted: withMuted, source }: MessengerAddress,
): MessengerDialog[] =>
  chats.filter((chat) => (withMuted || !isMuted(chat)) && (!source || chat.source === source));

const isMuted = ({ muted, archived }: MessengerDialog): boolean => muted || archived;
