/*
 * Shows the circle's owner their VIP contacts, with a button to remove each and a dialog to add
 * more. VipSection lets nothing below it mount without the owner capability, so the list isn't
 * asked for either. The list and the dialog share no props: both change a contact through
 * useContactVipChange, and the list follows from the data of useVipContacts.
 */
import { Plus, Star } from "lucide-react";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useOpening } from "~/client/shared/use-opening";
import { Button } from "~/client/ui/button";
import { focusRingClass } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { SettingsGroup } from "~/client/ui/settings-layout";
import { type Contact, useVipContacts } from "./contacts-api";
import { AddVipDialog } from "./vip/add-vip-dialog";
import { ContactChannelsText } from "./vip/channels-text";
import { useContactVipChange } from "./vip/use-contact-vip-change";

/** Whose messages get through the quiet hours. It is their owner's alone. */
export function VipSection() {
  return useCircleCapability("owner") && <OwnersVips />;
}

function OwnersVips() {
  const { t } = useTranslation("memory");
  // adding is null while the dialog is closed, and any other value counts as open.
  const [adding, openDialog, closeDialog] = useOpening();
  return (
    <>
      <SettingsGroup
        label={t("contacts.vip.group")}
        action={
          <Button variant="outline" size="sm" onClick={() => openDialog()}>
            <Plus aria-hidden />
            {t("contacts.vip.add")}
          </Button>
        }
      >
        <p className="mb-2 text-muted text-subtitle">{t("contacts.vip.explainer")}</p>
        <VipList />
      </SettingsGroup>
      <AddVipDialog open={adding !== null} onClose={closeDialog} />
    </>
  );
}

function VipList() {
  const { t } = useTranslation("memory");
  const { data, isError, refetch } = useVipContacts();
  // The data is looked at before the error, so a list that was read once stays on screen when a
  // later read fails. Only without data does a failure show the retry, and its absence the
  // placeholder.
  if (!data) {
    return isError ? (
      <LoadError title={t("contacts.vip.loadFailed")} onRetry={() => void refetch()} />
    ) : (
      <ListPlaceholder label={t("contacts.vip.group")} rows={2} leadingClassName="size-5" />
    );
  }
  // Who is no VIP any more is gone before the list has been read anew.
  const vips = data.items.filter(({ vip }) => vip);
  // A tabIndex of -1 lets the focus be put on the list without making it a Tab stop. It wraps the
  // empty text as well, so it is still there after the last row has gone.
  return (
    <div tabIndex={-1} className={focusRingClass}>
      {vips.length === 0 ? (
        <p className="py-2 text-muted">{t("contacts.vip.empty")}</p>
      ) : (
        <ul>
          {vips.map((contact) => (
            <VipRow key={contact.id} contact={contact} />
          ))}
        </ul>
      )}
    </div>
  );
}

/**
 * The button reads the same in each row, so its aria-label adds the contact's name.
 */
function VipRow({ contact: { id, name, identities } }: { contact: Contact }) {
  const { t } = useTranslation("memory");
  // No onDone is passed, since the row needs no clean-up: it goes when its contact's vip flag
  // turns false in the data and VipList filters it out.
  const { setVip } = useContactVipChange();
  return (
    <li className="flex min-h-15 items-center gap-3 border-border-subtle border-b py-2 last:border-b-0">
      <Star aria-hidden className="size-4.5 shrink-0 fill-accent text-accent" />
      <div className="flex min-w-0 flex-1 flex-col">
        <ForeignText className="font-medium text-row-title">{name}</ForeignText>
        <p className="truncate text-muted text-subtitle">
          <ContactChannelsText identities={identities} />
        </p>
      </div>
      <Button
        variant="outline"
        size="sm"
        aria-label={t("contacts.vip.removeLabel", { name: isolated(name) })}
        onClick={() => setVip(id, false)}
      >
        {t("contacts.vip.remove")}
      </Button>
    </li>
  );
}
