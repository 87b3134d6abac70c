/*
 * Edits a saved mail, message or event draft in place on its card. SavedDraftForm picks a form by
 * variant, and each form gives useCardForm a schema, starting values and a function that works out
 * the changes. The values before editing come from the draft as it was when the form opened, and
 * what was typed earlier is laid over them. When a form leaves the screen, its current values are
 * handed to onLeave, so that they can come back as typed.
 */
import { FileText, X } from "lucide-react";
import { type FormEvent, type ReactNode, useEffect, useEffectEvent } from "react";
import type { FieldValues } from "react-hook-form";
import { useTranslation } from "~/client/i18n/use-translation";
import { FileSize } from "~/client/shared/media/file-size";
import { Checkbox } from "~/client/ui/checkbox";
import { Field, FieldLabel } from "~/client/ui/field";
import { IconButton } from "~/client/ui/icon-button";
import { LabelledField } from "~/client/ui/labelled-field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { Textarea } from "~/client/ui/textarea";
import { CardActions, CardButton, FactLine } from "../card-frame";
import { showProposalFailure } from "../outcome/proposal-errors";
import { draftChanges, draftLimits, type PreparedEvent, preparedMail } from "../prepared-draft";
import type { DraftFile } from "../proposals-api";
import { type DraftContent, useDraftForm } from "../use-draft-form";
import {
  type EventDraftValues,
  eventDraftContent,
  eventDraftSchema,
  eventDraftValues,
  type MailDraftValues,
  mailDraftContent,
  mailDraftSchema,
  mailDraftValues,
  messageDraftSchema,
  toggleAllDay,
} from "./draft-values";
import type { ProposalDraft } from "./drafts";

/** What stands in a draft's form. */
export type TypedDraft = Partial<MailDraftValues & EventDraftValues>;

/**
 * The draft is a snapshot while action is the current place, so the two can differ: if another
 * action moves ahead of this one, action follows and draft.index stays behind.
 */
interface SavedDraftFormProps {
  proposalId: string;
  /** The draft's place on its card by now. */
  action: number;
  /** As it was when the user began to change it. */
  draft: ProposalDraft;
  /** What they had typed when the card went from the screen. */
  typed?: TypedDraft | undefined;
  /**
   * Called on every unmount, also the one that follows closing. The owner must therefore ignore it
   * once the form is closed; useProposalDraft does so by checking that the same draft is still
   * open.
   */
  onLeave: (typed: TypedDraft) => void;
  onClose: () => void;
}

/** Changes a draft that somebody else will send, or had prepared. */
export function SavedDraftForm(props: SavedDraftFormProps) {
  // Passes the event by itself because the check on the variant narrows props.draft here, but not
  // the type of props as a whole.
  if (props.draft.variant === "event") return <EventDraftForm {...props} event={props.draft.event} />;
  return props.draft.variant === "mail" ? <MailDraftForm {...props} /> : <MessageDraftForm {...props} />;
}

function MailDraftForm(props: SavedDraftFormProps) {
  const { t } = useTranslation("feed");
  // Stays the yardstick for the whole edit: the schema, the changes and the subject's length limit
  // all refer to it, never to what was typed. An old subject above the limit thus still fits in
  // its input.
  const before = mailDraftValues(props.draft.action);
  const { register, errorOf, watch, setValue, frame } = useCardForm(props, {
    schema: mailDraftSchema(before),
    values: { ...before, ...props.typed },
    // Both sides go through mailDraftContent, so files are compared as lists of ids and not as
    // objects.
    changesOf: (after) => draftChanges(mailDraftContent(before), mailDraftContent(after)),
  });
  // The first field takes the focus only in a freshly opened form. One that returns with typed
  // values leaves the focus where it is.
  return (
    <FormFrame {...frame}>
      {(["to", "cc", "bcc"] as const).map((name) => (
        <LabelledTextField
          key={name}
          autoFocus={name === "to" && !props.typed}
          dir="ltr"
          label={t(`proactivity.proposals.draft.${name}`)}
          maxLength={draftLimits.recipients}
          registration={register(name)}
          error={errorOf(name)}
        />
      ))}
      <LabelledTextField
        dir="auto"
        label={t("proactivity.proposals.subject")}
        maxLength={Math.max(draftLimits.subject, before.subject.length)}
        registration={register("subject")}
        error={errorOf("subject")}
      />
      <LabelledField label={t("proactivity.proposals.body")} error={errorOf("body")}>
        {(control) => (
          <Textarea {...control} dir="auto" rows={5} maxLength={draftLimits.mail} {...register("body")} />
        )}
      </LabelledField>
      <PickedFiles files={watch("files")} onChange={(files) => setValue("files", files)} />
    </FormFrame>
  );
}

interface PickedFilesProps {
  files: DraftFile[];
  /**
   * Gets the complete list of files that stay, not the one removed.
   */
  onChange: (files: DraftFile[]) => void;
}

/**
 * Files can only be taken away here, not added. A file is removed by identity from the list, and
 * the new list goes back into the form's values, which watch then renders.
 */
function PickedFiles({ files, onChange }: PickedFilesProps) {
  const { t } = useTranslation("feed");
  if (files.length === 0) return null;
  return (
    <ul aria-label={t("proactivity.proposals.draft.files")}>
      {files.map((file) => (
        <li key={file.id} className="flex items-center gap-2">
          <FactLine icon={FileText} after={<FileSize bytes={file.size_bytes} />}>
            {file.filename}
          </FactLine>
          <IconButton
            icon={X}
            variant="ghost"
            size="icon-sm"
            label={t("proactivity.proposals.draft.removeFile", { name: file.filename })}
            onClick={() => onChange(files.filter((one) => one !== file))}
          />
        </li>
      ))}
    </ul>
  );
}

function MessageDraftForm(props: SavedDraftFormProps) {
  const { t } = useTranslation("feed");
  // Only the text is editable in a message, so the other mail fields are not taken over.
  const { body } = preparedMail(props.draft.action);
  const { register, errorOf, frame } = useCardForm(props, {
    schema: messageDraftSchema({ body }),
    values: { body, ...props.typed },
    // The form's values already have the shape the service takes, so no conversion is needed
    // before comparing.
    changesOf: (after) => draftChanges({ body }, after),
  });
  return (
    <FormFrame {...frame}>
      <LabelledField label={t("proactivity.proposals.body")} error={errorOf("body")}>
        {(control) => (
          <Textarea
            {...control}
            autoFocus={!props.typed}
            dir="auto"
            rows={5}
            maxLength={draftLimits.message}
            {...register("body")}
          />
        )}
      </LabelledField>
    </FormFrame>
  );
}

function EventDraftForm({ event, ...props }: SavedDraftFormProps & { event: PreparedEvent }) {
  const { t } = useTranslation("feed");
  // Holds local times and the last whole day, as the inputs need them. For an event stored as
  // 2026-12-31 to 2027-01-01, both date fields start at 2026-12-31.
  const before = eventDraftValues(event);
  const { register, errorOf, watch, getValues, setValue, frame } = useCardForm(props, {
    schema: eventDraftSchema(before),
    values: { ...before, ...props.typed },
    // Converts both sides back before comparing, so an untouched time gives the same text twice
    // and does not count as a change.
    changesOf: (after) => draftChanges(eventDraftContent(before), eventDraftContent(after)),
  });
  // Watched, because the checkbox and the type of both time inputs must follow it at once.
  const allDay = watch("allDay");

  // Changes the switch and the times together. The schema expects plain days with "all day" and
  // days with hours without it, so a switch changed alone would make both times fail.
  function changeAllDay(wanted: boolean) {
    // Reads the values at the moment of the click, so days typed just before are kept. Turning the
    // switch on and off again does not restore the old hours: 10:00 to 11:00 comes back as 09:00
    // to 10:00.
    const { start, end } = toggleAllDay(getValues(), wanted);
    setValue("allDay", wanted);
    // Both are undefined for an event without times, whose empty fields then stay as they are.
    if (start !== undefined) setValue("start", start);
    if (end !== undefined) setValue("end", end);
  }

  // Length limits grow to the old text where that is longer, so an over-long title can stay or be
  // shortened in its input.
  return (
    <FormFrame {...frame}>
      <LabelledTextField
        autoFocus={!props.typed}
        dir="auto"
        label={t("proactivity.proposals.draft.event.title")}
        maxLength={Math.max(draftLimits.title, before.title.length)}
        registration={register("title")}
        error={errorOf("title")}
      />
      <Field className="flex-row items-center gap-2">
        <FieldLabel className="font-normal">
          <Checkbox checked={allDay} onCheckedChange={(checked) => changeAllDay(checked === true)} />
          {t("proactivity.proposals.draft.event.allDay")}
        </FieldLabel>
      </Field>
      <div className="grid gap-4 @md:grid-cols-2">
        {(["start", "end"] as const).map((name) => (
          <LabelledTextField
            key={name}
            type={allDay ? "date" : "datetime-local"}
            label={t(`proactivity.proposals.draft.event.${name}`)}
            registration={register(name)}
            error={errorOf(name)}
          />
        ))}
      </div>
      <LabelledTextField
        dir="auto"
        label={t("proactivity.proposals.draft.event.location")}
        maxLength={Math.max(draftLimits.location, before.location.length)}
        registration={register("location")}
        error={errorOf("location")}
      />
      <LabelledField
        label={t("proactivity.proposals.draft.event.description")}
        error={errorOf("description")}
      >
        {(control) => (
          <Textarea
            {...control}
            dir="auto"
            rows={3}
            maxLength={Math.max(draftLimits.description, before.description.length)}
            {...register("description")}
          />
        )}
      </LabelledField>
    </FormFrame>
  );
}

/**
 * Joins what the three forms share: saving through useDraftForm, the message on success, the
 * handling of failures, and the handover of typed values on leaving.
 */
function useCardForm<Typed extends FieldValues & TypedDraft, After>(
  { proposalId, action, onLeave, onClose }: SavedDraftFormProps,
  content: DraftContent<Typed, After>,
) {
  const form = useDraftForm(content, {
    proposalId,
    action,
    savedKey: "feed:proactivity.proposals.draft.saved",
    onError: showProposalFailure,
    onClose,
  });
  // An effect event sees the latest props and form, although the effect below is set up only once.
  // A plain closure would keep calling the onLeave of the first render.
  const leave = useEffectEvent(() => onLeave(form.getValues()));
  // The empty list keeps the cleanup for the unmount. With onLeave as a dependency, it would run
  // whenever that function is a new one.
  useEffect(() => () => leave(), []);
  return form;
}

interface FormFrameProps {
  saving: boolean;
  onSubmit: (event: FormEvent) => void;
  onCancel: () => void;
  children: ReactNode;
}

/**
 * The browser's own validation is switched off, so that errors come from the schema and appear at
 * their fields. The save button submits the form, so pressing Enter in a one-line field saves as
 * well.
 */
function FormFrame({ saving, onSubmit, onCancel, children }: FormFrameProps) {
  const { t } = useTranslation("feed");
  return (
    <form noValidate className="mt-3 flex flex-col gap-4" onSubmit={onSubmit}>
      {children}
      <CardActions className="mt-0">
        <CardButton lead type="submit" busy={saving}>
          {t("proactivity.proposals.draft.save")}
        </CardButton>
        <CardButton onClick={onCancel}>{t("proactivity.proposals.draft.cancel")}</CardButton>
      </CardActions>
    </form>
  );
}
