/*
 * Adds, changes and removes a renewal in one dialog. `RenewalForm` starts from the record's own
 * values or from `newRenewal`, and on submit it hands the checked values to the update or the
 * create mutation, depending on whether a `renewal` was passed in. A save and a removal that
 * succeed both close the dialog and then show a notice, while a failed removal leaves it open. The
 * kind is no registered input: `KindSelect` gets it through `watch` and writes it back through
 * `setValue`.
 */
import { showFailure, showNotice } from "~/client/api/notices";
import { RenewalDocumentKind } from "~/client/api/value-sets";
import { useTranslation } from "~/client/i18n/use-translation";
import { changedValues } from "~/client/shared/changed-values";
import { type RenewalKind, renewalKindIcons, renewalKindOf } from "~/client/shared/renewal-kinds";
import { refusalByNotice, useSubmission } from "~/client/shared/use-submission";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { LabelledField } from "~/client/ui/labelled-field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { OptionSelect } from "~/client/ui/option-select";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { singlePress } from "~/client/ui/stray-presses";
import { newRenewal, RENEWAL_LABEL_MAX, renewalFormSchema } from "./renewal-values";
import {
  type Renewal,
  type RenewalBody,
  renewalBody,
  useCreateRenewal,
  useDeleteRenewal,
  useUpdateRenewal,
} from "./renewals-api";

interface RenewalEditorProps {
  /** As it was when it was opened; null for a new one. */
  renewal: Renewal | null;
  /**
   * Called by the cancel button at any time, and by the form once a save or a removal has
   * succeeded.
   */
  onClose: () => void;
}

/** Writes down a document. */
export function RenewalEditor({ renewal, onClose }: RenewalEditorProps) {
  const { t } = useTranslation("settings");
  return (
    <TitledDialog
      title={t(renewal ? "renewals.editor.editTitle" : "renewals.editor.addTitle")}
      description={t("renewals.editor.description")}
      onClose={onClose}
    >
      <RenewalForm renewal={renewal} onClose={onClose} />
    </TitledDialog>
  );
}

function RenewalForm({ renewal, onClose }: RenewalEditorProps) {
  const { t } = useTranslation("settings");
  const textOf = useFieldMessages();
  // Serves twice: as the form's starting values and as the base that a save is compared with.
  // `renewalBody` turns a missing label into an empty text, the same form in which the field gives
  // it back, so a label that stays empty is equal on both sides.
  const before = renewal ? renewalBody(renewal) : newRenewal;
  const { register, formState, watch, setValue, handleSubmit } = useSchemaForm(renewalFormSchema, {
    defaultValues: before,
    check: "first-submit",
  });
  const creating = useCreateRenewal();
  const updating = useUpdateRenewal();
  // Removal does not pass through `handleSubmit`, so a form with an empty date does not hold it
  // up. It has to report its own failure here, because `useSubmission` below covers saving alone.
  const deleting = useDeleteRenewal({
    mutation: {
      onError: (error) => showFailure(error),
      onSuccess: () => {
        onClose();
        void showNotice("success", "settings:renewals.removed");
      },
    },
  });
  // One flag for all three mutations: a running removal also makes the save button busy, and a
  // running save marks the remove button as disabled. Cancel does not depend on it.
  const isBusy = creating.isPending || updating.isPending || deleting.isPending;

  // `mutateAsync` returns a promise that rejects on failure, which `mutate` does not, so the
  // outcome can reach `useSubmission`. An update passes on the record as it was opened along with
  // the changes: the mutation needs the old date and day count to work out the new `days_left`.
  const { submit } = useSubmission(
    (values: RenewalBody) =>
      renewal
        ? updating.mutateAsync({ renewal, changes: changedValues(before, values) })
        : creating.mutateAsync(values),
    () => {
      onClose();
      void showNotice("success", "settings:renewals.saved");
    },
    refusalByNotice,
  );

  // The form keeps the kind as the service sent it, and `renewalKindOf` converts it for the select
  // alone. A kind that the client does not list is therefore left as it is unless the user picks
  // another.
  return (
    <form noValidate className="flex flex-col gap-4" onSubmit={handleSubmit(submit)}>
      <KindSelect value={renewalKindOf(watch("kind"))} onChange={(kind) => setValue("kind", kind)} />
      <LabelledTextField
        type="date"
        label={t("renewals.editor.expires")}
        error={textOf(formState.errors.expires_on)}
        registration={register("expires_on")}
      />
      <LabelledTextField
        dir={watch("label") ? "auto" : undefined}
        label={t("renewals.editor.label")}
        placeholder={t("renewals.editor.labelPlaceholder")}
        maxLength={RENEWAL_LABEL_MAX}
        registration={register("label")}
      />
      <DialogFooter>
        {renewal && (
          <Button
            variant="destructive-tinted"
            className="sm:me-auto"
            aria-disabled={isBusy}
            onClick={singlePress(() => deleting.mutate(renewal.id))}
          >
            {t("renewals.editor.remove")}
          </Button>
        )}
        <Button variant="outline" onClick={onClose}>
          {t("renewals.editor.cancel")}
        </Button>
        <Button type="submit" busy={isBusy}>
          {t("renewals.editor.save")}
        </Button>
      </DialogFooter>
    </form>
  );
}

interface KindSelectProps {
  value: RenewalKind;
  onChange: (kind: RenewalKind) => void;
}

function KindSelect({ value, onChange }: KindSelectProps) {
  const { t } = useTranslation("settings");
  return (
    <LabelledField label={t("renewals.editor.kind")}>
      {(control) => (
        <OptionSelect
          {...control}
          value={value}
          options={RenewalDocumentKind.options.map((kind) => {
            const Icon = renewalKindIcons[kind];
            // `as const` makes this a pair of a kind and its content; without it TypeScript would
            // infer an array whose items may be either.
            return [
              kind,
              <span key={kind} className="flex items-center gap-2.5">
                <Icon aria-hidden className="text-muted" />
                {t(`renewals.kinds.${kind}`)}
              </span>,
            ] as const;
          })}
          size="lg"
          className="w-full"
          onChange={onChange}
        />
      )}
    </LabelledField>
  );
}
