/*
 * Shows a dialog in which a draft that waits for the owner can be changed. A form is picked by the
 * draft's kind. It gives useWaitingForm a schema, the starting values and a function that turns
 * what was typed into changes, and gets back the field registration, the errors and the frame that
 * FormFrame draws with its cancel and save buttons. Changes are measured against the draft that
 * was handed in, which the callers keep as it was on opening.
 */
import type { FormEvent, ReactNode } from "react";
import type { FieldValues } from "react-hook-form";
import { draftChanges, type PreparedEvent } from "~/client/features/proposals/prepared-draft";
import { type DraftContent, useDraftForm } from "~/client/features/proposals/use-draft-form";
import { formatList, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { EventTimeFields } from "~/client/shared/event-time-fields";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { LabelledField } from "~/client/ui/labelled-field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { Textarea } from "~/client/ui/textarea";
import { showWaitingFailure } from "./use-waiting-list";
import {
  CIRCLE_DRAFT_ACTION,
  type WaitingDraft,
  waitingEvent,
  waitingEventSchema,
  waitingEventValues,
  waitingMailSchema,
  waitingMessageSchema,
} from "./waiting-drafts";

interface WaitingEditDialogProps {
  /** As it was when it was opened. The owner may decide meanwhile; what is typed stays all the same. */
  draft: WaitingDraft;
  onClose: () => void;
}

export function WaitingEditDialog({ draft, onClose }: WaitingEditDialogProps) {
  const { t } = useTranslation("circle");
  return (
    <TitledDialog title={t("waiting.editTitle")} onClose={onClose}>
      <WaitingForm draft={draft} onClose={onClose} />
    </TitledDialog>
  );
}

function WaitingForm({ draft, onClose }: WaitingEditDialogProps) {
  // What each form needs whatever the kind. The forms pass it on untouched to useWaitingForm.
  const form = { proposalId: draft.id, onClose };
  if (draft.kind === "mail") return <WaitingMailForm {...form} draft={draft} />;
  // The text goes under the name body, since the schema, the registered field and the comparison
  // in draftChanges all have to use one key.
  if (draft.kind === "message") return <WaitingMessageForm {...form} before={{ body: draft.text }} />;
  // With mail and message ruled out, the type leaves what carries an event. A new kind without one
  // would fail to compile here until it has a branch of its own.
  return <WaitingEventForm {...form} event={draft.event} />;
}

/**
 * The part of the props that useDraftForm takes. Each form first takes out its own content, so
 * that the rest which it spreads is just this.
 */
interface WaitingFormProps {
  proposalId: string;
  onClose: () => void;
}

interface WaitingMailFormProps extends WaitingFormProps {
  draft: Extract<WaitingDraft, { kind: "mail" }>;
}

/**
 * The files are taken out beside the mail but never registered as a field: they are listed under
 * the form and can't be changed in it.
 */
function WaitingMailForm({ draft: { mail, files }, ...props }: WaitingMailFormProps) {
  const { t } = useTranslation("circle");
  // The mail serves as starting values and as the base of the comparison without any conversion,
  // because its fields are named as the form's are.
  const { register, errorOf, frame } = useWaitingForm(props, {
    schema: waitingMailSchema(mail),
    values: mail,
    changesOf: (after) => draftChanges(mail, after),
  });
  // The three address fields differ in nothing but their name. It is kept as a literal type, so
  // that one value can serve as the text key, the registered field and the key of the error.
  return (
    <FormFrame {...frame}>
      {(["to", "cc", "bcc"] as const).map((name) => (
        <LabelledTextField
          key={name}
          dir="ltr"
          label={t(`waiting.fields.${name}`)}
          registration={register(name)}
          error={errorOf(name)}
        />
      ))}
      <LabelledTextField
        dir="auto"
        label={t("waiting.fields.subject")}
        registration={register("subject")}
        error={errorOf("subject")}
      />
      <LabelledField label={t("waiting.fields.body")} error={errorOf("body")}>
        {(control) => <Textarea {...control} dir="auto" rows={6} {...register("body")} />}
      </LabelledField>
      {files.length > 0 && (
        <p className="wrap-anywhere text-muted text-subtitle">
          {t("waiting.files", { names: formatList(files.map(isolated)) })}
        </p>
      )}
    </FormFrame>
  );
}

function WaitingMessageForm({ before, ...props }: WaitingFormProps & { before: { body: string } }) {
  const { t } = useTranslation("circle");
  const { register, errorOf, frame } = useWaitingForm(props, {
    schema: waitingMessageSchema(before),
    values: before,
    changesOf: (after) => draftChanges(before, after),
  });
  return (
    <FormFrame {...frame}>
      <LabelledField label={t("waiting.fields.text")} error={errorOf("body")}>
        {(control) => <Textarea {...control} dir="auto" rows={6} {...register("body")} />}
      </LabelledField>
    </FormFrame>
  );
}

/**
 * What the form holds is not shaped like the event, so it is converted both ways:
 * waitingEventValues fills the fields, and waitingEvent puts what was typed back into the shape of
 * an event, starting from the old one. Only then are two events compared.
 */
function WaitingEventForm({ event, ...props }: WaitingFormProps & { event: PreparedEvent }) {
  const { t } = useTranslation("circle");
  // What is left in form goes whole to EventTimeFields, which registers the date and time fields
  // itself. The title and the location are registered here.
  const { frame, errorOf, ...form } = useWaitingForm(props, {
    schema: waitingEventSchema(event),
    values: waitingEventValues(event),
    changesOf: (after) => draftChanges(event, waitingEvent(event, after)),
  });
  return (
    <FormFrame {...frame}>
      <LabelledTextField
        dir="auto"
        label={t("waiting.fields.title")}
        registration={form.register("title")}
        error={errorOf("title")}
      />
      <EventTimeFields
        labels={{
          date: t("waiting.fields.date"),
          allDay: t("waiting.fields.allDay"),
          start: t("waiting.fields.start"),
          end: t("waiting.fields.end"),
        }}
        form={form}
        before={event}
        errorOf={errorOf}
      />
      <LabelledTextField
        dir="auto"
        label={t("waiting.fields.location")}
        registration={form.register("location")}
        error={errorOf("location")}
      />
    </FormFrame>
  );
}

/**
 * Adds what the three forms have in common: the action, the text after saving and the handling of
 * a failure. These stand after the spread, so they would win over props of the same name.
 */
const useWaitingForm = <Typed extends FieldValues, After>(
  draft: WaitingFormProps,
  content: DraftContent<Typed, After>,
) =>
  useDraftForm(content, {
    ...draft,
    action: CIRCLE_DRAFT_ACTION,
    savedKey: "circle:waiting.saved",
    onError: showWaitingFailure,
  });

/**
 * Apart from the children these are the names in the frame that useDraftForm gives back. The forms
 * spread it, so a name changed here must be changed there too.
 */
interface FormFrameProps {
  saving: boolean;
  onSubmit: (event: FormEvent) => void;
  onCancel: () => void;
  children: ReactNode;
}

function FormFrame({ saving, onSubmit, onCancel, children }: FormFrameProps) {
  const { t } = useTranslation("circle");
  // With noValidate the browser doesn't hold back a submit to show messages of its own: onSubmit
  // runs for invalid input as well, and the errors appear at the fields.
  return (
    <form noValidate className="flex flex-col gap-4" onSubmit={onSubmit}>
      {children}
      <DialogFooter>
        <Button variant="outline" onClick={onCancel}>
          {t("waiting.cancel")}
        </Button>
        <Button type="submit" busy={saving}>
          {t("waiting.save")}
        </Button>
      </DialogFooter>
    </form>
  );
}
