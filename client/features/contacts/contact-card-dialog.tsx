/*
 * Shows one saved contact, or a new one from a draft, in a dialog. The outer component copies the
 * caller's id, draft and open flag into state while rendering, and the inner card draws only from
 * that copy, so clearing the props on closing doesn't empty a card that still fades out. The inner
 * card loads the contact by its id, then shows a placeholder, a failure, the editor or the
 * read-only view, depending on what has arrived and on the right to write.
 */
import { useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { isNotFound } from "~/client/api/errors";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import {
  Dialog,
  DialogContent,
  DialogDescription,
  DialogHeader,
  DialogTitle,
  focusPanel,
} from "~/client/ui/dialog";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { CardPlaceholder } from "./card/card-placeholder";
import { ContactCardView } from "./card/contact-card-view";
import { ContactEditor } from "./card/contact-editor";
import { ContactVipControl } from "./card/contact-vip-control";
import type { ContactDraft } from "./contact-card-store";
import { useContactById } from "./contacts-api";

interface ContactCardDialogProps {
  /** Nobody's, for a new contact. */
  contactId?: string | null;
  /** What is known already of a new one. */
  draft?: ContactDraft | null;
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

/** Somebody's card: who they are, how to reach them, and what ORVIK remembers about them. */
export function ContactCardDialog({
  contactId = null,
  draft = null,
  open,
  onOpenChange,
}: ContactCardDialogProps) {
  // It fades away as what it was, whatever the caller names by then. Each opening begins with a new card.
  const [shown, setShown] = useState({ opening: 0, open, contactId, draft });
  // True when the dialog goes from closed to open, or when another contact or draft is named while
  // it is open. Drafts are compared by reference, so a caller must pass the same object until it
  // means a new one; an equal copy would start the card again and drop what its editor holds.
  const isNew = open && (!shown.open || shown.contactId !== contactId || shown.draft !== draft);
  // Setting state during render makes React render again before it draws the children, and the
  // stored values then match, so this settles after one extra pass. The raised counter is the
  // card's key: going from 0 to 1 mounts a fresh card, while closing changes only `open` and keeps
  // the old one.
  if (isNew) setShown({ opening: shown.opening + 1, open, contactId, draft });
  else if (shown.open !== open) setShown({ ...shown, open });
  return (
    <Dialog open={open} onOpenChange={onOpenChange}>
      <DialogContent onOpenAutoFocus={shown.contactId === null ? undefined : focusPanel}>
        <ContactCard
          key={shown.opening}
          contactId={shown.contactId}
          draft={shown.draft}
          onClose={() => onOpenChange(false)}
        />
      </DialogContent>
    </Dialog>
  );
}

interface ContactCardProps {
  contactId: string | null;
  draft: ContactDraft | null;
  onClose: () => void;
}

function ContactCard({ contactId, draft, onClose }: ContactCardProps) {
  const { t } = useTranslation("memory");
  const canWrite = useCircleCapability("contacts.write");
  const { data: contact, error, refetch } = useContactById(contactId);
  // A loaded contact outweighs an error: if a later fetch fails, the card stays instead of giving
  // way to the error. Errors show only while a saved contact has no data.
  const isKnown = contactId === null || contact !== undefined;
  return (
    <>
      <DialogHeader className="border-border-subtle border-b pb-4 after:hidden">
        <div className="flex h-8 items-center gap-1.5">
          <DialogTitle>{t(contactId === null ? "contacts.addTitle" : "contacts.editTitle")}</DialogTitle>
          {contact && <ContactVipControl contact={contact} isReadOnly={!canWrite} />}
        </div>
        <DialogDescription className="text-pretty text-subtitle">
          {t("contacts.description")}
        </DialogDescription>
        <p className="text-faint text-xs empty:hidden">
          <LastChangedBy kind="lastChanged" person={contact?.by} />
        </p>
      </DialogHeader>
      {!isKnown && !error && <CardPlaceholder />}
      {!isKnown && isNotFound(error) && (
        <EmptyMessage title={t("contacts.notFoundTitle")} description={t("contacts.notFoundBody")} />
      )}
      {!isKnown && error && !isNotFound(error) && (
        <LoadError title={t(errorMessageKey(error))} onRetry={() => void refetch()} />
      )}
      {isKnown && canWrite && <ContactEditor contact={contact} draft={draft} onClose={onClose} />}
      {isKnown && !canWrite && contact && <ContactCardView contact={contact} />}
    </>
  );
}
