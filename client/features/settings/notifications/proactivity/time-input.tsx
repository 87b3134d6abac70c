import { type ComponentProps, useEffect, useEffectEvent, useState } from "react";
import { TextInput } from "~/client/ui/input";
import { settingsChoiceClass } from "~/client/ui/settings-layout";

interface TimeInputProps extends Omit<ComponentProps<typeof TextInput>, "type" | "value" | "onChange"> {
  value: string;
  onChange: (time: string) => void;
}

/**
 * A time of day. Its numbers are typed one after the other, and each makes another time: what counts is the one that
 * stands there when the user goes on. One that was left unfinished doesn't.
 */
export function TimeInput({ value, onChange, ...props }: TimeInputProps) {
  const [typed, setTyped] = useState<string | null>(null);
  function take(): void {
    setTyped(null);
    if (typed && typed !== value) onChange(typed);
  }
  // Escape closes the settings from within the field, which then goes without being left.
  const takeLast = useEffectEvent(take);
  useEffect(() => () => takeLast(), []);
  return (
    <TextInput
      {...props}
      type="time"
      className={settingsChoiceClass}
      value={typed ?? value}
      onChange={({ target }) => setTyped(target.value)}
      onBlur={take}
      onKeyDown={({ key }) => key === "Enter" && take()}
    />
  );
}
