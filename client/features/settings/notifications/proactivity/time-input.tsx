import type { ComponentProps } from "react";
import { TextInput } from "~/client/ui/input";
import { settingsChoiceClass } from "~/client/ui/settings-layout";
import { useSavedWhenLeft } from "~/client/ui/use-saved-when-left";

interface TimeInputProps extends Omit<ComponentProps<typeof TextInput>, "type" | "value" | "onChange"> {
  value: string;
  onChange: (time: string) => Promise<boolean>;
}

/**
 * A time of day. Its numbers are typed one after the other, and each makes another time: what counts is the one that
 * stands there when the user goes on. One that was left unfinished doesn't.
 */
export function TimeInput({ value, onChange, ...props }: TimeInputProps) {
  const field = useSavedWhenLeft(value, async (time) => time === "" || onChange(time));
  return <TextInput {...props} {...field} type="time" className={settingsChoiceClass} />;
}
