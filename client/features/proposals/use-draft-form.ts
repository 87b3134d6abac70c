import type { DefaultValues, FieldValues, Path } from "react-hook-form";
import type { z } from "zod";
import { showNotice } from "~/client/api/notices";
import type { TextKey } from "~/client/i18n/catalogue";
import { useSubmission } from "~/client/shared/use-submission";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { type DraftChanges, useEditDraft } from "./drafts-api";
import { whenProposalsAreRead } from "./proposals-api";

/** What the form holds, and what was changed by it. */
export interface DraftContent<Typed extends FieldValues, After> {
  schema: z.ZodType<After, Typed>;
  values: DefaultValues<Typed>;
  changesOf: (after: After) => DraftChanges;
}

interface DraftSaving {
  proposalId: string;
  /** The place of the draft among the card's actions. */
  action: number;
  savedKey: TextKey;
  onError: (error: Error) => unknown;
  /** Ends the form: when what was saved can be seen, or at once where nothing was changed. */
  onClose: () => void;
}

/** A form that changes a prepared draft before somebody sends it. */
export function useDraftForm<Typed extends FieldValues, After>(
  { schema, values, changesOf }: DraftContent<Typed, After>,
  { proposalId, action, savedKey, onError, onClose }: DraftSaving,
) {
  const textOf = useFieldMessages();
  const form = useSchemaForm(schema, { defaultValues: values });
  const { mutateAsync, isPending } = useEditDraft({
    mutation: { onError, onSettled: whenProposalsAreRead },
  });

  async function save(after: After): Promise<void> {
    const changes = changesOf(after);
    if (Object.keys(changes).length === 0) return;
    await mutateAsync({ proposalId, data: { action, ...changes } });
    void showNotice("success", savedKey);
  }

  // A refusal has been told already.
  const { submit } = useSubmission(save, onClose, () => null);

  return {
    ...form,
    errorOf: (name: Path<Typed>) => textOf(form.getFieldState(name, form.formState).error),
    frame: { saving: isPending, onSubmit: form.handleSubmit(submit), onCancel: onClose },
  };
}
