/*
 * Offers an owner three ways to keep mail off-limits, starting from a sender's address. The
 * address is normalized and its domain cut out; each becomes a target that item() looks up in the
 * list to choose between marking and allowing. Marking and the label entry only open a dialog
 * through the store, while allowing removes the entry directly.
 */
import { Ellipsis } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { IconButton } from "~/client/ui/icon-button";
import { OffLimitsDialogStore } from "./add/off-limits-dialog-store";
import { emailDomain, findOffLimits, normalizeAddress } from "./entries/find";
import { domainTarget, senderTarget } from "./entries/targets";
import { useOwnOffLimits } from "./entries/use-off-limits";
import { useOffLimitsChanges } from "./entries/use-off-limits-changes";
import type { OffLimitsTarget } from "./off-limits-api";

/** Beside whoever wrote a mail: keeps them from ORVIK, their whole domain, or a label. */
export function MailOffLimitsMenu({ address }: { address: string }) {
  const { t } = useTranslation("offLimits");
  const { own, entries } = useOwnOffLimits();
  const { remove, isRemoving } = useOffLimitsChanges();
  // Read once without subscribing, so opening a dialog doesn't render each of these menus again.
  const { open } = OffLimitsDialogStore.getState();
  const sender = normalizeAddress(address);
  const domain = emailDomain(address);
  // An address without "@" yields an empty domain, and then there is no menu at all.
  if (!own || !domain) return null;

  /** Marks what isn't listed, after a question, and lets ORVIK read what is. */
  function item(target: OffLimitsTarget, who: "sender" | "domain") {
    const entry = findOffLimits(entries, target);
    return (
      <DropdownMenuItem
        disabled={entry && isRemoving}
        onSelect={() => (entry ? remove(entry.id) : open({ type: "confirm", target }))}
      >
        {t(`mail.${who}.${entry ? "allow" : "mark"}`, { domain })}
      </DropdownMenuItem>
    );
  }

  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <IconButton
          icon={Ellipsis}
          label={t("mail.menu")}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
        />
      </DropdownMenuTrigger>
      <DropdownMenuContent align="end">
        {item(senderTarget(sender), "sender")}
        {item(domainTarget(domain), "domain")}
        <DropdownMenuSeparator />
        <DropdownMenuItem onSelect={() => open({ type: "add", tab: "label" })}>
          {t("mail.label")}
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  );
}
