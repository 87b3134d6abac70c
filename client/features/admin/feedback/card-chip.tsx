/*
 * Shows the card of a note as a pill with the icon of its source, its kind and its title, followed
 * by an info button. The button opens a popover in which CardDetails lists label and value pairs.
 * Both parts start from the same note: the pill reads its card directly, while the popover leaves
 * the choice of pairs to useCardDetails.
 */
import { Info } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { Popover, PopoverAnchor, PopoverContent, PopoverTrigger } from "~/client/ui/popover";
import type { FeedbackItem } from "../endpoints/card-feedback";
import { useKindName } from "../scorecard/kind-names";
import { cardSourceIcon, cardSourceKey } from "./card-source";
import { useCardDetails, useCardSourceName } from "./use-card-details";

/** The card that a note is about, and behind a press all that is known of it. */
export function CardChip({ note }: { note: FeedbackItem }) {
  const { t } = useTranslation("admin");
  const kindName = useKindName();
  // The hook returns a function, which is called at once with this card. The name serves as the
  // label and tooltip of the icon, which is itself hidden from screen readers.
  const sourceName = useCardSourceName()(note.card);
  const { kind, title } = note.card;
  // The key is refined first, so a source "mail" with the provider "gmail" is looked up as
  // "mail_gmail". The variable has a capital letter because JSX would take a lowercase name for an
  // HTML tag.
  const SourceIcon = cardSourceIcon(cardSourceKey(note.card));
  // The pill is the anchor and the button only the trigger, so the popover lines up with the start
  // of the pill, not with the button that was pressed.
  return (
    <Popover>
      <div className="flex min-w-0 items-center gap-1">
        <PopoverAnchor asChild>
          <p
            title={title}
            className="flex h-8 min-w-0 items-center gap-2 rounded-full bg-surface-inset px-3 text-subtitle ring-1 ring-border-subtle"
          >
            <span role="img" aria-label={sourceName} title={sourceName} className="shrink-0 text-faint">
              <SourceIcon aria-hidden className="size-4" strokeWidth={1.75} />
            </span>
            <span className="shrink-0 font-semibold">{kindName(kind)}</span>
            <span aria-hidden className="text-muted">
              ·
            </span>
            <ForeignText className="text-muted">{title}</ForeignText>
          </p>
        </PopoverAnchor>
        <PopoverTrigger asChild>
          <IconButton
            icon={Info}
            label={t("cardFeedback.detail.details")}
            variant="ghost"
            size="icon-sm"
            className="text-faint"
          />
        </PopoverTrigger>
      </div>
      <PopoverContent
        align="start"
        sideOffset={6}
        aria-label={t("cardFeedback.detail.details")}
        className="w-104 max-w-[calc(100vw-1rem)]"
      >
        <CardDetails note={note} />
      </PopoverContent>
    </Popover>
  );
}

function CardDetails({ note }: { note: FeedbackItem }) {
  // The div around each pair has `contents`, which takes it out of the layout and makes dt and dd
  // direct cells of the two-column grid. The label is the React key, so no two pairs may share
  // one.
  return (
    <dl className="grid grid-cols-[6.5rem_minmax(0,1fr)] gap-y-2 text-subtitle">
      {useCardDetails(note).map(([label, value]) => (
        <div key={label} className="contents">
          <dt className="pe-3 text-faint wrap-anywhere">{label}</dt>
          <dd className="wrap-anywhere">
            <bdi>{value}</bdi>
          </dd>
        </div>
      ))}
    </dl>
  );
}
