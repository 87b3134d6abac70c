/*
 * Shows the listed guests of a meeting as tabs, each opening a panel with the last exchange, the
 * promises and the files shared with that person. Guests who take part without being listed are
 * gathered behind a count at the end of the tab row, which opens a popover with their names. The
 * chosen tab is the only state kept here; the rest is derived from the prep, whose schema sees to
 * it that there is at least one person with a name or an address.
 */
import { useState } from "react";
import { formatNumber, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleScreenAllowed } from "~/client/shared/circle/active-circle";
import { Button } from "~/client/ui/button";
import { ForeignText } from "~/client/ui/foreign-text";
import { Popover, PopoverContent, PopoverTitle, PopoverTrigger } from "~/client/ui/popover";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "~/client/ui/tabs";
import { useCardLinks } from "../use-card-links";
import { displayName, type MeetingPrep, moreCount, type PrepPerson, shortName } from "./prep";
import { PrepExchangeLine, PrepFiles, PrepPromises } from "./prep-lines";

/** A tab for each of those who will be there. */
export function PrepPeople({ prep }: { prep: MeetingPrep }) {
  const { t } = useTranslation("feed");
  // Two guests may share an address.
  const people = prep.people.map((person, place) => ({
    person,
    key: `${place}-${encodeURIComponent(person.address)}`,
  }));
  // Undefined until the user picks a tab. It holds the key built above, not the person, so fresh
  // data for the same place and address keeps the choice.
  const [chosen, choose] = useState<string>();
  // Falls back to the first person before a choice is made, and also when the chosen key has gone
  // from the list, for example because the guests moved places.
  const current = people.find(({ key }) => key === chosen) ?? people[0];
  // The tabs are controlled, so the value must match one of the keys below. On a tab with promises
  // the bare number is hidden from screen readers, which get a full phrase in its place.
  return (
    <Tabs value={current?.key ?? ""} onValueChange={choose} className="mt-2.5 gap-2.5">
      <div className="-mx-4 flex items-center border-border-subtle border-b px-1.5">
        <TabsList
          variant="line"
          aria-label={t("proactivity.prep.peopleLabel")}
          className="mask-r-from-[calc(100%-1.25rem)] rtl:mask-r-from-100% rtl:mask-l-from-[calc(100%-1.25rem)] h-9! min-w-0 justify-start overflow-x-auto pe-2.5 [scrollbar-width:none]"
        >
          {people.map(({ person, key }) => (
            <TabsTrigger key={key} value={key} className="flex-none after:bottom-0!">
              <bdi>{shortName(person)}</bdi>
              {person.promises.length > 0 && (
                <span className="text-faint text-xs tabular-nums">
                  <span aria-hidden>{formatNumber(person.promises.length)}</span>
                  <span className="sr-only">
                    {t("proactivity.prep.openPromises", { count: person.promises.length })}
                  </span>
                </span>
              )}
            </TabsTrigger>
          ))}
        </TabsList>
        <PrepMorePeople prep={prep} />
      </div>
      {people.map(({ person, key }) => (
        <TabsContent key={key} value={key}>
          <PrepPersonPanel person={person} />
        </TabsContent>
      ))}
    </Tabs>
  );
}

function PrepMorePeople({ prep }: { prep: MeetingPrep }) {
  const { t } = useTranslation("feed");
  const linkOf = useCardLinks();
  // Zero unless the list is collapsed. With a total of 12, 4 people shown and 5 others known it is
  // the larger of 5 and 8, so the button says 8 while the popover can name only 5.
  const count = moreCount(prep);
  if (count === 0) return null;
  return (
    <Popover>
      <PopoverTrigger asChild>
        <Button
          variant="ghost"
          size="sm"
          className="h-7 px-2 text-faint"
          aria-label={t("proactivity.prep.more", { count })}
        >
          <bdi>{t("proactivity.prep.moreCount", { count })}</bdi>
        </Button>
      </PopoverTrigger>
      <PopoverContent align="end">
        <PopoverTitle>{t("proactivity.prep.moreTitle")}</PopoverTitle>
        <ul className="flex flex-col gap-1">
          {prep.others.map((other, place) => {
            // Without a link the name is plain text, so no button is offered that would do
            // nothing.
            const open = linkOf(other.contact_url);
            const name = <bdi className="truncate">{displayName(other)}</bdi>;
            return (
              // biome-ignore lint/suspicious/noArrayIndexKey: two guests may be alike
              <li key={place} className="flex">
                {open ? (
                  <Button variant="link" size="sm" className="h-6 min-w-0 px-0" onClick={open}>
                    {name}
                  </Button>
                ) : (
                  name
                )}
              </li>
            );
          })}
        </ul>
      </PopoverContent>
    </Popover>
  );
}

function PrepPersonPanel({ person }: { person: PrepPerson }) {
  const { t } = useTranslation("feed");
  const linkOf = useCardLinks();
  // Whoever may not look at all messages can't be told that there are none.
  const [seesMails, seesChats] = [useCircleScreenAllowed("mail"), useCircleScreenAllowed("messenger")];
  // Undefined where the person has no usable link, and the button is then left out.
  const openTimeline = linkOf(person.contact_url);
  // The name falls back to the address when it is blank. The comparison below then keeps the
  // address from being printed a second time beside itself.
  const name = displayName(person);
  // The note that nothing was exchanged needs both rights: somebody who sees mail but not chats
  // gets neither an exchange line nor the note. Promises are given the short name, so "Anna Berg"
  // appears there as "Anna".
  return (
    <>
      <div className="flex items-baseline gap-2 text-subtitle leading-6">
        {/* An address that has no room beside the name wraps out of sight. */}
        <span className="flex h-6 min-w-0 flex-1 flex-wrap items-baseline gap-x-2 overflow-hidden">
          <ForeignText className="font-medium">{name}</ForeignText>
          {person.address !== name && <bdi className="text-faint text-xs leading-6">{person.address}</bdi>}
        </span>
        {openTimeline && (
          <Button
            variant="ghost"
            size="sm"
            className="-me-2 h-6 shrink-0 px-2 text-muted text-xs"
            onClick={openTimeline}
          >
            {t("proactivity.prep.openTimeline")}
          </Button>
        )}
      </div>
      {person.last && <PrepExchangeLine exchange={person.last} />}
      {!person.last && seesMails && seesChats && (
        <p className="text-muted text-subtitle leading-6">
          {t("proactivity.prep.noExchange", { name: isolated(name) })}
        </p>
      )}
      <PrepPromises promises={person.promises} name={shortName(person)} />
      <PrepFiles files={person.files} label={t("proactivity.prep.files")} />
    </>
  );
}
