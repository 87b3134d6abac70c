/*
 * Draws the forms in which a mail, a message or an event draft is changed. Each one starts from
 * `typed`, checks against a schema built from `before`, and on a valid submit hands `onSave` the
 * difference between `before` and the form's values. The fields differ, while the frame with its
 * save and cancel buttons is shared. Nothing is sent from here: saving, cancelling and keeping
 * what was typed are the caller's part.
 */
import { FileText, X } from "lucide-react";
import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FileSize } from "~/client/shared/media/file-size";
import { Checkbox } from "~/client/ui/checkbox";
import { Field, FieldLabel } from "~/client/ui/field";
import { IconButton } from "~/client/ui/icon-button";
import { LabelledField } from "~/client/ui/labelled-field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { Textarea } from "~/client/ui/textarea";
import { useKeepTyped } from "~/client/ui/use-keep-typed";
import { CardActions, CardButton, FactLine } from "../card-frame";
import type { DraftChanges } from "../drafts-api";
import {
  draftLimits,
  eventDraftPatch,
  eventDraftSchema,
  mailDraftPatch,
  mailDraftSchema,
  messageDraftSchema,
  toggleAllDay,
} from "./draft-changes";
import type { EventDraftValues, MailDraftValues } from "./drafts";

interface DraftFormProps<Values> {
  /** The draft when the user began to change it. */
  before: Values;
  /**
   * What the fields begin with. It can differ from `before`, so a form that is mounted again can
   * go on where the user was.
   */
  typed: Values;
  onType: (values: Values) => void;
  /**
   * Receives the changes alone, not the whole draft. For an untouched message that is an empty
   * object.
   */
  onSave: (changes: DraftChanges) => void;
  onCancel: () => void;
  /**
   * Marks the save button as busy; the cancel button takes no notice of it.
   */
  saving: boolean;
}

/**
 * `buttons` gathers `onCancel` and `saving`, which go to the frame as they are.
 */
export function MailDraftForm({
  before,
  typed,
  onType,
  onSave,
  ...buttons
}: DraftFormProps<MailDraftValues>) {
  const { t } = useTranslation("feed");
  // The two sets have different parts: the schema measures against `before`, the fields show
  // `typed`. Were `typed` used for both, an overlong text from an earlier round of typing would
  // pass as unchanged.
  const form = useSchemaForm(mailDraftSchema(before), { defaultValues: typed });
  useKeepTyped(form, onType);
  const textOf = useFieldMessages();
  const { register, formState, watch, setValue, handleSubmit } = form;
  // No input is registered for the files, so they are watched: removing one sets a new array and
  // draws the list again. The file leaves only the form's values; the patch reports it on saving.
  const files = watch("files");
  // Each name serves as the field's name, the key of its error and the end of its label's text
  // key, so a new one needs all three.
  const addresses = ["to", "cc", "bcc"] as const;
  // The patch is computed inside `handleSubmit`, so it sees values that have passed the schema.
  // The subject's input limit grows to the old length where that is above 300: an old subject of
  // 340 characters gets 340, and the schema decides whether an edited one is still too long.
  return (
    <DraftForm onSubmit={handleSubmit((after) => onSave(mailDraftPatch(before, after)))} {...buttons}>
      {addresses.map((name) => (
        <LabelledTextField
          key={name}
          dir="ltr"
          label={t(`proactivity.proposals.draft.${name}`)}
          maxLength={draftLimits.recipients}
          registration={register(name)}
          error={textOf(formState.errors[name])}
        />
      ))}
      <LabelledTextField
        dir="auto"
        label={t("proactivity.proposals.subject")}
        maxLength={Math.max(draftLimits.subject, before.subject.length)}
        registration={register("subject")}
        error={textOf(formState.errors.subject)}
      />
      <LabelledField label={t("proactivity.proposals.body")} error={textOf(formState.errors.body)}>
        {(control) => (
          <Textarea {...control} dir="auto" rows={5} maxLength={draftLimits.mail} {...register("body")} />
        )}
      </LabelledField>
      {files.length > 0 && (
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
                onClick={() =>
                  setValue(
                    "files",
                    files.filter((one) => one !== file),
                  )
                }
              />
            </li>
          ))}
        </ul>
      )}
    </DraftForm>
  );
}

/**
 * The same course as the mail form with a single field, so the difference is worked out here
 * without a patch function.
 */
export function MessageDraftForm({
  before,
  typed,
  onType,
  onSave,
  ...buttons
}: DraftFormProps<{ body: string }>) {
  const { t } = useTranslation("feed");
  const form = useSchemaForm(messageDraftSchema(before), { defaultValues: typed });
  useKeepTyped(form, onType);
  const textOf = useFieldMessages();
  const { register, formState, handleSubmit } = form;
  // `onSave` is called even when nothing changed. The comparison is exact and the text isn't
  // trimmed: one added space makes it a change, and the space is sent with it.
  const save = handleSubmit(({ body }) => onSave(body === before.body ? {} : { body }));
  return (
    <DraftForm onSubmit={save} {...buttons}>
      <LabelledField label={t("proactivity.proposals.body")} error={textOf(formState.errors.body)}>
        {(control) => (
          <Textarea {...control} dir="auto" rows={5} maxLength={draftLimits.message} {...register("body")} />
        )}
      </LabelledField>
    </DraftForm>
  );
}

/**
 * Start and end change their format with the all-day box, so the box and both fields have to be
 * set together.
 */
export function EventDraftForm({
  before,
  typed,
  onType,
  onSave,
  ...buttons
}: DraftFormProps<EventDraftValues>) {
  const { t } = useTranslation("feed");
  const form = useSchemaForm(eventDraftSchema(before), { defaultValues: typed });
  useKeepTyped(form, onType);
  const textOf = useFieldMessages();
  const { register, formState, watch, getValues, setValue, handleSubmit } = form;
  // Watched, because the type of the two time inputs depends on it and has to be drawn anew when
  // it changes.
  const allDay = watch("allDay");

  function changeAllDay(wanted: boolean) {
    // Reads the fields as they are at the click. Ticking the box turns 4 March, 14:30 to 15:30,
    // into 4 March for both; unticking it then gives 09:00 to 10:00, as the old hours are not
    // kept.
    const { start, end } = toggleAllDay(getValues(), wanted);
    setValue("allDay", wanted);
    // Undefined means that both fields were empty and stay so. An empty string is a value to be
    // written, so a plain truth test wouldn't do.
    if (start !== undefined) setValue("start", start);
    if (end !== undefined) setValue("end", end);
  }

  // Anything but `true` from the checkbox counts as unticked. Title, location and description may
  // be as long as they were before, even above their limits, so that an old text fits its input;
  // the schema still refuses an edited one that is too long.
  return (
    <DraftForm onSubmit={handleSubmit((after) => onSave(eventDraftPatch(before, after)))} {...buttons}>
      <LabelledTextField
        dir="auto"
        label={t("proactivity.proposals.draft.event.title")}
        maxLength={Math.max(draftLimits.title, before.title.length)}
        registration={register("title")}
        error={textOf(formState.errors.title)}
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
            error={textOf(formState.errors[name])}
          />
        ))}
      </div>
      <LabelledTextField
        dir="auto"
        label={t("proactivity.proposals.draft.event.location")}
        maxLength={Math.max(draftLimits.location, before.location.length)}
        registration={register("location")}
        error={textOf(formState.errors.location)}
      />
      <LabelledField
        label={t("proactivity.proposals.draft.event.description")}
        error={textOf(formState.errors.description)}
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
    </DraftForm>
  );
}

interface DraftFormFrameProps {
  /**
   * Called without the event, whose default the frame has already prevented.
   */
  onSubmit: () => void;
  onCancel: () => void;
  saving: boolean;
  children: ReactNode;
}

/**
 * The frame of all three forms. The save button submits, so pressing Enter in a one-line field
 * takes the same path as a click on it; the cancel button has the type `button` so that it doesn't
 * submit.
 */
function DraftForm({ onSubmit, onCancel, saving, children }: DraftFormFrameProps) {
  const { t } = useTranslation("feed");
  // `noValidate` turns off the browser's own checks and bubbles, which leaves the messages to the
  // schemas.
  return (
    <form
      noValidate
      className="mt-3 flex flex-col gap-4"
      onSubmit={(event) => {
        // Has to come before the checks, which may finish later: by then the browser would already
        // have sent the form and left the page.
        event.preventDefault();
        onSubmit();
      }}
    >
      {children}
      <CardActions className="mt-0">
        <CardButton lead type="submit" busy={saving}>
          {t("proactivity.proposals.draft.save")}
        </CardButton>
        <CardButton type="button" onClick={onCancel}>
          {t("proactivity.proposals.draft.cancel")}
        </CardButton>
      </CardActions>
    </form>
  );
}
