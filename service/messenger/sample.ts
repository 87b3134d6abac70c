import type { Clock } from "~/service/core/clock";
import { cast, type Person } from "~/service/sample/cast";
import { createDayNames, type DayNames } from "~/service/sample/day-names";
import type { Chat, Message, Reaction } from "./chat";
import { type ChatFileName, createChatFiles, readChatFile } from "./files";
import { channelConversations } from "./sample/channels";
import { groupConversations } from "./sample/groups";
import { homeConversations } from "./sample/home";
import { otherConversations } from "./sample/others";
import { siteConversations } from "./sample/sites";
import { workConversations } from "./sample/work";

export type Conversation = {
  /** Groups have one. A chat of two bears the name of whoever one writes to. */
  title?: string;
  kind?: Chat["kind"];
  source?: Chat["source"];
  people: Person[];
  /** How many there are, where most of them never write. */
  members?: number;
  photo?: string;
  pinned?: true;
  muted?: true;
  archived?: true;
  messages: Line[];
};

/** Strangers have only a name, and a channel or a bot writes in its own. */
export type Line = [
  day: number,
  time: string,
  from: Person | string | null,
  text: string,
  more?: LineDetails,
];

type LineDetails = {
  /** Several pictures are one album. */
  files?: ChatFileName[];
  /** How many messages before this one stands the one that it answers. */
  answers?: number;
  /** Such as "❤2 👍3*", where the star marks the one that the account's person shares. */
  reactions?: string;
  edited?: true;
};

/** Gives each account the chats that its person is in. */
export function sampleChats(clock: Clock) {
  let made: { conversations: Conversation[]; files: ReturnType<typeof createChatFiles> } | undefined;

  return (accountId: string): Chat[] => {
    // Nobody waits for it until somebody looks at a chat.
    made ??= { conversations: conversationsOf(createDayNames(clock)), files: createChatFiles(clock) };
    const { conversations, files } = made;
    return conversations.flatMap((conversation, index) => {
      const { people, photo, pinned, muted, archived } = conversation;
      if (!people.some(({ id }) => id === accountId)) return [];
      return {
        ...placeOf(conversation, index, accountId),
        ...(photo && { photo: readChatFile(photo) }),
        pinned,
        muted,
        archived,
        ...messagesOf(conversation, accountId),
      };
    });

    function messagesOf({ title = "", messages: lines }: Conversation, reader: string) {
      const messages: Message[] = [];
      const firstIds: number[] = [];
      // Whatever came before today, or before one's own answer, has been seen.
      let readUpTo = 0;
      for (const [day, time, from, text, details = {}] of lines) {
        const { files: names = [], answers, reactions, edited } = details;
        const isPerson = typeof from === "object" && from !== null;
        const out = isPerson && from.id === reader;
        const album = names.length > 1 ? `${title} ${messages.length}` : undefined;
        firstIds.push(messages.length + 1);
        for (const [place, name] of (names.length > 0 ? names : [undefined]).entries()) {
          messages.push({
            id: messages.length + 1,
            date: clock.since(day, time),
            sender_name: isPerson ? from.name : (from ?? title),
            out,
            text: place === 0 ? text : "",
            ...(name && { media: files.get(name), grouped_id: album }),
            ...(place === 0 && {
              ...(answers && { reply_to_id: firstIds.at(-1 - answers) }),
              ...(reactions && { reactions: reactionsIn(reactions) }),
              ...(edited && { edited }),
            }),
          });
        }
        if (day < 0 || out) readUpTo = messages.length;
      }
      return { messages, readUpTo };
    }
  };
}

const conversationsOf = (dayNames: DayNames) =>
  [
    siteConversations,
    workConversations,
    homeConversations,
    groupConversations,
    otherConversations,
    channelConversations,
  ].flatMap((part) => part(dayNames));

/** By what the messenger knows a chat, and what it is. */
function placeOf(
  { title, kind = "group", source = "telegram", people, members = people.length }: Conversation,
  index: number,
  accountId: string,
): Pick<Chat, "id" | "title" | "kind" | "source" | "members"> {
  if (title === undefined) {
    // Who writes to nobody else keeps notes.
    const other = people.find(({ id }) => id !== accountId) ?? cast.maya;
    const messenger = people.find((person) => person !== cast.maya)?.chats ?? "telegram";
    return { id: other.chatId, title: other.name, kind: "user", source: messenger };
  }
  if (kind === "bot") return { id: `700${index}`, title, kind, source };
  const id = source === "whatsapp" ? `12036300${index}@g.us` : `-100700${index}`;
  return { id, title, kind, source, members };
}

const reactionsIn = (list: string): Reaction[] =>
  list.split(" ").map((one) => {
    const [, emoji = "", count = "", mine] = /^(\D+)(\d+)(\*?)$/u.exec(one) ?? [];
    return { emoji, count: Number(count), mine: mine === "*" };
  });
