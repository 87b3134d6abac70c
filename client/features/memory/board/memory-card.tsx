/*
 * Draws one memory as a card: with a contact it shows the person and their identities, otherwise
 * the text. The desk context says what can be done with the memory, and so whether the card opens
 * and whether it has a menu. The cards under one `OpenMenuContext` share a single id, so opening
 * one menu closes another. A card mounts the parts of its menu only when that id first becomes its
 * own.
 */
import { Ellipsis } from "lucide-react";
import { createContext, memo, useContext, useState } from "react";
import { identityKindOf } from "~/client/features/contacts/contacts-api";
import { identityDisplayValue } from "~/client/features/contacts/identities";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { Avatar, AvatarFallback, nameInitials } from "~/client/ui/avatar";
import { focusRingClass } from "~/client/ui/classes";
import { DropdownMenu, DropdownMenuTrigger } from "~/client/ui/dropdown-menu";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { MemoryDeskContext } from "../deeds/memory-deeds";
import { MemoryMenu } from "../deeds/memory-menu";
import { CategoryCaption } from "../entries/category-look";
import { personNote } from "../entries/memory-entries";
import { type Memory, memoryCategoryOf } from "../memory-api";

/**
 * The card is memoised, so with the same memory object and the same subject it is drawn again only
 * when its own state or a context it reads changes.
 */
interface MemoryCardProps {
  memory: Memory;
  /** Whom it is about, as far as that person is on screen too. */
  subject: string | undefined;
}

/** A memory, or a person, whose whole card opens theirs. */
export const MemoryCard = memo(function MemoryCard({ memory, subject }: MemoryCardProps) {
  const { t } = useTranslation("memory");
  const { deedsFor, act } = useContext(MemoryDeskContext);
  // `open` gives a person's card the button that covers it, while a single deed of whatever kind
  // is enough for the menu. The covering button stands beside the contents and not around them,
  // because a button must not contain another one. The menu's button is `relative` and comes
  // later, so it lies above the cover and gets its own presses.
  const deeds = deedsFor(memory);
  const { contact, content, by } = memory;
  return (
    <article className="relative flex h-full flex-col rounded-2xl bg-surface-raised px-4 pt-2.5 pb-4 ring-1 ring-border-subtle hover:ring-border-strong">
      {contact && deeds.includes("open") && (
        <button
          type="button"
          id={`memory-${memory.id}`}
          aria-label={t("contacts.openNamed", { name: contact.name })}
          onClick={() => act.open(memory)}
          className={`absolute inset-0 rounded-2xl ${focusRingClass}`}
        />
      )}
      <div className="flex min-h-6 items-center justify-between">
        <CategoryCaption category={memoryCategoryOf(memory)} />
        {deeds.length > 0 && <CardMenu memory={memory} />}
      </div>
      {contact ? (
        <PersonBody contact={contact} note={personNote(memory)} />
      ) : (
        <>
          {subject && (
            <p className="mt-1 text-faint text-xs">{t("contacts.about", { name: isolated(subject) })}</p>
          )}
          <p className="mt-1 line-clamp-3 whitespace-pre-line text-sm">
            <bdi>{content}</bdi>
          </p>
        </>
      )}
      {by && (
        <p className="mt-auto pt-3 text-faint text-xs">
          <LastChangedBy kind="lastChanged" person={by} />
        </p>
      )}
    </article>
  );
});

/** The memory whose menu is open. A card that moves to another row is drawn anew there, and its menu stays open. */
export const OpenMenuContext = createContext<[string | null, (memoryId: string | null) => void]>([
  null,
  () => undefined,
]);

/** Its parts come with the first press: on a board there are many, and few are ever opened. */
function CardMenu({ memory }: { memory: Memory }) {
  const { t } = useTranslation("memory");
  // The pair has the shape that `useState` returns. Without a provider the default setter does
  // nothing, and the menu stays closed.
  const [openId, setOpenId] = useContext(OpenMenuContext);
  const isOpen = openId === memory.id;
  // Never goes back to false, so the parts stay mounted after the menu closes. A card that is
  // mounted anew while its id is the open one begins with true and shows the menu at once.
  const [isWanted, setWanted] = useState(isOpen);
  // Set while rendering, so React renders again at once with the new value. Without the check for
  // `isWanted` this would repeat without end.
  if (isOpen && !isWanted) setWanted(true);
  // Both buttons below share this look, so the change from one to the other doesn't show. The id
  // also lets the menu take its name from the button's label.
  const look = {
    id: `memory-${memory.id}-menu`,
    icon: Ellipsis,
    variant: "ghost",
    size: "icon-sm",
    className:
      "relative -my-1 -me-2 size-7 text-faint pointer-coarse:after:absolute pointer-coarse:after:-inset-2",
    label: t("actions.rowMenu"),
  } as const;
  // The press only stores the id. The context then draws the card again, `isOpen` is true, and the
  // real menu replaces this button, already open.
  if (!isWanted) return <IconButton {...look} aria-haspopup="menu" onClick={() => setOpenId(memory.id)} />;
  // The shared id alone decides whether the menu is open. The outline goes round the whole card,
  // as the `article` is the nearest positioned element above the span.
  return (
    <DropdownMenu open={isOpen} onOpenChange={(opens) => setOpenId(opens ? memory.id : null)}>
      {isOpen && <span className="absolute inset-0 rounded-2xl ring-1 ring-border-strong" />}
      <DropdownMenuTrigger asChild>
        <IconButton {...look} />
      </DropdownMenuTrigger>
      <MemoryMenu memory={memory} align="end" aria-labelledby={look.id} />
    </DropdownMenu>
  );
}

interface PersonBodyProps {
  contact: NonNullable<Memory["contact"]>;
  /**
   * When null or empty, the line under the name is left out.
   */
  note: string | null;
}

/**
 * Kind and value together make the key of an identity, so one value under two kinds gives two
 * entries. Without identities the list has no children, and `empty:hidden` takes away its padding
 * too.
 */
function PersonBody({ contact: { name, identities }, note }: PersonBodyProps) {
  const { t } = useTranslation("memory");
  return (
    <>
      <div className="mt-1.5 flex items-center gap-3">
        <Avatar size="lg" aria-hidden>
          <AvatarFallback>{nameInitials(name)}</AvatarFallback>
        </Avatar>
        <div className="min-w-0">
          <h3 className="flex font-medium text-sm">
            <ForeignText>{name}</ForeignText>
          </h3>
          {note && (
            <p className="line-clamp-2 text-muted text-subtitle">
              <bdi>{note}</bdi>
            </p>
          )}
        </div>
      </div>
      <ul className="mt-auto flex flex-col gap-0.5 pt-3 text-muted text-subtitle empty:hidden">
        {identities.map((identity) => (
          <li key={`${identity.kind} ${identity.value}`} className="flex min-w-0 gap-1">
            <span className="shrink-0 text-faint">
              {t(`contacts.kinds.${identityKindOf(identity.kind)}`)} ·
            </span>
            <ForeignText>{identityDisplayValue(identity)}</ForeignText>
          </li>
        ))}
      </ul>
    </>
  );
}
