/*
 * Edits a birthday as three separate inputs in one group, with a button that empties them. It
 * holds no value of its own: each change passes up a whole birthday with one part replaced, and
 * the parent has to hand it back for the inputs to show it. Half-filled birthdays therefore reach
 * the parent as well; whether one is valid is decided outside and comes back as the error.
 */
import { X } from "lucide-react";
import { useId } from "react";
import { formatMonthName } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { FieldError } from "~/client/ui/field";
import { IconButton } from "~/client/ui/icon-button";
import { InputGroup, InputGroupInput } from "~/client/ui/input-group";
import { normalizeTypedCode } from "~/client/ui/one-time-code";
import { type Birthday, emptyBirthday, isBirthdayEmpty } from "./birthday";
import { BoxedSelect } from "./boxed-select";
import { CardGroup } from "./card-line";

/**
 * Counted from 1, as birthdays are stored, not from 0 as in Date. As option values they become
 * strings without a leading zero, to match what parseBirthday returns: "1981-03-05" is read as day
 * "5" and month "3", which selects the option "3". A padded "03" would match none.
 */
const months = Array.from({ length: 12 }, (_, index) => index + 1);

interface BirthdayFieldProps {
  birthday: Birthday;
  /**
   * Undefined stands for no error. A text marks all three inputs as invalid and takes the place of
   * the hint.
   */
  error: string | undefined;
  onChange: (birthday: Birthday) => void;
}

export function BirthdayField({ birthday, error, onChange }: BirthdayFieldProps) {
  const { t } = useTranslation("memory");
  // Shared by the error and the hint. One of the two is rendered at a time, so the id stays unique
  // on the page and the inputs have a description in either case.
  const noteId = useId();
  // Spread onto the day, the month and the year alike, since an error such as 31 February belongs
  // to the date as a whole. "|| undefined" turns false into undefined, so that React leaves the
  // attribute out. The clear button gets none of this; it is marked with aria-disabled when there
  // is nothing to clear, and a press would then merely pass on an empty birthday again.
  const attributes = { "aria-invalid": error !== undefined || undefined, "aria-describedby": noteId };
  return (
    <CardGroup label={t("contacts.birthday.label")}>
      <InputGroup className="h-9">
        <InputGroupInput
          {...attributes}
          aria-label={t("contacts.birthday.day")}
          placeholder={t("contacts.birthday.day")}
          inputMode="numeric"
          autoComplete="off"
          maxLength={2}
          className="w-15 flex-none px-2.5 text-sm"
          value={birthday.day}
          onChange={({ target }) => onChange({ ...birthday, day: normalizeTypedCode(target.value) })}
        />
        <BoxedSelect
          {...attributes}
          aria-label={t("contacts.birthday.month")}
          placeholder={t("contacts.birthday.month")}
          value={birthday.month}
          options={months.map((month) => [String(month), formatMonthName(month)] as const)}
          className="w-32 border-x max-[30rem]:min-w-0 max-[30rem]:shrink"
          onChange={(month) => onChange({ ...birthday, month })}
        />
        <InputGroupInput
          {...attributes}
          aria-label={t("contacts.birthday.year")}
          placeholder={t("contacts.birthday.yearPlaceholder")}
          inputMode="numeric"
          autoComplete="off"
          maxLength={4}
          className="min-w-15 px-2.5 text-sm"
          value={birthday.year}
          onChange={({ target }) => onChange({ ...birthday, year: normalizeTypedCode(target.value) })}
        />
        <IconButton
          icon={X}
          label={t("contacts.birthday.clear")}
          aria-disabled={isBirthdayEmpty(birthday)}
          variant="ghost"
          size="icon-sm"
          className="text-faint"
          iconClassName="size-3.5"
          onClick={() => onChange(emptyBirthday)}
        />
      </InputGroup>
      {error ? (
        <FieldError id={noteId} className="message-motion mt-1.5">
          {error}
        </FieldError>
      ) : (
        <p id={noteId} className="mt-1.5 text-faint text-xs">
          {t("contacts.birthday.hint")}
        </p>
      )}
    </CardGroup>
  );
}
