/*
 * Lets the user type a search, walk through the hits by keyboard or pointer and open one. The text
 * belongs to the caller and comes back in as a prop; the dialog keeps a copy for the time it fades
 * out. The panel turns that copy into groups of hits and a highlighted option. The focus remains
 * in the input throughout, and the highlighted row is announced through its id.
 */
import { useRouter } from "@tanstack/react-router";
import { type KeyboardEvent, useEffect, useEffectEvent, useId, useState } from "react";
import { chatWebUrl } from "~/client/base/host";
import { useTranslation } from "~/client/i18n/use-translation";
import { CommandDialog, DialogSearchHead } from "~/client/ui/command";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { rowId, SearchResults } from "./search-results";
import type { SearchHit } from "./search-sources";
import { useGlobalSearch } from "./use-global-search";
import { useHighlight } from "./use-highlight";

interface GlobalSearchDialogProps {
  open: boolean;
  onClose: () => void;
  text: string;
  onTextChange: (text: string) => void;
}

export function GlobalSearchDialog({ open, onClose, text, onTextChange }: GlobalSearchDialogProps) {
  const { t } = useTranslation("common");
  const router = useRouter();
  // While the dialog fades out, it stays as it was.
  const [shownText, setShownText] = useState(text);
  // Setting state while rendering makes React render again at once with the new text. Closed, the
  // copy stands still: after a hit for "inv" the caller's text is empty, yet "inv" and its results
  // stay until the dialog opens again.
  if (open && shownText !== text) setShownText(text);
  return (
    <CommandDialog
      open={open}
      onOpenChange={onClose}
      title={t("search.title")}
      description={t("search.description")}
      className="max-w-160"
    >
      <SearchPanel
        text={shownText}
        onTextChange={onTextChange}
        onOpenHit={({ link }) => {
          // Closing and emptying land in one render, so the dialog already counts as closed when
          // the text goes.
          onClose();
          onTextChange("");
          // What is found lives with the chat client, wherever one looked for it.
          const href = chatWebUrl(router.buildLocation(link).href);
          void router.navigate(href ? { href } : link);
        }}
      />
    </CommandDialog>
  );
}

interface SearchPanelProps {
  text: string;
  onTextChange: (text: string) => void;
  onOpenHit: (hit: SearchHit) => void;
}

const steps: Record<string, number> = { ArrowDown: 1, ArrowUp: -1 };

function SearchPanel({ text, onTextChange, onOpenHit }: SearchPanelProps) {
  const { t } = useTranslation("common");
  const { groups, state } = useGlobalSearch(text);
  const { options, highlighted, highlight } = useHighlight(text.trim(), groups);
  const listId = useId();
  // With nothing highlighted the option becomes an empty string. Callers must reckon with a
  // missing row, hence their optional chaining.
  const rowOf = (option = "") => document.getElementById(rowId(listId, option));

  // What arrives above the highlighted row doesn't push it out of sight.
  const showHighlighted = useEffectEvent(() => rowOf(highlighted)?.scrollIntoView({ block: "nearest" }));
  // Joined to a string, an equal list in a new array doesn't run the effect again, and neither
  // does moving the highlight.
  const arrived = options.join("\n");
  useEffect(() => {
    if (arrived) showHighlighted();
  }, [arrived]);

  function onKeyDown(event: KeyboardEvent) {
    const step = steps[event.key];
    // Enter during composition confirms the characters being entered and must not open a hit. Keys
    // other than the arrows and Enter keep their usual effect in the input.
    if (event.nativeEvent.isComposing || (!step && event.key !== "Enter")) return;
    event.preventDefault();
    // Enter clicks the row itself, so keyboard and pointer open a hit the same way.
    if (!step) return rowOf(highlighted)?.click();
    // Of three options, down from the second (1 + 1) gives the third; down from there gives index
    // 3, which is undefined, and nothing moves. Up from the first gives -1, raised to 0. With no
    // highlight, indexOf gives -1, so either arrow lands on the first.
    const next = options[Math.max(options.indexOf(highlighted ?? "") + step, 0)];
    if (next === undefined) return;
    highlight(next);
    rowOf(next)?.scrollIntoView({ block: "nearest" });
  }

  return (
    <>
      <DialogSearchHead>
        <input
          value={text}
          onChange={({ target }) => onTextChange(target.value)}
          onKeyDown={onKeyDown}
          role="combobox"
          aria-label={t("search.title")}
          aria-autocomplete="list"
          aria-expanded={options.length > 0}
          aria-controls={listId}
          aria-activedescendant={highlighted && rowId(listId, highlighted)}
          placeholder={t("search.placeholder")}
          autoComplete="off"
          spellCheck={false}
          enterKeyHint="go"
        />
      </DialogSearchHead>
      <p role="status" className="text-center text-muted not-empty:px-4 not-empty:py-8">
        {state === "too-short" && t("search.hint")}
        {state === "closed" && t("circle:errors.notAllowed")}
        {state === "nothing" && t("search.empty")}
      </p>
      {state === "waiting" && (
        <div className="p-1.5 transition-opacity delay-300 starting:opacity-0">
          <ListPlaceholder label={t("search.searching")} leadingClassName="size-4.5" />
        </div>
      )}
      <SearchResults
        id={listId}
        groups={groups}
        highlighted={highlighted}
        onPointAt={highlight}
        onOpenHit={onOpenHit}
      />
    </>
  );
}
