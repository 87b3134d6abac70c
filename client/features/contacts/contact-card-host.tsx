import { useEffect } from "react";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { ContactCardStore } from "./contact-card-store";

const ContactCardDialog = lazyLayer(
  ["memory", "circle"],
  async () => (await import("./contact-card-dialog")).ContactCardDialog,
);

/** The card that mentions and suggestions open. Mounted once on a screen that has them. */
export function ContactCardHost() {
  const { contactId, draft, close } = ContactCardStore();
  const isOpen = contactId !== null || draft !== null;
  useEffect(() => close, [close]);
  return (
    <ContactCardDialog
      open={isOpen}
      onClose={close}
      contactId={contactId}
      draft={draft}
      onOpenChange={(stays) => !stays && close()}
    />
  );
}
