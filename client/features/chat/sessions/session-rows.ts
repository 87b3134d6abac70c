import type { Conversation } from "../chat-api";
import type { ChatLocalMessage } from "../chat-records";

const SESSION_LABEL_MAX_CHARS = 48;

/** How a chat is called: by its title, else by its first words. */
export function sessionLabel(
  conversation: Conversation | undefined,
  messages: readonly ChatLocalMessage[],
): string | undefined {
  const title = conversation?.title?.trim();
  if (title) return title;
  const first = messages.find(({ role }) => role === "user")?.text.trim();
  return first && cutSessionLabel(first);
}

/** Cut at the last space, unless that lies far back. */
function cutSessionLabel(text: string): string {
  if (text.length <= SESSION_LABEL_MAX_CHARS) return text;
  const cut = text.slice(0, SESSION_LABEL_MAX_CHARS);
  const space = cut.lastIndexOf(" ");
  return `${(space > SESSION_LABEL_MAX_CHARS * 0.4 ? cut.slice(0, space) : cut).trimEnd()}…`;
}

/** The newest first; what has no date comes last. */
function compareSessions(one: Conversation, other: Conversation): number {
  const [a, b] = [one.updated_at ?? "", other.updated_at ?? ""];
  if (a !== b) return a < b ? 1 : -1;
  return one.id < other.id ? -1 : 1;
}

interface SessionGroup {
  /** The circle's member whose chats these are; none for the user's own. */
  memberName?: string;
  sessions: readonly Conversation[];
}

/** The user's own chats first, then those of each member of their circle. */
export function groupSessionsByMember(sessions: readonly Conversation[]): readonly SessionGroup[] {
  const groups = new Map<string, Conversation[]>([["", []]]);
  for (const session of sessions.toSorted(compareSessions)) {
    const member = session.by?.name.trim() ?? "";
    groups.set(member, [...(groups.get(member) ?? []), session]);
  }
  return [...groups]
    .filter(([, group]) => group.length > 0)
    .map(([memberName, group]) => ({ sessions: group, ...(memberName && { memberName }) }));
}
