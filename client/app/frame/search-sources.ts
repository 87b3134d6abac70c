/*
 * Lists the places that the search covers, each with the access it needs and a hook that turns the
 * typed text into hits. Mail and chat hand the text to their query; memory and file load a list
 * and pick the matches from it in select. All of them end in the same SearchHit shape, so callers
 * can treat the sources alike.
 */
import type { keepPreviousData } from "@tanstack/react-query";
import { FileText, Library, type LucideIcon, Mail, MessagesSquare } from "lucide-react";
import { useListMedia } from "~/client/api/media";
import { screenPaths } from "~/client/base/paths";
import { useMailSearch } from "~/client/features/mail/mail-api";
import { type Memory, memoryTitle, useListMemories } from "~/client/features/memory/memory-api";
import { useTelegramSearch } from "~/client/features/messenger/messenger-api";
import type { KeyIn } from "~/client/i18n/catalogue";
import { normalizeSearchText } from "~/client/i18n/search-text";
import { type CircleAccess, circleAllows, screenAllows } from "~/client/shared/circle/access";

/**
 * The most hits that one source shows. Mail and chat pass it to the query, the other two cut their
 * matches to it.
 */
const SEARCH_SOURCE_LIMIT = 6;
/**
 * How many entries the list sources load; firstWith searches among these and no others.
 */
const SEARCH_LIST_LIMIT = 100;

export interface SearchHit {
  /** Unique among the hits of all sources. */
  key: string;
  title: string;
  /** Who wrote it and what it says, as far as there is more to tell. */
  details?: string[];
  /** Where the hit is at home. */
  link: { to: string; search: Record<string, string> };
}

interface SearchSource {
  labelKey: KeyIn<"common">;
  icon: LucideIcon;
  isAllowed: (access: CircleAccess) => boolean;
  /**
   * This is a React hook, so it has to be called on every render in the same order. A source that
   * mustn't be asked is held back by settings.enabled, not by skipping the call.
   */
  useHits: (text: string, settings: SourceSettings) => SourceAnswer;
}

/** Settings of the query cache that hold for every source. */
interface SourceSettings {
  enabled: boolean;
  staleTime: number;
  placeholderData: typeof keepPreviousData;
}

/**
 * The part of a query result that the search reads. isLoadingError means that the query failed
 * without ever having had data.
 */
interface SourceAnswer {
  data: SearchHit[] | undefined;
  isPlaceholderData: boolean;
  isLoadingError: boolean;
  isPending: boolean;
  refetch: () => unknown;
}

/** Where the search looks, in the order in which it shows what it finds. */
export const searchSources = {
  mail: {
    labelKey: "search.mail",
    icon: Mail,
    isAllowed: (access) => screenAllows(access, "mail"),
    useHits: (text, settings) =>
      useMailSearch(
        { q: text, limit: SEARCH_SOURCE_LIMIT },
        {
          query: {
            ...settings,
            // The prefix in the key keeps mail 7 apart from file 7, as keys are compared across
            // all groups. An empty sender name falls back to the address.
            select: (mails) =>
              mails.map(({ id, subject, sender_name, sender_email, snippet }) => ({
                key: `mail-${id}`,
                title: subject,
                details: [sender_name || sender_email, snippet],
                link: { to: screenPaths.mail, search: { id } },
              })),
          },
        },
      ),
  },
  chat: {
    labelKey: "search.chats",
    icon: MessagesSquare,
    isAllowed: (access) => screenAllows(access, "messenger"),
    useHits: (text, settings) =>
      useTelegramSearch(
        { q: text, limit: SEARCH_SOURCE_LIMIT },
        {
          query: {
            ...settings,
            // Message 12 of chat 5 becomes "chat-5-12", so equal message ids in two chats stay
            // apart. The link leads to the chat, not to the single message.
            select: (messages) =>
              messages.map((message) => ({
                key: `chat-${message.chat_id}-${message.id}`,
                title: message.chat_title,
                details: [message.text],
                link: { to: screenPaths.messenger, search: { chat: message.chat_id } },
              })),
          },
        },
      ),
  },
  memory: {
    labelKey: "search.memory",
    icon: Library,
    isAllowed: (access) => circleAllows(access, "memory.view"),
    useHits: (text, settings) =>
      useListMemories(
        { limit: SEARCH_LIST_LIMIT },
        {
          query: {
            ...settings,
            // The query gets only the limit, so a new text filters the loaded list again. The link
            // carries the typed text, not the id of the memory.
            select: ({ items }) =>
              firstWith(text, items, memoryText).map((memory) => ({
                key: `memory-${memory.id}`,
                title: memoryTitle(memory),
                details: memory.contact ? [memory.content] : [],
                link: { to: screenPaths.memory, search: { q: text } },
              })),
          },
        },
      ),
  },
  file: {
    labelKey: "search.files",
    icon: FileText,
    isAllowed: (access) => circleAllows(access, "owner"),
    useHits: (text, settings) =>
      useListMedia(
        { limit: SEARCH_LIST_LIMIT },
        {
          query: {
            ...settings,
            // The hit opens the files tab of the mail screen, with the whole filename as its
            // search text.
            select: (files) =>
              firstWith(text, files, ({ filename }) => filename).map(({ id, filename }) => ({
                key: `file-${id}`,
                title: filename,
                link: { to: screenPaths.mail, search: { tab: "files", q: filename } },
              })),
          },
        },
      ),
  },
} satisfies Record<string, SearchSource>;
/**
 * Thanks to satisfies, the keys stay literal, so this is "mail" | "chat" | "memory" | "file" and
 * not string. A new source also needs its own call in useGlobalSearch.
 */
export type SearchKind = keyof typeof searchSources;

const memoryText = (memory: Memory) => `${memoryTitle(memory)} ${memory.content}`;

/** Lists that are read whole are searched here. */
function firstWith<Item>(text: string, items: Item[], textOf: (item: Item) => string): Item[] {
  // Both sides go through the same normalization, or they couldn't be compared. The cut comes
  // after the filter: of nine matches, the first six remain in list order.
  const wanted = normalizeSearchText(text);
  return items
    .filter((item) => normalizeSearchText(textOf(item)).includes(wanted))
    .slice(0, SEARCH_SOURCE_LIMIT);
}
