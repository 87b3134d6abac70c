/*
 * Puts a labelled password input together with a button over its end that switches between hidden
 * and plain text. LabelledField passes props to a render function, which spreads them on the input
 * first; the caller's props and the form registration follow, and win where names meet.
 */
import { Eye, EyeOff } from "lucide-react";
import { type ComponentProps, useState } from "react";
import type { UseFormRegisterReturn } from "react-hook-form";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "./classes";
import { IconButton } from "./icon-button";
import { latinInputClass, TextInput } from "./input";
import { LabelledField } from "./labelled-field";

interface PasswordFieldProps {
  label: string;
  error?: string | null;
  required?: boolean;
  /**
   * Spread last, so that its name, ref and handlers connect the input to react-hook-form. No value
   * is passed here besides it.
   */
  registration?: UseFormRegisterReturn;
  /**
   * Mandatory, because it tells browsers and password managers what to offer: "current-password"
   * asks for a saved one, "new-password" for a fresh one.
   */
  autoComplete: ComponentProps<"input">["autoComplete"];
  placeholder?: string;
  readOnly?: boolean;
  /**
   * Also decides how much padding keeps the text clear of the button: on the right, or on the left
   * in right-to-left pages.
   */
  controlSize?: "default" | "lg";
}

/** A password that can be shown while it is typed. */
export function PasswordField({
  label,
  error,
  registration,
  controlSize = "lg",
  ...inputProps
}: PasswordFieldProps) {
  const { t } = useTranslation("auth");
  // Only the input's type, the icon and the button's label depend on this. It starts hidden again
  // with each new mount.
  const [isShown, setShown] = useState(false);
  return (
    <LabelledField label={label} error={error}>
      {(control) => (
        <div className="relative">
          <TextInput
            {...control}
            type={isShown ? "text" : "password"}
            controlSize={controlSize}
            className={mergeClasses(
              latinInputClass,
              // Physical sides: what is typed runs from left to right even where the button stands on the left.
              "data-[size=lg]:pr-12 rtl:data-[size=lg]:pr-4 rtl:data-[size=lg]:pl-12",
              "md:data-[size=default]:h-9 data-[size=default]:pr-10 rtl:data-[size=default]:pr-3 rtl:data-[size=default]:pl-10",
            )}
            {...inputProps}
            {...registration}
          />
          <IconButton
            icon={isShown ? EyeOff : Eye}
            label={t(isShown ? "passwordToggle.hide" : "passwordToggle.show")}
            variant="ghost"
            size="icon-sm"
            className="absolute end-2 top-1/2 -translate-y-1/2 text-muted"
            onClick={() => setShown(!isShown)}
          />
        </div>
      )}
    </LabelledField>
  );
}
