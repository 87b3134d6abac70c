/*
 * Draws the popup of contacts above the composer while a name is typed after an "@". It holds no
 * state: the picker supplies the contacts, the active one and `pick`. The focus stays in the text
 * field, which points at the active option by its element id.
 */
import { AtSign } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { Spinner } from "~/client/ui/spinner";
import type { useMentionPicker } from "./use-mention-picker";

export const mentionListId = "composer-mention-list";
/**
 * The field's `aria-activedescendant` and the option's `id` both come from here; if they differed,
 * a screen reader wouldn't find the active option.
 */
export const mentionOptionId = (contactId: string) => `${mentionListId}-${contactId}`;

interface MentionListProps {
  picker: ReturnType<typeof useMentionPicker>;
}

/**
 * `active` is compared by identity, so it has to be an element of `contacts` itself and not a
 * copy. Without contacts there is a spinner during a search, a hint for an empty query, or else a
 * text that repeats the query. Several identities of one kind show that kind once.
 */
export function MentionList({ picker: { query, contacts, isSearching, active, pick } }: MentionListProps) {
  const { t } = useTranslation("chat");
  return (
    <div className="absolute inset-x-0 bottom-full z-10 mb-2 rounded-xl bg-popover p-1.5 shadow-overlay ring-1 ring-border-default">
      <p className="flex items-center gap-2 px-2.5 py-1.5 font-medium text-faint text-group-label">
        <AtSign aria-hidden className="size-3.5" />
        {t("mention.title")}
      </p>
      {contacts.length === 0 ? (
        <p className="px-2.5 py-2 text-muted text-sm">
          {isSearching ? <Spinner /> : query === "" ? t("mention.hint") : t("mention.empty", { query })}
        </p>
      ) : (
        <div
          id={mentionListId}
          role="listbox"
          aria-label={t("mention.title")}
          className="max-h-64 overflow-y-auto"
        >
          {contacts.map((contact) => (
            <div
              key={contact.id}
              id={mentionOptionId(contact.id)}
              role="option"
              tabIndex={-1}
              aria-selected={contact === active}
              onMouseDown={(event) => {
                // The field keeps the focus.
                event.preventDefault();
                // Picks on press, without waiting for the release.
                pick(contact);
              }}
              className={mergeClasses(
                "flex min-h-8.5 cursor-default items-center justify-between gap-4 rounded-lg px-2.5 py-1.5 text-sm",
                contact === active ? "bg-surface-active" : "hover:bg-surface-hover",
              )}
            >
              <ForeignText>{contact.name}</ForeignText>
              <span className="shrink-0 text-muted text-xs">
                {[...new Set(contact.identities.map(({ kind }) => kind))].join(" · ")}
              </span>
            </div>
          ))}
        </div>
      )}
    </div>
  );
}
