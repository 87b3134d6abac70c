import type { LucideIcon } from "lucide-react";
import type { ComponentProps } from "react";
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "~/client/ui/badge";
import { mergeClasses } from "~/client/ui/classes";
import { Label } from "~/client/ui/field";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { RadioGroup, RadioGroupItem } from "~/client/ui/radio-group";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";
import { SettingsField, SettingsRow, settingsChoiceClass } from "~/client/ui/settings-layout";
import { Switch } from "~/client/ui/switch";

type SettingsText = KeyIn<"settings">;

export interface Choice<Value> {
  value: Value;
  text: SettingsText;
  /** What choosing it means. It stands in the row while this is the choice. */
  hint?: SettingsText;
  icon?: LucideIcon;
  /** How a choice is called where its text doesn't say it. */
  name?: SettingsText;
}

type SettingControl<Value> =
  | { kind: "switch"; on: Value; off: Value }
  | { kind: "select" | "pills" | "radio"; choices: readonly Choice<Value>[] };

/** The control of a setting that is true or false. */
export const onOff = { kind: "switch", on: true, off: false } as const;

interface SettingTexts {
  label: SettingsText;
  hint?: SettingsText;
  badge?: SettingsText;
}

/** As a control has it: a value that may be absent is null there. */
type Chosen<Value> = undefined extends Value ? NonNullable<Value> | null : Value;

/** One entry of a table of settings. */
export type SettingEntry<Values> = SettingTexts & {
  /** Whether the setting counts beside the others. It can't be changed while it doesn't. */
  needs?: (values: Values) => boolean;
} & {
    [Name in keyof Values]-?: { name: Name; control: SettingControl<Chosen<Values[Name]>> };
  }[keyof Values];

interface SettingRowProps<Value> extends SettingTexts {
  control: SettingControl<Value>;
  value: Value;
  /** Only for what can't be changed at all: a control that went dead while it saves would lose the focus. */
  isDisabled?: boolean;
  onChange: (value: Value) => void;
}

/** A setting with its control, in the settings' own look. */
export function SettingRow<Value>({
  label: labelKey,
  hint,
  badge,
  control,
  value,
  isDisabled,
  onChange,
}: SettingRowProps<Value>) {
  const { t } = useTranslation("settings");
  const label = t(labelKey);
  const chosen = control.kind === "switch" ? undefined : control.choices.find((one) => one.value === value);
  const description = chosen?.hint ?? hint;
  const texts = {
    label,
    description: description && t(description),
    badge: badge && <Badge variant="secondary">{t(badge)}</Badge>,
  };
  if (control.kind === "pills" || control.kind === "radio") {
    const Choices = control.kind === "pills" ? ChoicePills : ChoiceRadios;
    return (
      <SettingsRow {...texts}>
        <Choices {...{ label, value, isDisabled, onChange }} choices={control.choices} />
      </SettingsRow>
    );
  }
  return (
    <SettingsField {...texts}>
      {(attributes) =>
        control.kind === "switch" ? (
          <Switch
            {...attributes}
            checked={value === control.on}
            disabled={isDisabled}
            onCheckedChange={(isOn) => onChange(isOn ? control.on : control.off)}
          />
        ) : (
          <ChoiceSelect
            {...attributes}
            value={value}
            choices={control.choices}
            disabled={isDisabled}
            onChange={onChange}
          />
        )
      }
    </SettingsField>
  );
}

interface ChoiceSelectProps<Value> extends Omit<ComponentProps<typeof SelectTrigger>, "value" | "onChange"> {
  value: Value;
  choices: readonly Choice<Value>[];
  onChange: (value: Value) => void;
}

/** A list to choose from, as wide as its text. */
export function ChoiceSelect<Value>({ choices, ...props }: ChoiceSelectProps<Value>) {
  const { t } = useTranslation("settings");
  return <TextSelect {...props} choices={choices.map(({ value, text }) => ({ value, text: t(text) }))} />;
}

interface TextSelectProps<Value> extends Omit<ChoiceSelectProps<Value>, "choices"> {
  /** The note stands beside a choice in the list alone. */
  choices: readonly { value: Value; text: string; note?: string | false }[];
}

/** The same for choices whose texts are made, such as times. */
export function TextSelect<Value>({
  value,
  choices,
  onChange,
  className,
  ...triggerProps
}: TextSelectProps<Value>) {
  const chosenText = choices.find((choice) => choice.value === value)?.text;
  return (
    <Select value={String(value)} onValueChange={chooser(choices, onChange)}>
      <SelectTrigger className={mergeClasses(settingsChoiceClass, className)} {...triggerProps}>
        <SelectValue>{chosenText}</SelectValue>
      </SelectTrigger>
      <SelectContent position="popper" align="end">
        {choices.map(({ value: choice, text, note }) => (
          <SelectItem key={String(choice)} value={String(choice)}>
            {text}
            {note && <span className="ms-2 text-faint">{note}</span>}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  );
}

interface FewChoicesProps<Value> {
  label: string;
  value: Value;
  choices: readonly Choice<Value>[];
  isDisabled?: boolean | undefined;
  onChange: (value: Value) => void;
}

function ChoicePills<Value>({ label, value, choices, isDisabled, onChange }: FewChoicesProps<Value>) {
  const { t } = useTranslation("settings");
  return (
    <SegmentedGroup label={label}>
      {choices.map((choice) => (
        <NavPill
          key={String(choice.value)}
          active={choice.value === value}
          disabled={isDisabled}
          aria-label={choice.name && t(choice.name)}
          onClick={() => choice.value !== value && onChange(choice.value)}
        >
          {choice.icon && <choice.icon aria-hidden strokeWidth={1.75} />}
          {t(choice.text)}
        </NavPill>
      ))}
    </SegmentedGroup>
  );
}

function ChoiceRadios<Value>({ label, value, choices, isDisabled, onChange }: FewChoicesProps<Value>) {
  const { t } = useTranslation("settings");
  return (
    <RadioGroup
      aria-label={label}
      value={String(value)}
      disabled={isDisabled}
      onValueChange={chooser(choices, onChange)}
      className="flex flex-wrap gap-x-5 gap-y-2"
    >
      {choices.map((choice) => (
        <Label key={String(choice.value)} className="font-normal">
          <RadioGroupItem value={String(choice.value)} />
          {t(choice.text)}
        </Label>
      ))}
    </RadioGroup>
  );
}

/** Lists know their choices by a text. */
const chooser =
  <Value,>(choices: readonly { value: Value }[], onChange: (value: Value) => void) =>
  (key: string) => {
    const chosen = choices.find(({ value }) => String(value) === key);
    if (chosen) onChange(chosen.value);
  };
