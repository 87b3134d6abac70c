/*
 * Draws one event as a row with a category dot, its details and the actions the user may take.
 * `useEventRights` decides whether the details are a button that opens the editor and whether the
 * pencil and delete buttons appear. Editing is handed to the caller through `onEdit`, while
 * deleting is left to `DeleteEvent`.
 */
import { ExternalLink, MapPin, Pencil } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { readCardLink } from "~/client/shared/card-link";
import { useOpenLink } from "~/client/shared/use-open-link";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { type CalendarEvent, isOwnEvent } from "../calendar-api";
import { CategoryDot } from "./category-dot";
import { DeleteEvent } from "./delete-event";
import { eventCategoryOf } from "./event-category";
import { eventTimeRangeLabel } from "./event-times";
import { useEventRights } from "./use-event-rights";

interface EventRowProps {
  event: CalendarEvent;
  onEdit: (event: CalendarEvent) => void;
}

export function EventRow({ event, onEdit }: EventRowProps) {
  const { t } = useTranslation("calendar");
  const { canOpen, canDelete } = useEventRights();
  const openLink = useOpenLink();
  const { title, provider, location, link } = event;
  const category = eventCategoryOf(event);
  // Independent of `canDelete`: the service's own reminders can't be opened but may still be
  // deleted, so such a row has plain text and a delete button.
  const isOpenable = canOpen(event);
  const edit = () => onEdit(event);
  // Built once for both the button and the plain version. The time label is an empty string, not
  // null, for whole days, hence `||` before the "all day" text; an event without a span gets that
  // text too.
  const content = (
    <>
      <span className="block truncate text-faint text-xs tabular-nums rtl:leading-loose">
        {[
          eventTimeRangeLabel(event) || t("event.allDay"),
          t(`kinds.${category}`),
          t(`providers.${provider}`),
        ].join(" · ")}
      </span>
      <span className="wrap-anywhere mt-0.5 block font-medium">
        <bdi>{title}</bdi>
      </span>
      {location && (
        <span className="mt-0.5 flex items-center gap-1 text-muted text-subtitle">
          <MapPin aria-hidden className="size-3.5 shrink-0 text-faint" strokeWidth={1.75} />
          <ForeignText>{location}</ForeignText>
        </span>
      )}
    </>
  );
  // The actions stand beside the details button, since HTML allows no button within a button. With
  // a fine pointer they lie over the row, invisible until it is hovered or one of them has focus;
  // on touch screens they stay visible and take up room.
  return (
    <div className="group/event relative flex gap-3 rounded-lg px-3 py-2.5 hover:bg-surface-hover">
      <CategoryDot category={category} isOwn={isOwnEvent(event)} className="mt-1.25" />
      {isOpenable ? (
        <button
          type="button"
          data-focus-next
          aria-label={t("event.edit", { title })}
          onClick={edit}
          className={mergeClasses(focusRingClass, "min-w-0 flex-1 rounded-sm text-start")}
        >
          {content}
        </button>
      ) : (
        <div className="min-w-0 flex-1">{content}</div>
      )}
      <div className="flex shrink-0 items-center self-end text-muted pointer-fine:absolute pointer-fine:end-2 pointer-fine:bottom-1 pointer-fine:rounded-lg pointer-fine:bg-surface-elevated pointer-fine:opacity-0 pointer-fine:focus-within:opacity-100 pointer-fine:group-hover/event:opacity-100">
        {isOpenable && (
          <IconButton
            icon={Pencil}
            variant="ghost"
            size="icon-sm"
            label={t("event.edit", { title })}
            onClick={edit}
          />
        )}
        {link && readCardLink(link)?.kind === "page" && (
          <IconButton
            icon={ExternalLink}
            variant="ghost"
            size="icon-sm"
            label={t("event.open", { title })}
            onClick={() => openLink(link)}
          />
        )}
        {canDelete(event) && <DeleteEvent event={event} />}
      </div>
    </div>
  );
}
