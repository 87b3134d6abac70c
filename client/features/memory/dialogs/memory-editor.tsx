/*
 * Writes a new memory or changes an existing one, depending on whether memory is null. The form
 * starts from that memory or from newMemory, is checked against memoryFormSchema, and hands its
 * values to a single submit that either creates or amends. A category can be chosen only for an
 * existing memory; a new one goes out with the category from newMemory.
 */
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { changedValues } from "~/client/shared/changed-values";
import { refusalByNotice, useSubmission } from "~/client/shared/use-submission";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { LabelledField } from "~/client/ui/labelled-field";
import { OptionSelect } from "~/client/ui/option-select";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { Textarea } from "~/client/ui/textarea";
import { CategoryDot } from "../entries/category-look";
import {
  MEMORY_CATEGORIES,
  type Memory,
  type MemoryBody,
  type MemoryCategory,
  memoryCategoryOf,
  useAmendMemory,
  useCreateMemory,
} from "../memory-api";
import { MEMORY_CONTENT_MAX, MEMORY_CONTENT_WARN, memoryFormSchema, newMemory } from "./memory-values";

interface MemoryEditorProps {
  /** As it was when it was opened; null for a new one. */
  memory: Memory | null;
  onClose: () => void;
}

/** Writes a memory. */
export function MemoryEditorDialog({ memory, onClose }: MemoryEditorProps) {
  const { t } = useTranslation("memory");
  return (
    <TitledDialog title={t(memory ? "editor.editTitle" : "editor.addTitle")} onClose={onClose}>
      <MemoryForm memory={memory} onClose={onClose} />
    </TitledDialog>
  );
}

function MemoryForm({ memory, onClose }: MemoryEditorProps) {
  const { t } = useTranslation("memory");
  const textOf = useFieldMessages();
  // Used twice: as the form's first values, and as the base that changedValues gets beside the
  // submitted ones. It must therefore stay what the form was opened with.
  const before: MemoryBody = memory ?? newMemory;
  const { register, formState, watch, setValue, handleSubmit } = useSchemaForm(memoryFormSchema, {
    defaultValues: before,
  });
  // Both hooks run on every render, as hooks may not depend on a condition. Only one of them is
  // used for a given memory, and the save button is busy while either is pending.
  const creating = useCreateMemory();
  const amending = useAmendMemory();
  // Uses mutateAsync because it returns a promise, through which useSubmission can follow the
  // outcome; mutate would return nothing to wait for.
  const { submit } = useSubmission(
    (values: MemoryBody) =>
      memory
        ? amending.mutateAsync({ id: memory.id, changes: changedValues(before, values) })
        : creating.mutateAsync(values),
    onClose,
    refusalByNotice,
  );

  // With noValidate the browser shows no messages of its own, so those of the schema are the ones
  // seen. The field's maxLength still stops typing at the limit. The form keeps the category as a
  // plain string, so memoryCategoryOf turns it into a MemoryCategory for the select.
  return (
    <form noValidate className="flex flex-col gap-4" onSubmit={handleSubmit(submit)}>
      <LabelledField
        label={t("editor.contentLabel")}
        help={<MemoryCharCounter used={watch("content").length} />}
        error={textOf(formState.errors.content)}
      >
        {(control) => (
          <Textarea
            {...control}
            dir="auto"
            rows={4}
            maxLength={MEMORY_CONTENT_MAX}
            placeholder={t("editor.contentPlaceholder")}
            {...register("content")}
          />
        )}
      </LabelledField>
      {memory && (
        <CategorySelect
          value={memoryCategoryOf({ category: watch("category") })}
          onChange={(category) => setValue("category", category)}
        />
      )}
      <DialogFooter>
        <Button variant="outline" onClick={onClose}>
          {t("editor.cancel")}
        </Button>
        <Button type="submit" busy={creating.isPending || amending.isPending}>
          {t("editor.save")}
        </Button>
      </DialogFooter>
    </form>
  );
}

/**
 * Counts the text as typed, before the schema trims it, in UTF-16 units as maxLength does, so an
 * emoji takes two or more. With a maximum of 500, a length of 449 has no colour of its own, 450 to
 * 499 shows the warning colour and 500 the danger colour.
 */
function MemoryCharCounter({ used }: { used: number }) {
  const { t } = useTranslation("memory");
  return (
    <span
      aria-live="polite"
      className={mergeClasses(
        "block text-end text-xs tabular-nums",
        used >= MEMORY_CONTENT_MAX
          ? "text-danger-text"
          : used >= MEMORY_CONTENT_WARN
            ? "text-feed-status-awaiting-text"
            : undefined,
      )}
    >
      {t("editor.charCount", { used: formatNumber(used), max: formatNumber(MEMORY_CONTENT_MAX) })}
    </span>
  );
}

interface CategorySelectProps {
  value: MemoryCategory;
  onChange: (category: MemoryCategory) => void;
}

/**
 * Keeps no state: the value comes from the form and a choice goes back through onChange. Each
 * option pairs a category with what is drawn for it.
 */
function CategorySelect({ value, onChange }: CategorySelectProps) {
  const { t } = useTranslation("memory");
  return (
    <LabelledField label={t("editor.categoryLabel")}>
      {(control) => (
        <OptionSelect
          {...control}
          value={value}
          options={MEMORY_CATEGORIES.map(
            (category) =>
              [
                category,
                <span key={category} className="flex items-center gap-2.5">
                  <CategoryDot category={category} />
                  {t(`categories.${category}`)}
                </span>,
              ] as const,
          )}
          size="lg"
          className="w-full"
          onChange={onChange}
        />
      )}
    </LabelledField>
  );
}
