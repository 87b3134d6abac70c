/*
 * Edits the announced days and the note of one holiday in a dialog. The form keeps the values as
 * they were on opening beside those being typed, and on saving sends the changes together with
 * what was shown. Days that are missing or in the wrong order stop the saving and are explained
 * below the two fields. Only a successful save closes the dialog by itself; a refusal leaves it
 * open with the values in it.
 */
import { type SyntheticEvent, useId, useState } from "react";
import { toast } from "~/client/base/toast";
import { formatCalendarRange } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { changedValues } from "~/client/shared/changed-values";
import { refusalByNotice, useSubmission } from "~/client/shared/use-submission";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import {
  type Announcement,
  announcementOf,
  HOLIDAY_NOTE_MAX,
  type Holiday,
  useConfirmHolidayMutation,
} from "../endpoints/holidays";
import { holidayProblem } from "./holiday-rows";
import { useHolidayName } from "./use-holiday-name";

interface HolidayEditorProps {
  /** As it was when it was opened. */
  holiday: Holiday;
  onClose: () => void;
}

/** Takes the days off that were announced. */
export function HolidayEditor({ holiday, onClose }: HolidayEditorProps) {
  const { t } = useTranslation("admin");
  const nameOf = useHolidayName();
  // The reckoned days stand in the description, so that they can be compared with the announced
  // ones while typing.
  const { first_day, last_day } = holiday.expected;
  return (
    <TitledDialog
      title={t("holidays.editor.title", { name: nameOf(holiday.holiday), year: holiday.year })}
      description={t("holidays.editor.description", {
        // A short month would end in a dot of its own.
        expected: formatCalendarRange(first_day, last_day, "long"),
      })}
      onClose={onClose}
    >
      <HolidayForm holiday={holiday} onClose={onClose} />
    </TitledDialog>
  );
}

/**
 * Stands apart from the dialog's frame and owns all that is typed. The state takes its first
 * values from `holiday` once, so another holiday needs a new mount, which HolidaysList brings
 * about with a key.
 */
function HolidayForm({ holiday, onClose }: HolidayEditorProps) {
  const { t } = useTranslation("admin");
  const nameOf = useHolidayName();
  // Serves twice on saving: as the base that the changes are measured against, and as `shown`,
  // which tells the service what the person had before them.
  const before = announcementOf(holiday);
  const [values, setValues] = useState(before);
  const [problem, setProblem] = useState<ReturnType<typeof holidayProblem>>(null);
  // Ties both day fields to the one message, since a problem concerns the pair and not a single
  // field.
  const problemId = useId();
  const { mutateAsync: confirm, isPending } = useConfirmHolidayMutation();
  const { submit } = useSubmission(
    confirm,
    ({ holiday: saved, year }) => {
      toast.success(t("holidays.saved", { name: nameOf(saved), year }));
      onClose();
    },
    refusalByNotice,
  );

  function change(part: Partial<Announcement>): void {
    // The message goes at the first edit, also one of the note, and the days aren't checked again
    // until the next save.
    setProblem(null);
    setValues({ ...values, ...part });
  }

  function save(event: SyntheticEvent): void {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // Date fields give year-month-day text, which sorts like the days themselves. With 2025-04-02
    // as first and 2025-04-01 as last day the result is "order", and nothing is sent.
    const found = holidayProblem(values);
    setProblem(found);
    // The note is trimmed before it is compared, so a space typed after it is not taken for a
    // change.
    const changes = changedValues(before, { ...values, note: values.note.trim() });
    if (!found) void submit({ name: holiday, shown: before, changes });
  }

  // Undefined instead of false leaves the attributes out altogether while there is no problem.
  const dayField = {
    type: "date",
    "aria-invalid": problem !== null || undefined,
    "aria-describedby": problem ? problemId : undefined,
  };
  return (
    <form noValidate className="flex flex-col gap-4" onSubmit={save}>
      <div className="grid gap-4 sm:grid-cols-2">
        <LabelledTextField
          {...dayField}
          label={t("holidays.editor.first")}
          value={values.first_day}
          onChange={({ target }) => change({ first_day: target.value })}
        />
        <LabelledTextField
          {...dayField}
          label={t("holidays.editor.last")}
          value={values.last_day}
          onChange={({ target }) => change({ last_day: target.value })}
        />
      </div>
      <div id={problemId} className="empty:hidden">
        <FormAlert message={problem && t(`holidays.editor.${problem}`)} />
      </div>
      <LabelledTextField
        dir={values.note ? "auto" : undefined}
        label={t("holidays.editor.note")}
        placeholder={t("holidays.editor.notePlaceholder")}
        maxLength={HOLIDAY_NOTE_MAX}
        value={values.note}
        onChange={({ target }) => change({ note: target.value })}
      />
      <DialogFooter>
        <Button variant="outline" onClick={onClose}>
          {t("holidays.editor.cancel")}
        </Button>
        <Button type="submit" busy={isPending}>
          {t("holidays.editor.save")}
        </Button>
      </DialogFooter>
    </form>
  );
}
