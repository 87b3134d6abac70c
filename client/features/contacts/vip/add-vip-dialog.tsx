/*
 * Lets the user search the contacts and turn one into a VIP. The text typed in AddVipDialog goes
 * trimmed to Candidates, which throttles it, runs the contact search and lists the hits, those
 * that can be picked first. A pressed row travels back through onPick to the dialog, which sets
 * the flag and, once that has succeeded, clears the search and closes. While a change under
 * setContactVipKey is running, the rows are disabled.
 */
import { useIsMutating } from "@tanstack/react-query";
import { type ReactNode, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Avatar, AvatarFallback, firstLetter } from "~/client/ui/avatar";
import { TitledDialog } from "~/client/ui/dialog";
import { ListRow } from "~/client/ui/list-row";
import { LoadError } from "~/client/ui/load-error";
import { RowList } from "~/client/ui/row-list";
import { leaveToSearch, SearchField } from "~/client/ui/search-field";
import { Spinner } from "~/client/ui/spinner";
import { VipMark } from "~/client/ui/status-badge";
import { useThrottledValue } from "~/client/ui/use-throttled-value";
import { type Contact, setContactVipKey, useContactSearch } from "../contacts-api";
import { contactChannelsOf } from "../identities";
import { ContactChannelsText } from "./channels-text";
import { useContactVipChange } from "./use-contact-vip-change";

/**
 * The sort in Candidates sees only the hits that came back within this limit, so a contact beyond
 * it isn't moved up, however pickable.
 */
const candidateLimit = 20;
const searchIntervalMs = 150;

interface AddVipDialogProps {
  open: boolean;
  onClose: () => void;
}

/** Finds somebody among the contacts and makes them a VIP. The search stays until somebody was added. */
export function AddVipDialog({ open, onClose }: AddVipDialogProps) {
  const { t } = useTranslation("memory");
  const [search, setSearch] = useState("");
  const { setVip } = useContactVipChange();
  const add = (contact: Contact) =>
    setVip(contact.id, true, () => {
      // The search compared here is the text at the time of the press. If it was "ann" and the
      // user has since typed "anna", the two differ and the newer text is kept; the dialog closes
      // in either case.
      setSearch((now) => (now === search ? "" : now));
      onClose();
    });
  return (
    <TitledDialog
      open={open}
      title={t("contacts.vip.addDialog.title")}
      description={t("contacts.vip.addDialog.description")}
      onClose={onClose}
      className="max-w-dialog-sm"
      onEscapeKeyDown={leaveToSearch}
    >
      <SearchField
        id="vip-add-search"
        label={t("contacts.vip.addDialog.searchLabel")}
        placeholder={t("contacts.vip.addDialog.placeholder")}
        autoComplete="off"
        dir={search ? "auto" : undefined}
        value={search}
        onChange={({ target }) => setSearch(target.value)}
        onKeyDown={({ key }) => key === "Escape" && setSearch("")}
      />
      <Candidates search={search.trim()} onPick={add} />
    </TitledDialog>
  );
}

function Candidates({ search, onPick }: { search: string; onPick: (contact: Contact) => void }) {
  const { t } = useTranslation("memory");
  // The query follows a throttled copy of the text, so that fast typing doesn't start a search for
  // each key. The rows can therefore lag a little behind the field.
  const { data, isError, refetch } = useContactSearch(
    useThrottledValue(search, searchIntervalMs),
    candidateLimit,
  );
  // Counts the running mutations with this key, wherever they were started, so a second pick has
  // to wait until the first is settled.
  const isBusy = useIsMutating({ mutationKey: setContactVipKey }) > 0;
  // The dialog keeps its height while one types.
  const inPlace = (content: ReactNode) => (
    <div className="flex h-74 items-center justify-center text-muted">{content}</div>
  );
  if (!data) {
    return inPlace(
      isError ? (
        <LoadError title={t("contacts.vip.addDialog.loadFailed")} onRetry={() => void refetch()} />
      ) : (
        <Spinner />
      ),
    );
  }
  if (data.items.length === 0) return inPlace(t("contacts.vip.addDialog.noMatches"));
  // Sorting a copy leaves the query's own array as it was. Contacts that can't be picked stay in
  // the list, so that a search for them still finds them.
  return (
    <RowList
      aria-label={t("contacts.vip.addDialog.searchLabel")}
      className="-mx-3 h-74 overflow-y-auto overscroll-contain"
    >
      {data.items.toSorted(pickableFirst).map((contact) => (
        <li key={contact.id}>
          <VipCandidateRow contact={contact} isBusy={isBusy} onPick={() => onPick(contact)} />
        </li>
      ))}
    </RowList>
  );
}

const isReachable = ({ identities }: Contact) => contactChannelsOf(identities).length > 0;
const isPickable = (contact: Contact) => !contact.vip && isReachable(contact);
/**
 * A pickable contact counts as 1 and another as 0. With only the other one pickable the result is
 * 1 - 0 = 1, which puts it first; two alike give 0 and, as the sort is stable, keep the order of
 * the search.
 */
const pickableFirst = (one: Contact, other: Contact) => Number(isPickable(other)) - Number(isPickable(one));

interface VipCandidateRowProps {
  contact: Contact;
  /** Somebody is being made a VIP, or no longer. */
  isBusy: boolean;
  onPick: () => void;
}

/**
 * A row is disabled for three reasons: the contact is a VIP already, which the mark shows; it has
 * no channel, which the text says; or some change is still running.
 */
function VipCandidateRow({ contact, isBusy, onPick }: VipCandidateRowProps) {
  const { t } = useTranslation("memory");
  const { name, identities, vip } = contact;
  return (
    <ListRow
      title={name}
      text={
        isReachable(contact) ? (
          <ContactChannelsText identities={identities} />
        ) : (
          t("contacts.vip.addDialog.unreachable")
        )
      }
      leading={
        <Avatar>
          <AvatarFallback>{firstLetter(name)}</AvatarFallback>
        </Avatar>
      }
      trailing={vip && <VipMark />}
      disabled={!isPickable(contact) || isBusy}
      onClick={onPick}
    />
  );
}
