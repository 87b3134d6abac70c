/*
 * Collects the terms of a new invite code: a note, the number of uses and an end. The form's state
 * holds the raw choices, and the schema checks them on submit. The same function that makes the
 * draft to send also works out the last day shown under the choices, so both follow one rule. The
 * pills aren't registered inputs, so they write their values into the form themselves.
 */
import { CalendarDays, Ellipsis } from "lucide-react";
import { type ReactNode, useState } from "react";
import { formatIsoDate, formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { DayPopover } from "~/client/shared/day-popover";
import { dateKey, parseDateKey } from "~/client/shared/times";
import { Button } from "~/client/ui/button";
import { DialogFooter } from "~/client/ui/dialog";
import { Field, FieldError, FieldTitle } from "~/client/ui/field";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import {
  INVITE_MAX_USES,
  INVITE_NOTE_MAX,
  INVITE_USES_OPTIONS,
  inviteDraftFromForm,
  inviteFormSchema,
  newInviteForm,
} from "./invite-form";
import { INVITE_EXPIRY_OPTIONS } from "./invite-rules";

interface NewInviteFormProps {
  isCreating: boolean;
  onCancel: () => void;
  /**
   * Gets the finished draft rather than the form's values, and only after the schema has accepted
   * them.
   */
  onSubmit: (terms: ReturnType<typeof inviteDraftFromForm>) => void;
}

/**
 * The browser's own validation is switched off, so that the limits on the inputs don't block a
 * submit before the schema can give its messages. The field for a custom number is there only
 * while "custom" is chosen.
 */
export function NewInviteForm({ isCreating, onCancel, onSubmit }: NewInviteFormProps) {
  const { t } = useTranslation("admin");
  // The limit is handed over for the text of the message. It is the same constant that caps the
  // input.
  const noteMessage = useFieldMessages({ max: INVITE_NOTE_MAX });
  const usesMessage = useFieldMessages({ max: INVITE_MAX_USES });
  // Date.now is passed uncalled, so React runs it once, on mounting. The day in the preview is
  // thus counted from one moment however often the form renders, while a submit takes the time
  // anew.
  const [openedAt] = useState(Date.now);
  const form = useSchemaForm(inviteFormSchema, { defaultValues: newInviteForm, check: "first-submit" });
  const { errors } = form.formState;
  // Watches the whole form, so each change renders it again. The active pills, the optional fields
  // and the preview depend on that.
  const terms = form.watch();
  // Made from values that nothing has checked yet, so the draft function has to bear a choice of
  // "date" with no day picked. With "7d" on October 14 at 10:20 UTC this is "2026-10-21". Where it
  // is empty, the line with the day is left out.
  const lastDay = inviteDraftFromForm(terms, openedAt).expires_at;

  return (
    <form
      noValidate
      onSubmit={form.handleSubmit((values) => onSubmit(inviteDraftFromForm(values, Date.now())))}
      className="flex flex-col gap-5"
    >
      <LabelledTextField
        label={t("invites.noteLabel")}
        placeholder={t("invites.notePlaceholder")}
        dir="auto"
        autoComplete="off"
        maxLength={INVITE_NOTE_MAX}
        error={noteMessage(errors.note)}
        registration={form.register("note")}
      />
      <ChoiceField label={t("invites.usesLabel")}>
        {INVITE_USES_OPTIONS.map((uses) => (
          <NavPill
            key={uses}
            active={uses === terms.uses}
            aria-label={uses === "custom" ? t("invites.customUses") : undefined}
            onClick={() => form.setValue("uses", uses)}
          >
            {uses === "custom" ? <Ellipsis aria-hidden /> : formatNumber(Number(uses))}
          </NavPill>
        ))}
      </ChoiceField>
      {terms.uses === "custom" && (
        <LabelledTextField
          label={t("invites.customUsesInput")}
          placeholder={t("invites.usesRange", { max: INVITE_MAX_USES })}
          type="number"
          inputMode="numeric"
          min={1}
          max={INVITE_MAX_USES}
          error={usesMessage(errors.customUses)}
          registration={form.register("customUses")}
        />
      )}
      <ChoiceField label={t("invites.expiresLabel")}>
        {INVITE_EXPIRY_OPTIONS.map((expiry) => (
          <NavPill
            key={expiry}
            active={expiry === terms.expiry}
            onClick={() => form.setValue("expiry", expiry)}
          >
            {t(`invites.expiry.${expiry}`)}
          </NavPill>
        ))}
      </ChoiceField>
      {(terms.expiry === "date" || lastDay) && (
        <Field className="-mt-2 flex-row flex-wrap items-center gap-x-3">
          {terms.expiry === "date" && (
            <DayPopover
              label={t("invites.pickDate")}
              day={terms.date && dateKey(terms.date)}
              except={{ from: new Date(), to: new Date() }}
              onPick={(day) => {
                // A key that can't be read gives null, but a day not picked is undefined in this
                // form.
                form.setValue("date", parseDateKey(day) ?? undefined);
                // Setting a value doesn't check it again by itself, so a complaint from an earlier
                // submit would stay beside the newly picked day.
                form.clearErrors("date");
              }}
            >
              <Button
                variant="inset"
                size="sm"
                aria-invalid={Boolean(errors.date)}
                className="aria-invalid:border-destructive"
              >
                <CalendarDays aria-hidden />
                {t("invites.pickDate")}
              </Button>
            </DayPopover>
          )}
          {lastDay && (
            <span className="text-muted text-subtitle">
              {t("invites.expiresOn", { date: formatIsoDate(lastDay) })}
            </span>
          )}
          <FieldError errors={[{ message: noteMessage(errors.date) }]} />
        </Field>
      )}
      <DialogFooter>
        <Button variant="outline" onClick={onCancel}>
          {t("invites.cancel")}
        </Button>
        <Button type="submit" busy={isCreating}>
          {t("invites.create")}
        </Button>
      </DialogFooter>
    </form>
  );
}

/**
 * The label is used twice: as the visible title, and as the label of the group of pills.
 */
function ChoiceField({ label, children }: { label: string; children: ReactNode }) {
  return (
    <Field>
      <FieldTitle>{label}</FieldTitle>
      <SegmentedGroup label={label}>{children}</SegmentedGroup>
    </Field>
  );
}
