/*
 * Renders two of the card's dropdown lines, the keep-in-touch rhythm and the contact's language,
 * through one shared ChoiceField. That component hands CardField's control attributes to an
 * OptionSelect and puts a muted remark beside it. Choices arrive as plain strings: the rhythm
 * field narrows them back to its own type, and the language field passes them on unchanged.
 * Neither holds the chosen value, so the caller has to feed each choice back in.
 */
import type { ReactNode } from "react";
import { KeepInTouchRhythm } from "~/client/api/value-sets";
import { languageDisplayName } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { OptionSelect } from "~/client/ui/option-select";
import type { Contact } from "../contacts-api";
import { CardField } from "./card-line";
import { contactLanguageAuto, contactLanguages } from "./contact-values";
import { useLastInTouchText } from "./last-in-touch";

interface ChoiceFieldProps {
  label: string;
  help?: string;
  value: string;
  options: readonly (readonly [value: string, text: string])[];
  /** What belongs to the choice, beside it. */
  aside: ReactNode;
  onChange: (value: string) => void;
}

function ChoiceField({ label, help, value, options, aside, onChange }: ChoiceFieldProps) {
  return (
    <CardField label={label} help={help}>
      {(control) => (
        <div className="flex flex-wrap items-center gap-x-2.5 gap-y-1.5">
          <OptionSelect
            {...control}
            value={value}
            options={options}
            className="min-w-28 data-[size=default]:h-9"
            onChange={onChange}
          />
          <span className="text-muted text-subtitle">{aside}</span>
        </div>
      )}
    </CardField>
  );
}

interface KeepInTouchFieldProps {
  value: KeepInTouchRhythm;
  lastInTouch: Contact["last_in_touch"] | undefined;
  onChange: (rhythm: KeepInTouchRhythm) => void;
}

export function KeepInTouchField({ value, lastInTouch, onChange }: KeepInTouchFieldProps) {
  const { t } = useTranslation("memory");
  // The chosen string is looked up among KeepInTouchRhythm's options, which gives it back its
  // type. One that matches none reports the current value again.
  return (
    <ChoiceField
      label={t("contacts.keepInTouch.label")}
      help={t("contacts.keepInTouch.hint")}
      value={value}
      options={KeepInTouchRhythm.options.map(
        (rhythm) => [rhythm, t(`contacts.keepInTouch.rhythms.${rhythm}`)] as const,
      )}
      aside={useLastInTouchText(lastInTouch)}
      onChange={(chosen) => onChange(KeepInTouchRhythm.options.find((rhythm) => rhythm === chosen) ?? value)}
    />
  );
}

interface ContactLanguageFieldProps {
  value: string;
  /** The one that is stored, which may be none of those that are offered. */
  stored: string;
  onChange: (language: string) => void;
}

export function ContactLanguageField({ value, stored, onChange }: ContactLanguageFieldProps) {
  const { t, language } = useTranslation("memory");
  // The Set keeps the stored code selectable without listing it twice: a stored "pt" follows the
  // six offered ones as a seventh, and a stored "fr" adds nothing. A stored "auto" is filtered out
  // again, because the options put it first with a text of its own.
  const codes = [...new Set([...contactLanguages, stored])].filter((code) => code !== contactLanguageAuto);
  return (
    <ChoiceField
      label={t("contacts.language.label")}
      value={value}
      options={[
        [contactLanguageAuto, t("contacts.language.auto")],
        ...codes.map((code) => [code, languageDisplayName(code, language)] as const),
      ]}
      aside={value === contactLanguageAuto && t("contacts.language.autoHint")}
      onChange={onChange}
    />
  );
}
