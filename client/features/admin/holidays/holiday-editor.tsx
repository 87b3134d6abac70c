import { type SyntheticEvent, useId, useState } from "react";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { formatCalendarRange } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { keepTyped } from "~/client/shared/typed-values";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { DialogFooter, TitledDialog } from "~/client/ui/dialog";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { HOLIDAY_NOTE_MAX, type Holiday, useConfirmHolidayMutation } from "../endpoints/holidays";
import { type HolidayValues, holidayProblem, holidayRowKey, holidayValuesOf } from "./holiday-rows";
import { useHolidayName } from "./use-holiday-name";

const useTypedHoliday = keepTyped<HolidayValues>();

interface HolidayEditorProps {
  /** As it was when it was opened. */
  holiday: Holiday;
  onClose: () => void;
}

/** Takes the days off that were announced. What was typed is there again after the dialog was left by Escape. */
export function HolidayEditor({ holiday, onClose }: HolidayEditorProps) {
  const { t } = useTranslation("admin");
  const nameOf = useHolidayName();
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

function HolidayForm({ holiday, onClose }: HolidayEditorProps) {
  const { t } = useTranslation("admin");
  const nameOf = useHolidayName();
  const [typed, keep] = useTypedHoliday(holidayRowKey(holiday));
  const values = typed ?? holidayValuesOf(holiday);
  const [problem, setProblem] = useState<ReturnType<typeof holidayProblem>>(null);
  const problemId = useId();
  const { mutate: confirm, isPending } = useConfirmHolidayMutation({
    mutation: {
      onSuccess: ({ holiday: saved, year }) =>
        toast.success(t("holidays.saved", { name: nameOf(saved), year })),
      onError: (error) => void showFailure(error),
    },
  });

  function change(part: Partial<HolidayValues>): void {
    setProblem(null);
    keep({ ...values, ...part });
  }

  function end(): void {
    keep(undefined);
    onClose();
  }

  function submit(event: SyntheticEvent): void {
    event.preventDefault();
    const found = holidayProblem(values);
    setProblem(found);
    if (found || isPending) return;
    const { holiday: id, year } = holiday;
    confirm({ ...values, holiday: id, year, note: values.note.trim() || null }, { onSuccess: end });
  }

  const dayField = {
    type: "date",
    "aria-invalid": problem !== null || undefined,
    "aria-describedby": problem ? problemId : undefined,
  };
  return (
    <form noValidate className="flex flex-col gap-4" onSubmit={submit}>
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
        <Button type="button" variant="outline" onClick={end}>
          {t("holidays.editor.cancel")}
        </Button>
        <Button type="submit" busy={isPending}>
          {t("holidays.editor.save")}
        </Button>
      </DialogFooter>
    </form>
  );
}
