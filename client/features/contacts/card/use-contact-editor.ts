/*
 * Holds the state behind the contact editor: the edits to a contact or draft, whether errors are
 * shown, and a fact being typed. The schema runs on each render, but its issues stay hidden until
 * a save has been refused. Saving and adding a fact are two mutations with one scope id, so they
 * run one after the other. A save that passes the check goes through saveContact, which creates a
 * new contact, or amends the stored one and then adds a fact still left in the field.
 */
import { useMutation } from "@tanstack/react-query";
import { useId, useState } from "react";
import { type CircleScope, currentCircleScope } from "~/client/api/circle-header";
import { whenRead } from "~/client/base/query-cache";
import { changedValues } from "~/client/shared/changed-values";
import { useEdits } from "~/client/shared/use-edits";
import { useIsShown } from "~/client/shared/use-is-shown";
import { refusalByNotice, useSubmission } from "~/client/shared/use-submission";
import type { ContactDraft } from "../contact-card-store";
import {
  addContactFact,
  amendContact,
  type Contact,
  type ContactBody,
  contactsPath,
  createContact,
  getContact,
} from "../contacts-api";
import { type ContactValues, contactFormSchema, contactSaveBody, contactToValues } from "./contact-values";

interface ContactEditorInput {
  /** Absent for somebody new. */
  contact: Contact | undefined;
  draft: ContactDraft | null;
  onClose: () => void;
}

/** A card that is being written. */
export function useContactEditor({ contact, draft, onClose }: ContactEditorInput) {
  const [fact, setFact] = useState("");
  const [isChecked, setChecked] = useState(false);
  const { values, changes, change } = useEdits(contactToValues(contact, draft));
  const [identitiesBefore, setIdentitiesBefore] = useState(values.identities);
  const checked = contactFormSchema.safeParse(values);

  // A card that is saved while a fact is on its way goes out after it.
  const scope = { id: useId() };
  const saving = useMutation({ scope, mutationFn: saveContact });
  const addingFact = useMutation({ scope, mutationFn: addFactAndRead });
  const isShown = useIsShown();
  // isShown is asked when the save is through, so an editor that is no longer shown by then
  // doesn't call onClose.
  const { submit: save } = useSubmission(saving.mutateAsync, () => isShown() && onClose(), refusalByNotice);
  const { submit: addFact } = useSubmission(addingFact.mutateAsync, () => setFact(""), refusalByNotice);

  return {
    values,
    change(edits: Partial<ContactValues>) {
      // Remembers the list as it stood just before its first edit, which amendContact gets along
      // with the changes. Once changes has identities, further edits leave it alone.
      if (edits.identities && !changes.identities) setIdentitiesBefore(values.identities);
      change(edits);
    },
    /** What is wrong with a field, once somebody has tried to save it. */
    errorOf: (field: string) =>
      isChecked ? checked.error?.issues.find(({ path }) => path.join(".") === field) : undefined,
    /** Tells whether it goes out. */
    save(): boolean {
      // Set on both outcomes: a refusal brings the errors out, which then follow the typing, and a
      // later success puts them away.
      setChecked(!checked.success);
      if (checked.success) {
        const body = contactSaveBody(contact, checked.data);
        void save({ contact, body, identitiesBefore, fact: fact.trim() });
      }
      return checked.success;
    },
    isSaving: saving.isPending,
    fact,
    changeFact: setFact,
    addFact(contactId: string) {
      if (fact.trim() !== "") void addFact({ contactId, content: fact.trim() });
    },
    isAddingFact: addingFact.isPending,
  };
}

interface SavedCard {
  contact: Contact | undefined;
  body: ContactBody;
  identitiesBefore: ContactBody["identities"];
  /** One that was typed, but not added. */
  fact: string;
}

async function saveContact({ contact, body, identitiesBefore, fact }: SavedCard): Promise<void> {
  // Read once, before the first await, so that the requests of one save share a scope even if the
  // current one changes meanwhile.
  const circle = currentCircleScope();
  if (!contact) {
    await createContact(body, { circle });
    return;
  }
  // The stored card goes through the same conversion as the edited one, so a null label and ""
  // don't count as a difference. Compared with itself it has no changes, so rhythm, birthday and
  // language are absent here and stand in body just when they were edited.
  const before = contactSaveBody(contact, contactToValues(contact));
  const changes = changedValues(before, body);
  await amendContact({ contactId: contact.id, changes, identitiesBefore }, { circle });
  const newFact = { contactId: contact.id, content: fact };
  // Comes after the amend, so a failed amend sends no fact. The lookup prevents a double: if
  // "likes tea" was still being added when the card was saved, it is stored by now and isn't added
  // again.
  if (fact !== "" && !(await isFactKnown(newFact, circle))) await addContactFact(newFact, { circle });
}

/** It shows on the card before its field is empty. */
async function addFactAndRead(fact: NewFact): Promise<void> {
  await addContactFact(fact);
  await whenRead(contactsPath);
}

interface NewFact {
  contactId: string;
  content: string;
}

/**
 * Asks for the contact again, as the facts in hand may predate the add. The match is exact, on
 * text that was trimmed before it was sent.
 */
const isFactKnown = async ({ contactId, content }: NewFact, circle: CircleScope) =>
  (await getContact(contactId, { circle })).facts.some((fact) => fact.content === content);
