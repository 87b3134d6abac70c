/*
 * Shows in a dialog what a recap figure is made of. The parent owns the state: passing a tile
 * opens the dialog, and `onClose` asks for it to be taken away again. A tile's lines are merged
 * into a single list of items, with a count of those not listed. Items that still have a place in
 * the app become links, which also close the dialog; the rest are plain rows.
 */
import { Link } from "@tanstack/react-router";
import { ChevronRight } from "lucide-react";
import type { ReactNode } from "react";
import { screenPaths } from "~/client/base/paths";
import {
  formatAmount,
  formatCalendarDate,
  formatNumber,
  formatZonedDate,
  isolated,
} from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { Dialog, DialogContent, DialogHeader, DialogTitle } from "~/client/ui/dialog";
import { ListRow, rowShapes } from "~/client/ui/list-row";
import type { RecapItem } from "../recap-api";
import { readIcons, recapItemIcon, statLooks } from "./recap-icons";
import { lineOf, RECAP_READ_KINDS, type RecapTile } from "./recap-tiles";

interface TileItemsProps {
  /**
   * Undefined means closed; there is no separate flag that could disagree with it.
   */
  tile: RecapTile | undefined;
  timeZone: string;
  onClose: () => void;
}

/** What stands behind a tile's figure. */
export function TileItems({ tile, timeZone, onClose }: TileItemsProps) {
  // Only closing is passed on, since opening happens by the parent setting `tile`. The content is
  // mounted just while there is a tile, so `Items` can rely on having one.
  return (
    <Dialog open={tile !== undefined} onOpenChange={(isOpen) => !isOpen && onClose()}>
      {tile && (
        <DialogContent aria-describedby={undefined}>
          <Items tile={tile} timeZone={timeZone} onClose={onClose} />
        </DialogContent>
      )}
    </Dialog>
  );
}

function Items({ tile: { id, count, lines }, timeZone, onClose }: TileItemsProps & { tile: RecapTile }) {
  const { t } = useTranslation("recap");
  const { icon: Icon, colour } = statLooks[id];
  // The `messages_read` tile carries three lines and the others one; flattening treats both alike
  // and keeps the order of the lines.
  const items = lines.flatMap((line) => line.items);
  // Summed over the lines, so 4, 0 and 3 left out give a single "7 more"; at 0 the note is not
  // drawn.
  const more = lines.reduce((all, line) => all + line.more, 0);
  return (
    <>
      <DialogHeader>
        <DialogTitle className="flex items-center gap-2.5">
          <Icon aria-hidden className={mergeClasses("size-5 shrink-0", colour)} />
          {t("drilldown.title", { value: formatNumber(count), label: t(`tiles.${id}`, { count }) })}
        </DialogTitle>
      </DialogHeader>
      <div className="-mx-3 -mt-1">
        {id === "messages_read" && (
          <ul>
            {RECAP_READ_KINDS.map((kind) => {
              // Each kind gets its row even when nothing was read, as `lineOf` answers with a
              // count of 0 for a line it can't find.
              const ReadIcon = readIcons[kind];
              return (
                <li key={kind} className={mergeClasses("flex gap-3 px-3", rowShapes[1])}>
                  <ReadIcon aria-hidden className="size-4.5 shrink-0 text-faint" />
                  <span className="flex-1 font-medium">{t(`reads.${kind}`)}</span>
                  <span className="text-muted tabular-nums">{formatNumber(lineOf(lines, kind).count)}</span>
                </li>
              );
            })}
          </ul>
        )}
        {items.length > 0 && (
          <ul>
            {items.map((item, place) => (
              <li key={`${item.type} ${item.id || place}`}>
                <ItemRow item={item} timeZone={timeZone} onOpen={onClose} />
              </li>
            ))}
          </ul>
        )}
        {more > 0 && (
          <p className="px-3 ps-10.5 pt-2 text-faint text-subtitle">
            {t("drilldown.more", { value: formatNumber(more) })}
          </p>
        )}
      </div>
    </>
  );
}

function ItemRow({ item, timeZone, onOpen }: { item: RecapItem; timeZone: string; onOpen: () => void }) {
  const { t } = useTranslation("recap");
  const Icon = recapItemIcon(item);
  const title = item.title || t("item.untitled");
  const at = formatZonedDate(item.at, timeZone);
  // An amount of 0 is still shown, as only null and undefined leave it out. The due date is cut to
  // its first ten characters, the calendar day of an ISO date, so that no time zone can shift it;
  // `at` is a moment and does go through the user's zone.
  const look = {
    leading: <Icon className="size-4.5 text-faint" />,
    title:
      item.amount === null || item.amount === undefined
        ? title
        : t("item.titleAmount", { title: isolated(title), amount: formatAmount(item.amount) }),
    text: item.due ? t("item.dueAt", { due: formatCalendarDate(item.due.slice(0, 10)), at }) : at,
  };
  // The link itself is the row's child under `asChild`, so the whole row is one link. `onOpen`
  // runs on its click and closes the dialog, which would otherwise stay over the screen that was
  // opened.
  const link = linkOf(item, onOpen);
  if (!link) return <PlainRow {...look} />;
  return (
    <ListRow
      {...look}
      asChild
      trailing={
        <ChevronRight aria-hidden className={mergeClasses("-mt-5 size-4 text-faint", rtlMirrorClass)} />
      }
    >
      {link}
    </ListRow>
  );
}

/** Where an item can still be looked at. */
function linkOf({ type, id }: RecapItem, onClick: () => void) {
  // A mail without an id can't be addressed and falls through to a plain row.
  if (type === "mail" && id) return <Link to={screenPaths.mail} search={{ id }} onClick={onClick} />;
  // Stays on the current route and changes just its search, so the settings open over the recap.
  if (type === "renewal") return <Link to="." search={openRenewals} onClick={onClick} />;
  return null;
}

/**
 * Spreads the current search first, so other parameters survive and an earlier `settings` value is
 * replaced.
 */
const openRenewals = (now: object) => ({ ...now, settings: "renewals" as const });

/**
 * Mirrors the linked row without the arrow or any hover, so that it doesn't look as if it could be
 * pressed.
 */
function PlainRow({ leading, title, text }: { leading: ReactNode; title: string; text: string }) {
  return (
    <div className={mergeClasses("flex gap-3 px-3", rowShapes[2])}>
      <span aria-hidden>{leading}</span>
      <p className="flex min-w-0 flex-1 flex-col">
        <bdi className="truncate font-medium text-foreground/85 text-row-title">{title}</bdi>
        <span className="text-muted text-subtitle">{text}</span>
      </p>
    </div>
  );
}
