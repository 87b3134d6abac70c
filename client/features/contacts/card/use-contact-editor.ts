import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { type CircleScope, currentCircleScope } from "~/client/api/circle-header";
import { isUnanswered } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { queryClient, whenRead } from "~/client/base/query-cache";
import { changedValues } from "~/client/shared/changed-values";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { keepTyped } from "~/client/shared/typed-values";
import type { ContactDraft } from "../contact-card-store";
import {
  addContactFact,
  amendContact,
  type Contact,
  type ContactBody,
  contactQueryKey,
  contactsPath,
  createContact,
  findContacts,
  getContact,
} from "../contacts-api";
import { type ContactValues, contactFormSchema, contactSaveBody, contactToValues } from "./contact-values";

const useTypedCard = keepTyped<Partial<ContactValues>>();
const useTypedFact = keepTyped<string>();

interface ContactEditorInput {
  /** Absent for somebody new. */
  contact: Contact | undefined;
  draft: ContactDraft | null;
  onClose: () => void;
}

/**
 * A card that is being written. What was typed lies over the record, which may change meanwhile, and is there again
 * after the dialog was left; only saving and "Cancel" end it.
 */
export function useContactEditor({ contact, draft, onClose }: ContactEditorInput) {
  const name = JSON.stringify([useActiveCircleId(), contact?.id ?? draft]);
  const [typed, keep] = useTypedCard(name);
  const [fact = "", keepFact] = useTypedFact(name);
  const [isChecked, setChecked] = useState(false);
  const stored = contactToValues(contact, draft);
  const values = { ...stored, ...typed };
  const checked = contactFormSchema.safeParse(values);

  function drop(): void {
    keep(undefined);
    keepFact(undefined);
  }

  const settings = {
    // A card that is saved while a fact is on its way goes out after it.
    scope: { id: `contact card ${name}` },
    onError: (error: Error) => void showFailure(error),
  };
  /** Known at once, so that of two quick presses only the first counts. */
  const isRunning = (deed: "saveContact" | "addContactFact") =>
    queryClient.isMutating({ mutationKey: [deed, name] }) > 0;
  const saving = useMutation({
    ...settings,
    mutationKey: ["saveContact", name],
    mutationFn: saveContact,
    onSuccess: drop,
  });
  const addingFact = useMutation({
    ...settings,
    mutationKey: ["addContactFact", name],
    mutationFn: (contactId: string) => addFact(contactId, fact.trim(), currentCircleScope()),
    async onSuccess() {
      await whenRead(contactsPath);
      keepFact(undefined);
    },
  });

  return {
    values,
    change: (changed: Partial<ContactValues>) => keep(changedValues(stored, { ...typed, ...changed })),
    /** What is wrong with a field, once somebody has tried to save it. */
    errorOf: (field: string) =>
      isChecked ? checked.error?.issues.find(({ path }) => path.join(".") === field) : undefined,
    /** Tells whether it goes out. */
    save(): boolean {
      setChecked(!checked.success);
      if (checked.success && !isRunning("saveContact")) {
        // Only the card that was saved closes, not one that was opened since.
        saving.mutate({ contact, draft, typed, fact: fact.trim() }, { onSuccess: onClose });
      }
      return checked.success;
    },
    isSaving: saving.isPending,
    cancel() {
      drop();
      onClose();
    },
    fact,
    changeFact: keepFact,
    addFact(contactId: string) {
      if (fact.trim() !== "" && !isRunning("addContactFact")) addingFact.mutate(contactId);
    },
    isAddingFact: addingFact.isPending,
  };
}

interface SavedCard extends Pick<ContactEditorInput, "contact" | "draft"> {
  typed: Partial<ContactValues> | undefined;
  /** One that was typed, but not added. */
  fact: string;
}

async function saveContact({ contact, draft, typed, fact }: SavedCard): Promise<void> {
  const circle = currentCircleScope();
  const bodyFor = (record: Contact | undefined) =>
    contactSaveBody(record, contactFormSchema.parse({ ...contactToValues(record, draft), ...typed }));
  if (!contact) return addContact(bodyFor(undefined), circle);
  // A card that was read before may have changed since. What wasn't typed is saved as it stands now.
  await whenRead(contactsPath);
  const record = queryClient.getQueryData(contactQueryKey(contact.id)) ?? contact;
  await amendContact({ contactId: contact.id, data: bodyFor(record) }, { circle });
  const isKnown = record.facts.some(({ content }) => content === fact);
  if (fact !== "" && !isKnown) await addFact(contact.id, fact, circle);
}

const addContact = (data: ContactBody, circle: CircleScope) =>
  once(
    () => createContact(data, { circle }),
    async () => {
      const { items } = await findContacts({ q: data.name }, { circle });
      return items.some(
        ({ name, note, identities }) =>
          name === data.name && note === data.note && identities.length === data.identities.length,
      );
    },
  );

const addFact = (contactId: string, content: string, circle: CircleScope) =>
  once(
    () => addContactFact({ contactId, content }, { circle }),
    async () => (await getContact(contactId, { circle })).facts.some((fact) => fact.content === content),
  );

/** An answer may be lost after the service has acted. Then it isn't asked for the same again. */
async function once(add: () => Promise<unknown>, isThere: () => Promise<boolean>): Promise<void> {
  try {
    await add();
  } catch (error) {
    if (!isUnanswered(error) || !(await isThere().catch(() => false))) throw error;
  }
}
