/*
 * Shows a draft for reading: a reply with its recipients, text and files, or an event with its
 * time, place and description. DraftView picks between the two by the draft's variant. ReplyView
 * also serves the inline editor, which passes its fields as a form to stand where the text was.
 * Nothing here keeps state; everything is derived from the action or the prepared event.
 */
import { FileText } from "lucide-react";
import type { ReactNode } from "react";
import { formatEventSpan, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { FileSize } from "~/client/shared/media/file-size";
import { FoldedText } from "../card/folded-text";
import { FactLine, LeavesInYourName } from "../card-frame";
import type { PreparedEvent } from "../prepared-draft";
import type { DraftFile, ProposalAction } from "../proposals-api";
import { type ProposalDraft, shownTimes } from "./drafts";

/** All that would go out, or into a calendar. */
export function DraftView({ draft }: { draft: ProposalDraft }) {
  // Mails and messages share one view, since the lines that a message lacks are left out one by
  // one.
  if (draft.variant !== "event") return <ReplyView action={draft.action} />;
  // Any other kind of event action is captioned as a change to an event.
  return <EventView event={draft.event} isNew={draft.action.kind === "calendar_create"} />;
}

interface ReplyViewProps {
  action: ProposalAction;
  /** The fields in which its words are being changed. */
  form?: ReactNode;
}

/** Whom a reply goes to and what goes along stay in view while its words are changed. */
export function ReplyView({ action, form }: ReplyViewProps) {
  const { to = "", cc, bcc, subject, body = "", attachments } = action;
  const { t } = useTranslation("feed");
  return (
    <LeavesInYourName caption={t("proactivity.proposals.draftTo", { to: isolated(to) })}>
      <div className="wrap-anywhere text-muted text-subtitle">
        {cc && <p>{t("proactivity.proposals.draft.ccLine", { value: isolated(cc) })}</p>}
        {bcc && <p>{t("proactivity.proposals.draft.bccLine", { value: isolated(bcc) })}</p>}
        {subject && !form && (
          <p className="text-foreground">
            <bdi>{subject}</bdi>
          </p>
        )}
      </div>
      {form ?? <FoldedText text={body} className="mt-0.5" />}
      <DraftFiles files={attachments} />
    </LeavesInYourName>
  );
}

function EventView({ event, isNew }: { event: PreparedEvent; isNew: boolean }) {
  const { t } = useTranslation("feed");
  const { title, location, description, all_day } = event;
  // For whole days the end is the last day, not the day after: 2026-12-31 to 2027-01-01 is shown
  // as 2026-12-31 alone. The time line needs both values and is left out if either is empty.
  const { start, end } = shownTimes(event);
  return (
    <LeavesInYourName
      caption={
        <span className="wrap-anywhere text-foreground text-subtitle">
          {t(isNew ? "circle:waiting.kinds.newEvent" : "circle:waiting.kinds.eventChange", {
            title: isolated(title),
          })}
        </span>
      }
    >
      <div className="wrap-anywhere text-muted text-subtitle leading-normal">
        {start && end && <p>{formatEventSpan(start, end, all_day)}</p>}
        {location && (
          <p>{t("proactivity.proposals.draft.event.locationLine", { value: isolated(location) })}</p>
        )}
        {description && <FoldedText text={description} />}
      </div>
    </LeavesInYourName>
  );
}

function DraftFiles({ files }: { files: readonly DraftFile[] }) {
  const { t } = useTranslation("feed");
  // Returning nothing keeps an empty, labelled list out of the page.
  if (files.length === 0) return null;
  return (
    <ul aria-label={t("proactivity.proposals.draft.files")} className="mt-1">
      {files.map((file) => (
        <li key={file.id} title={file.filename}>
          <FactLine icon={FileText} after={<FileSize bytes={file.size_bytes} />}>
            {file.filename}
          </FactLine>
        </li>
      ))}
    </ul>
  );
}
