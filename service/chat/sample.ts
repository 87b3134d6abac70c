/*
 * Turns written-out sample chats into the conversations that the store begins with. The chats come
 * from the files under `./sample` as plain questions and answers; here they get ids, timestamps
 * and messages. A parked chat also gets a run, played from its script, and ends on a question
 * whose answer is still to come.
 */
import type { Origin } from "~/service/circles/sight";
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import type { SampleFileName } from "~/service/media/sample";
import { cast, type Person } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import type { Beat } from "./beats";
import type { Conversation, Message } from "./conversations";
import { playedRun } from "./play";
import type { Suggestion } from "./protocol";
import { linaChats } from "./sample/lina";
import { mayaChats } from "./sample/maya";

/** A conversation in Maya's space. */
export type SampleChat = {
  /**
   * The ids of the conversation and of its parked run are both derived from it, so two chats
   * shouldn't share a title.
   */
  title: string;
  author: Person;
  /** The one that goes on in the Telegram bot. */
  channel?: Conversation["channel"];
  /** When it was last written in. */
  day: number;
  time: string;
  /** What the answers of a member's chat were drawn from. */
  areas?: readonly Origin[];
  turns: Turn[];
  /** A last question whose answer waits for decisions. */
  parked?: { asks: string; script: Beat[] };
};

type Turn = {
  asks: string;
  files?: SampleFileName[];
  mentions?: Person[];
  /** Blocks of markdown. */
  says: string[];
  actions?: Suggestion[];
};

/**
 * The day names are made once, but the chats are built anew on each call, so two calls share no
 * message arrays. Any other owner gets an empty list.
 */
export function sampleConversations(clock: Clock) {
  const dayNames = createDayNames(clock);
  return (ownerId: string) =>
    ownerId === cast.maya.id
      ? [...mayaChats(dayNames), ...linaChats(dayNames)].map((chat) => conversationOf(chat, clock))
      : [];
}

function conversationOf(
  { title, author, channel, day, time, areas, turns, parked }: SampleChat,
  clock: Clock,
): Conversation {
  const conversation: Conversation = {
    id: idOf("conversation", title),
    author: { id: author.id, name: author.name },
    channel,
    title,
    updatedAt: Date.parse(clock.since(day, time)),
    messages: turns.flatMap((turn) => messagesOf(turn, areas)),
  };
  if (parked) {
    const run = playedRun({
      id: idOf("run", title),
      ownerId: cast.maya.id,
      conversationId: conversation.id,
      isMembers: author !== cast.maya,
      script: parked.script,
    });
    // The run's id ties the question to its run. No assistant message is added beside it.
    conversation.messages.push({ role: "user", content: parked.asks, runId: run.id });
    conversation.run = run;
  }
  return conversation;
}

/**
 * One turn gives two messages, the question before the answer. Blocks are joined by a blank line,
 * so "A" and "B" become two markdown paragraphs.
 */
const messagesOf = (
  { asks, files = [], mentions = [], says, actions }: Turn,
  areas: SampleChat["areas"],
): Message[] => [
  {
    role: "user",
    content: asks,
    attachments: files.map((name) => idOf("file", name)),
    mentions: mentions.map(({ id, name }) => ({ id, name })),
  },
  { role: "assistant", content: says.join("\n\n"), actions, areas },
];
