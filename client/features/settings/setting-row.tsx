import type { LucideIcon } from "lucide-react";
import type { ComponentProps } from "react";
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "~/client/ui/badge";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";
import { SettingsField, SettingsRow } from "~/client/ui/settings-layout";
import { Switch } from "~/client/ui/switch";

type SettingsText = KeyIn<"settings">;

export interface Choice<Value> {
  value: Value;
  text: SettingsText;
  /** What choosing it means. It stands in the row while this is the choice. */
  hint?: SettingsText;
  icon?: LucideIcon;
}

export type SettingControl<Value> =
  { kind: "switch"; on: Value; off: Value } | { kind: "select" | "pills"; choices: readonly Choice<Value>[] };

/** The control of a setting that is true or false. */
export const onOff = { kind: "switch", on: true, off: false } as const;

export interface SettingTexts {
  label: SettingsText;
  hint?: SettingsText;
  badge?: SettingsText;
}

/** One entry of a table of settings. A value that may be absent is null in its control. */
export type SettingEntry<Values> = SettingTexts & {
  /** Whether the setting counts beside the others. It can't be changed while it doesn't. */
  needs?: (values: Values) => boolean;
} & {
    [Name in keyof Values]-?: { name: Name; control: SettingControl<NonNullable<Values[Name]> | null> };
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
  if (control.kind === "pills") {
    return (
      <SettingsRow {...texts}>
        <ChoicePills {...{ label, value, isDisabled, onChange }} choices={control.choices} />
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
export function ChoiceSelect<Value>({ value, choices, onChange, ...triggerProps }: ChoiceSelectProps<Value>) {
  const { t } = useTranslation("settings");
  function choose(key: string): void {
    const chosen = choices.find((choice) => String(choice.value) === key);
    if (chosen) onChange(chosen.value);
  }
  return (
    <Select value={String(value)} onValueChange={choose}>
      <SelectTrigger {...triggerProps}>
        <SelectValue />
      </SelectTrigger>
      <SelectContent position="popper" align="end">
        {choices.map((choice) => (
          <SelectItem key={String(choice.value)} value={String(choice.value)}>
            {t(choice.text)}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  );
}

interface ChoicePillsProps<Value> {
  label: string;
  value: Value;
  choices: readonly Choice<Value>[];
  isDisabled?: boolean | undefined;
  onChange: (value: Value) => void;
}

function ChoicePills<Value>({ label, value, choices, isDisabled, onChange }: ChoicePillsProps<Value>) {
  const { t } = useTranslation("settings");
  return (
    <SegmentedGroup label={label}>
      {choices.map((choice) => (
        <NavPill
          key={String(choice.value)}
          active={choice.value === value}
          disabled={isDisabled}
          onClick={() => choice.value !== value && onChange(choice.value)}
        >
          {choice.icon && <choice.icon aria-hidden strokeWidth={1.75} />}
          {t(choice.text)}
        </NavPill>
      ))}
    </SegmentedGroup>
  );
}
