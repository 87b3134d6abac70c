import { Suspense, useEffect } from "react";
import { loadTexts } from "~/client/i18n/i18n";
import { useOnDemand } from "~/client/shared/use-on-demand";
import { ContactCardStore } from "./contact-card-store";

async function loadDialog() {
  const [{ ContactCardDialog }] = await Promise.all([import("./contact-card-dialog"), loadTexts(["memory"])]);
  return ContactCardDialog;
}

/** The card that mentions and suggestions open. Mounted once on a screen that has them. */
export function ContactCardHost() {
  const { contactId, draft, close } = ContactCardStore();
  const isOpen = contactId !== null || draft !== null;
  const Dialog = useOnDemand({ isWanted: isOpen, load: loadDialog, onFailure: close });
  useEffect(() => close, [close]);
  return (
    <Suspense>
      {Dialog && (
        <Dialog
          contactId={contactId}
          draft={draft}
          open={isOpen}
          onOpenChange={(stays) => !stays && close()}
        />
      )}
    </Suspense>
  );
}
