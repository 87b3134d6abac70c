import { create } from "zustand";
import { onUserLeft } from "~/client/base/session";
import type { ContactIdentity } from "./contacts-api";

/** Somebody who isn't saved yet, as far as they are known. */
export interface ContactDraft {
  name: string;
  identities: readonly ContactIdentity[];
}

interface ContactCardState {
  contactId: string | null;
  draft: ContactDraft | null;
  open: (contactId: string) => void;
  openNew: (draft: ContactDraft) => void;
  close: () => void;
}

const closed = { contactId: null, draft: null };

/** Whose card is open over the screen, or whom a new one is about. */
export const ContactCardStore = create<ContactCardState>()((set) => ({
  ...closed,
  open: (contactId) => set({ contactId, draft: null }),
  openNew: (draft) => set({ contactId: null, draft }),
  close: () => set(closed),
}));

export const openContactCard = (contactId: string): void => ContactCardStore.getState().open(contactId);
export const openNewContactCard = (draft: ContactDraft): void => ContactCardStore.getState().openNew(draft);

onUserLeft(() => ContactCardStore.getState().close());
