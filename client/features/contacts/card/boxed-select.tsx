import type { ComponentProps } from "react";
import { focusRingInsideClass, mergeClasses } from "~/client/ui/classes";
import { OptionSelect } from "~/client/ui/option-select";

/** A choice within an `InputGroup`, whose box it shares with the other controls. */
export function BoxedSelect<Value extends string>({
  className,
  ...props
}: ComponentProps<typeof OptionSelect<Value>>) {
  return (
    <OptionSelect
      {...props}
      className={mergeClasses(
        "shrink-0 rounded-none border-0 border-border-default data-[size=default]:h-full aria-invalid:ring-0",
        focusRingInsideClass,
        className,
      )}
    />
  );
}
