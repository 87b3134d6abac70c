import type { Clock } from "~/service/core/clock";
import { cast, type Person } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import type { Chat } from "./chat";
import { homeConversations } from "./sample/home";
import { siteConversations } from "./sample/sites";
import { workConversations } from "./sample/work";

export type Conversation = {
  /** Groups have one. A chat of two bears the name of whoever one writes to. */
  title?: string;
  people: Person[];
  messages: [day: number, time: string, from: Person, text: string][];
};

/** Gives each account the chats that its person is in. */
export function sampleChats(clock: Clock) {
  const dayNames = createDayNames(clock);
  const conversations = [siteConversations, workConversations, homeConversations].flatMap((conversationsOf) =>
    conversationsOf(dayNames),
  );

  return (accountId: string): Chat[] =>
    conversations
      .filter(({ people }) => people.some(({ id }) => id === accountId))
      .map(({ title, people, messages }, index) => ({
        ...(title === undefined ? chatWith(people, accountId) : groupOf(title, index)),
        // Whatever came before today, or before one's own answer, has been seen.
        readUpTo: messages.findLastIndex(([day, , from]) => day < 0 || from.id === accountId) + 1,
        messages: messages.map(([day, time, from, text], number) => ({
          id: number + 1,
          date: clock.since(day, time),
          sender_name: from.name,
          out: from.id === accountId,
          text,
        })),
      }));
}

const groupOf = (title: string, index: number) =>
  ({ id: `-100700${index}`, title, kind: "group", source: "telegram" }) as const;

function chatWith(people: Person[], accountId: string) {
  const other = people.find(({ id }) => id !== accountId) ?? cast.maya;
  return { id: other.chatId, title: other.name, kind: "user", source: other.chats ?? "telegram" } as const;
}
