/*
 * Lists a contact's facts, each with a button to forget it, above an input for adding another.
 * Forgetting runs through a mutation of its own and doesn't wait for the card to be saved. Adding
 * is left to the caller: the draft, the add and its pending state come in as props, so that saving
 * the card can also send a fact that was typed but not added.
 */
import { X } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { Button } from "~/client/ui/button";
import { focusRingClass } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { TextInput } from "~/client/ui/input";
import { type Contact, type ContactFact, useDeleteContactFact } from "../contacts-api";
import { CardGroup } from "./card-line";
import { contactFactMaxLength } from "./contact-values";

interface ContactFactsSectionProps {
  contact: Contact;
  /** A new one that is being typed. */
  draft: string;
  onDraft: (draft: string) => void;
  /**
   * Enter calls this even for a blank draft, so the receiver has to ignore one, as addFact in
   * useContactEditor does.
   */
  onAdd: () => void;
  /**
   * Makes the input read-only too, so that nothing typed during the request is lost when the field
   * is cleared on success.
   */
  isAdding: boolean;
}

/** What is remembered about somebody. Here it can be forgotten, and more be added. */
export function ContactFactsSection({
  contact: { id: contactId, facts },
  draft,
  onDraft,
  onAdd,
  isAdding,
}: ContactFactsSectionProps) {
  const { t } = useTranslation("memory");
  // The deletion isn't part of the form's submission, so its failure is reported here as a notice.
  const { mutate: forget } = useDeleteContactFact({
    mutation: { onError: (error) => void showFailure(error) },
  });
  return (
    <CardGroup label={t("contacts.factsLabel")}>
      <div tabIndex={-1} className={`rounded-lg ${focusRingClass}`}>
        {facts.length === 0 ? (
          <p className="py-2 text-pretty text-faint text-subtitle">{t("contacts.factsEmpty")}</p>
        ) : (
          <ul>
            {facts.map((fact) => (
              <FactRow
                key={fact.id}
                fact={fact}
                onForget={() => forget({ contactId, factId: fact.id, facts })}
              />
            ))}
          </ul>
        )}
      </div>
      <div className="mt-1.5 flex gap-1.5">
        <TextInput
          aria-label={t("contacts.factLabel")}
          placeholder={t("contacts.factPlaceholder")}
          dir="auto"
          maxLength={contactFactMaxLength}
          readOnly={isAdding}
          className="data-[size=default]:h-9"
          value={draft}
          onChange={({ target }) => onDraft(target.value)}
          onKeyDown={(event) => {
            // An Enter that confirms a word in an input method, as in Japanese typing, must not
            // add a half-written fact.
            if (event.key !== "Enter" || event.nativeEvent.isComposing) return;
            // The input sits inside the editor's form, where Enter would otherwise submit and save
            // the whole card.
            event.preventDefault();
            onAdd();
          }}
        />
        <Button
          variant="outline"
          className="h-9 px-3.5"
          busy={isAdding}
          aria-disabled={draft.trim() === ""}
          onClick={onAdd}
        >
          {t("contacts.factAdd")}
        </Button>
      </div>
    </CardGroup>
  );
}

function FactRow({ fact: { content, by }, onForget }: { fact: ContactFact; onForget: () => void }) {
  const { t } = useTranslation("memory");
  // The remove button is hidden by opacity rather than left out, so the keyboard can still reach
  // it, and it appears once the row holds the focus. With a coarse pointer, which can't hover, it
  // shows throughout. The small line below the content collapses when LastChangedBy renders
  // nothing.
  return (
    <li className="group/fact -mx-2 flex min-h-9 items-center gap-1 rounded-lg ps-2 pe-0.5 focus-within:bg-surface-hover hover:bg-surface-hover">
      <span className="min-w-0 flex-1 py-1.5">
        <bdi className="wrap-anywhere">{content}</bdi>
        <span className="block text-faint text-xs empty:hidden">
          <LastChangedBy kind="lastChanged" person={by} />
        </span>
      </span>
      <IconButton
        icon={X}
        label={t("contacts.factRemove")}
        variant="ghost"
        size="icon-sm"
        className="text-faint opacity-0 group-focus-within/fact:opacity-100 group-hover/fact:opacity-100 pointer-coarse:opacity-100"
        iconClassName="size-3.5"
        onClick={onForget}
      />
    </li>
  );
}
