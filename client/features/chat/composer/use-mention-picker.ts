/*
 * Finds the "@" mention at the caret, searches contacts for it and writes the chosen one into the
 * draft. The mention is computed anew on each render from the draft's text and the stored caret,
 * so the caller has to run `syncCaret` when the caret moves and offer keys to `takeKey` first.
 */
import { type KeyboardEvent, type RefObject, useState } from "react";
import { type Contact, useContactSearch } from "~/client/features/contacts/contacts-api";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import type { ChatDraft } from "../chat-records";
import { mentionQueryAt } from "./mention-query";

const MENTION_SEARCH_DELAY_MS = 150;

interface MentionPickerInput {
  fieldRef: RefObject<HTMLTextAreaElement | null>;
  draft: ChatDraft;
  onChange: (draft: ChatDraft) => void;
  isEnabled: boolean;
}

/** Offers contacts for the name that is being typed after an "@". */
export function useMentionPicker({ fieldRef, draft, onChange, isEnabled }: MentionPickerInput) {
  const [caret, setCaret] = useState(0);
  // Holds the position of the "@" closed with Escape. Typing on after it keeps the list shut,
  // while an "@" elsewhere opens it.
  const [dismissedAt, setDismissedAt] = useState<number | null>(null);
  const [highlight, setHighlight] = useState({ query: "", index: 0 });

  const mention = isEnabled ? mentionQueryAt(draft.text, caret) : null;
  const isOpen = mention !== null && mention.start !== dismissedAt;
  const { contacts, isSearching } = useContacts(isOpen ? mention.query : null);
  // A highlight counts only for the query it was set on, so further typing starts at the first
  // contact again.
  const active = mention && highlight.query === mention.query ? highlight.index : 0;

  function pick({ id, name }: Contact) {
    if (!mention) return;
    const before = `${draft.text.slice(0, mention.start)}@${name} `;
    // A contact mentioned twice is kept once, by id.
    const others = draft.mentions.filter((other) => other.id !== id);
    onChange({ text: before + draft.text.slice(caret), mentions: [...others, { id, name }] });
    setDismissedAt(null);
    setCaret(before.length);
    // Waits a frame, so that the field has the new text before the caret is set in it.
    requestAnimationFrame(() => {
      fieldRef.current?.focus();
      fieldRef.current?.setSelectionRange(before.length, before.length);
    });
  }

  /** Whether the picker has used the key. */
  function takeKey(event: KeyboardEvent): boolean {
    if (!isOpen) return false;
    const chosen = contacts[active];
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step && contacts.length > 0) {
      // Adding the length keeps the index from going negative: with 3 contacts, up from 0 gives (0
      // − 1 + 3) % 3 = 2.
      setHighlight({ query: mention.query, index: (active + step + contacts.length) % contacts.length });
    } else if (event.key === "Escape") setDismissedAt(mention.start);
    else if ((event.key === "Enter" || event.key === "Tab") && !event.shiftKey && chosen) pick(chosen);
    else return false;
    event.preventDefault();
    return true;
  }

  return {
    isOpen,
    query: mention?.query ?? "",
    contacts,
    isSearching,
    active: contacts[active],
    pick,
    takeKey,
    syncCaret: () => setCaret(fieldRef.current?.selectionStart ?? 0),
  };
}

/** Until the answer to what was typed last is there, those of the one before that fit it too. */
function useContacts(typed: string | null) {
  const query = useDebouncedValue(typed, MENTION_SEARCH_DELAY_MS);
  // `null` stands for a closed picker. When it has just opened and `query` is still `null`, the
  // typed text is used at once.
  const { data, isPlaceholderData, isLoading } = useContactSearch(typed === null ? null : (query ?? typed));
  const isSearching = isLoading || isPlaceholderData || query !== typed;
  const found = typed === null ? [] : (data?.items ?? []);
  const fits = ({ name }: Contact) => name.toLowerCase().includes(typed?.toLowerCase() ?? "");
  return { contacts: isSearching ? found.filter(fits) : found, isSearching };
}
