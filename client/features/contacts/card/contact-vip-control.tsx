/*
 * Shows a contact's VIP state as a star that toggles it or, for a member who may only read, as a
 * plain mark. The state comes from the contact itself, and a click hands its opposite to setVip.
 */
import { Star } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { VipMark } from "~/client/ui/status-badge";
import type { Contact } from "../contacts-api";
import { useContactVipChange } from "../vip/use-contact-vip-change";

interface ContactVipControlProps {
  contact: Contact;
  isReadOnly: boolean;
}

export function ContactVipControl({ contact, isReadOnly }: ContactVipControlProps) {
  const { t } = useTranslation("memory");
  const { setVip, isPending } = useContactVipChange();
  // An absent or null vip counts as not set.
  const isVip = contact.vip === true;
  // Has to stay below the hooks, which React needs in the same order on each render. A reader sees
  // nothing for a contact that isn't a VIP.
  if (isReadOnly) return isVip && <VipMark />;
  return (
    <IconButton
      icon={Star}
      label={t("contacts.vip.toggle")}
      title={t("contacts.vip.toggleHint")}
      pressed={isVip}
      variant="ghost"
      size="icon-sm"
      // It shows the change at once, and takes the next one when this one is through.
      aria-disabled={isPending}
      className="aria-disabled:opacity-100! aria-pressed:bg-transparent"
      iconClassName={mergeClasses("text-faint", isVip && "fill-accent text-accent")}
      onClick={() => setVip(contact.id, !isVip)}
    />
  );
}
