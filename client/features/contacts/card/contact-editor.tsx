/*
 * Shows the form for a new or existing contact and wires its fields to useContactEditor, which
 * holds the values, the errors and both mutations. Each field takes its value from there and
 * reports a partial edit through change. Submitting calls card.save(), which answers at once
 * whether the values passed the check; closing follows later, from the hook, when the save is
 * through. The facts appear just for an existing contact, since adding one needs its id.
 */
import { type FormEvent, useRef } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { DialogFooter } from "~/client/ui/dialog";
import { TextInput } from "~/client/ui/input";
import { useFieldMessages } from "~/client/ui/schema-form";
import type { ContactDraft } from "../contact-card-store";
import type { Contact } from "../contacts-api";
import { minBirthYear } from "./birthday";
import { BirthdayField } from "./birthday-field";
import { CardField } from "./card-line";
import { ContactLanguageField, KeepInTouchField } from "./choice-fields";
import { contactLanguageAuto, contactNameMaxLength, contactNoteMaxLength } from "./contact-values";
import { ContactFactsSection } from "./facts-section";
import { IdentitiesField } from "./identities-field";
import { useContactEditor } from "./use-contact-editor";

interface ContactEditorProps {
  /** Absent for somebody new. */
  contact: Contact | undefined;
  /**
   * Prefills the name and identities of somebody new; where there is a contact, its own values
   * win.
   */
  draft: ContactDraft | null;
  /**
   * Runs on cancel and, through useContactEditor, after a save if the editor is still shown.
   */
  onClose: () => void;
}

export function ContactEditor({ contact, draft, onClose }: ContactEditorProps) {
  const { t } = useTranslation("memory");
  const textOf = useFieldMessages({ minYear: minBirthYear });
  const fields = useRef<HTMLDivElement>(null);
  const card = useContactEditor({ contact, draft, onClose });
  const { values, change } = card;
  // A field is named by its dotted path in the schema, so the address of the second identity is
  // "identities.1.value".
  const errorOf = (field: string) => textOf(card.errorOf(field));

  // Keeps the browser from submitting the form itself, which would load a page and lose what was
  // typed.
  function submit(event: FormEvent) {
    event.preventDefault();
    if (card.save()) return;
    // Waits a frame because save() has only just asked for the errors to be shown, and
    // aria-invalid isn't in the DOM until React has rendered them. The query takes the first match
    // in document order, so the topmost faulty field gets the focus.
    requestAnimationFrame(() => fields.current?.querySelector<HTMLElement>("[aria-invalid=true]")?.focus());
  }

  return (
    <form noValidate onSubmit={submit} className="flex flex-1 flex-col gap-4">
      {/* Nothing is typed into a card that closes as soon as it is saved. */}
      <div ref={fields} inert={card.isSaving} className="flex flex-col gap-3.5">
        <CardField label={t("contacts.nameLabel")} error={errorOf("name")}>
          {(control) => (
            <TextInput
              {...control}
              dir="auto"
              placeholder={t("contacts.namePlaceholder")}
              maxLength={contactNameMaxLength}
              autoComplete="off"
              className={fieldClass}
              value={values.name}
              onChange={({ target }) => change({ name: target.value })}
            />
          )}
        </CardField>
        <CardField label={t("contacts.noteLabel")} error={errorOf("note")}>
          {(control) => (
            <TextInput
              {...control}
              dir="auto"
              placeholder={t("contacts.notePlaceholder")}
              maxLength={contactNoteMaxLength}
              autoComplete="off"
              className={fieldClass}
              value={values.note}
              onChange={({ target }) => change({ note: target.value })}
            />
          )}
        </CardField>
        <IdentitiesField
          identities={values.identities}
          errorOf={(index) => errorOf(`identities.${index}.value`)}
          onChange={(identities) => change({ identities })}
        />
        <BirthdayField
          birthday={values.birthday}
          error={errorOf("birthday")}
          onChange={(birthday) => change({ birthday })}
        />
        <KeepInTouchField
          value={values.keep_in_touch}
          lastInTouch={contact?.last_in_touch}
          onChange={(keep_in_touch) => change({ keep_in_touch })}
        />
        <ContactLanguageField
          value={values.language}
          stored={contact?.language || contactLanguageAuto}
          onChange={(language) => change({ language })}
        />
        {contact && (
          <>
            <div className="-mx-6 h-px bg-border-subtle" />
            <ContactFactsSection
              contact={contact}
              draft={card.fact}
              onDraft={card.changeFact}
              onAdd={() => card.addFact(contact.id)}
              isAdding={card.isAddingFact}
            />
          </>
        )}
      </div>
      <DialogFooter>
        <Button variant="outline" size="sm" onClick={onClose}>
          {t("editor.cancel")}
        </Button>
        <Button type="submit" size="sm" busy={card.isSaving}>
          {t("editor.save")}
        </Button>
      </DialogFooter>
    </form>
  );
}

/**
 * Declared below its use, which works because the component reads it while rendering, after the
 * module has been evaluated.
 */
const fieldClass = "data-[size=default]:h-9";
