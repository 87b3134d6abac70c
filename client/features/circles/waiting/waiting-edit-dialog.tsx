import type { ReactNode } from "react";
import type { DefaultValues, FieldValues, Path } from "react-hook-form";
import type { z } from "zod";
import { showNotice } from "~/client/api/notices";
import { type DraftChanges, useEditDraft } from "~/client/features/proposals/drafts-api";
import { whenProposalsAreRead } from "~/client/features/proposals/proposals-api";
import { formatList, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { changedTexts } from "~/client/shared/changed-texts";
import { EventTimeFields } from "~/client/shared/event-time-fields";
import { keepTyped } from "~/client/shared/typed-values";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { LabelledField } from "~/client/ui/labelled-field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { Textarea } from "~/client/ui/textarea";
import { useKeepTyped } from "~/client/ui/use-keep-typed";
import { showWaitingFailure } from "./use-waiting-list";
import {
  CIRCLE_DRAFT_ACTION,
  type WaitingDraft,
  type WaitingEventValues,
  type WaitingMailValues,
  waitingEventChanges,
  waitingEventSchema,
  waitingEventValues,
  waitingMailSchema,
  waitingMessageSchema,
} from "./waiting-drafts";

const useTypedMail = keepTyped<WaitingMailValues>();
const useTypedMessage = keepTyped<{ body: string }>();
const useTypedEvent = keepTyped<WaitingEventValues>();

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
  if (draft.kind === "mail") return <WaitingMailForm draft={draft} onClose={onClose} />;
  if (draft.kind === "message") return <WaitingMessageForm draft={draft} onClose={onClose} />;
  return <WaitingEventForm draft={draft} onClose={onClose} />;
}

type FormOf<Kind extends WaitingDraft["kind"]> = {
  draft: Extract<WaitingDraft, { kind: Kind }>;
  onClose: () => void;
};

function WaitingMailForm({ draft, onClose }: FormOf<"mail">) {
  const { t } = useTranslation("circle");
  const [typed = draft, keep] = useTypedMail(draft.id);
  const { register, errorOf, frame } = useWaitingForm({
    proposalId: draft.id,
    schema: waitingMailSchema(draft),
    typed,
    keep,
    changesOf: (after) => changedTexts(draft, after, ["to", "cc", "bcc", "subject", "body"]),
    onClose,
  });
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
      {draft.files.length > 0 && (
        <p className="wrap-anywhere text-muted text-subtitle">
          {t("waiting.files", { names: formatList(draft.files.map(isolated)) })}
        </p>
      )}
    </FormFrame>
  );
}

function WaitingMessageForm({ draft, onClose }: FormOf<"message">) {
  const { t } = useTranslation("circle");
  const before = { body: draft.text };
  const [typed = before, keep] = useTypedMessage(draft.id);
  const { register, errorOf, frame } = useWaitingForm({
    proposalId: draft.id,
    schema: waitingMessageSchema(before),
    typed,
    keep,
    changesOf: (after) => changedTexts(before, after, ["body"]),
    onClose,
  });
  return (
    <FormFrame {...frame}>
      <LabelledField label={t("waiting.fields.text")} error={errorOf("body")}>
        {(control) => <Textarea {...control} dir="auto" rows={6} {...register("body")} />}
      </LabelledField>
    </FormFrame>
  );
}

function WaitingEventForm({ draft, onClose }: FormOf<"event_create" | "event_update">) {
  const { t } = useTranslation("circle");
  const [typed = waitingEventValues(draft.event), keep] = useTypedEvent(draft.id);
  const { frame, errorOf, ...form } = useWaitingForm({
    proposalId: draft.id,
    schema: waitingEventSchema(draft.event),
    typed,
    keep,
    changesOf: (after) => waitingEventChanges(draft.event, after),
    onClose,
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
        before={draft.event}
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

interface WaitingFormOptions<Typed extends FieldValues, After> {
  proposalId: string;
  schema: z.ZodType<After, Typed>;
  typed: DefaultValues<Typed>;
  keep: (typed: Typed | undefined) => void;
  changesOf: (after: After) => DraftChanges;
  onClose: () => void;
}

/** What is typed stays until it is saved or given up. */
function useWaitingForm<Typed extends FieldValues, After>({
  proposalId,
  schema,
  typed,
  keep,
  changesOf,
  onClose,
}: WaitingFormOptions<Typed, After>) {
  const textOf = useFieldMessages();
  const form = useSchemaForm(schema, { defaultValues: typed });
  useKeepTyped(form, keep);
  const saving = useSaveWaiting(proposalId, end);

  function end() {
    keep(undefined);
    onClose();
  }

  return {
    ...form,
    errorOf: (name: Path<Typed>) => textOf(form.getFieldState(name, form.formState).error),
    frame: {
      saving: saving.isPending,
      onCancel: end,
      onSubmit: form.handleSubmit((after) => saving.save(changesOf(after))),
    },
  };
}

/** Sends only what was changed, and nothing where nothing was. */
function useSaveWaiting(proposalId: string, onSaved: () => void) {
  const { mutate, isPending } = useEditDraft({
    mutation: { onError: showWaitingFailure, onSettled: whenProposalsAreRead },
  });
  return {
    isPending,
    save(changes: DraftChanges) {
      if (Object.keys(changes).length === 0) return onSaved();
      mutate(
        { proposalId, data: { action: CIRCLE_DRAFT_ACTION, ...changes } },
        {
          onSuccess() {
            onSaved();
            void showNotice("success", "circle:waiting.saved");
          },
        },
      );
    },
  };
}

interface FormFrameProps {
  saving: boolean;
  onSubmit: () => void;
  onCancel: () => void;
  children: ReactNode;
}

function FormFrame({ saving, onSubmit, onCancel, children }: FormFrameProps) {
  const { t } = useTranslation("circle");
  return (
    <form
      noValidate
      className="flex flex-col gap-4"
      onSubmit={(event) => {
        event.preventDefault();
        onSubmit();
      }}
    >
      {children}
      <DialogFooter>
        <Button type="button" variant="outline" onClick={onCancel}>
          {t("waiting.cancel")}
        </Button>
        <Button type="submit" busy={saving}>
          {t("waiting.save")}
        </Button>
      </DialogFooter>
    </form>
  );
}
