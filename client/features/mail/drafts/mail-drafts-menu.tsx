/*
 * Draws a button with the number of unfinished mails and, behind it, the list of them. They come
 * from the records that the compose dialog saves on this device, less those being sent right now.
 * Choosing one hands the whole draft to the caller, while the bin beside it drops its record,
 * which shortens the list by itself.
 */
import { Trash2 } from "lucide-react";
import { formatListMoment, formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuLabel,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { ForeignText } from "~/client/ui/foreign-text";
import { type MailDraft, MailDraftStore, useOnTheirWay } from "./mail-drafts";

/** The mails that wait to be finished, wherever there are any. */
export function MailDraftsMenu({ onOpen }: { onOpen: (draft: MailDraft) => void }) {
  const { t } = useTranslation("mail");
  // A draft keeps its record until its mail was taken, so it is hidden here meanwhile, or it could
  // be opened while it is being sent. If the sending fails, its identifier leaves this set and it
  // is listed again.
  const onTheirWay = useOnTheirWay();
  const drafts = Object.values(MailDraftStore.useRecords()).filter(({ id }) => !onTheirWay.has(id));
  if (drafts.length === 0) return null;
  // Sorting in place touches only the array that the filter made. Saved at 2000 and 5000, the pair
  // gives 5000 - 2000 = 3000, so the later one goes first.
  const newestFirst = drafts.sort((one, other) => other.updatedAt - one.updatedAt);
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <Button variant="outline" size="sm">
          {t("drafts.button")}
          <span className="font-normal text-muted tabular-nums">{formatNumber(drafts.length)}</span>
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent align="end" className="w-80">
        <DropdownMenuLabel>{t("drafts.title")}</DropdownMenuLabel>
        <DropdownMenuSeparator />
        {newestFirst.map((draft) => (
          <div key={draft.id} className="flex items-center gap-0.5">
            <DropdownMenuItem className="min-w-0 flex-1" onSelect={() => onOpen(draft)}>
              <DraftSummary draft={draft} />
            </DropdownMenuItem>
            <DropdownMenuItem
              aria-label={t("drafts.remove")}
              className="size-8.5 w-auto shrink-0 justify-center px-2.5"
              onSelect={(event) => {
                // Keeps the menu open, so that several drafts can be removed in a row.
                event.preventDefault();
                MailDraftStore.drop(draft.id);
              }}
            >
              <Trash2 aria-hidden />
            </DropdownMenuItem>
          </div>
        ))}
      </DropdownMenuContent>
    </DropdownMenu>
  );
}

/**
 * A draft is worth keeping for its text alone, so subject and recipient may both be blank and need
 * words in their place.
 */
function DraftSummary({ draft: { subject, to, updatedAt } }: { draft: MailDraft }) {
  const { t } = useTranslation("mail");
  return (
    <span className="flex min-w-0 flex-1 flex-col">
      <ForeignText className="font-medium">{subject.trim() || t("drafts.noSubject")}</ForeignText>
      <span className="flex min-w-0 gap-1 text-muted text-subtitle">
        <ForeignText>{to.trim() || t("drafts.noRecipient")}</ForeignText>
        <span className="shrink-0">· {formatListMoment(new Date(updatedAt).toISOString())}</span>
      </span>
    </span>
  );
}
