import { OTPInput, OTPInputContext } from "input-otp";
import { type ClipboardEvent, type ComponentProps, type MouseEvent, use, useEffect, useRef } from "react";
import { type Control, type FieldPath, type FieldValues, useController } from "react-hook-form";
import { mergeClasses } from "./classes";
import { Field, FieldError, FieldLabel, useFieldIds } from "./field";
import { normalizePastedCode, normalizeTypedCode, oneTimeCodePattern } from "./one-time-code";

interface OtpCodeFieldProps<Values extends FieldValues> {
  control: Control<Values>;
  name: FieldPath<Values>;
  length: number;
  label: string;
  /** Keeps the label for assistive technology only. */
  hideLabel?: boolean;
  error?: string | null;
  /** A new key makes the same message appear, and be announced, afresh. */
  errorKey?: string | number;
  onComplete?: () => void;
  readOnly?: boolean;
  /** Large cells share the whole width. */
  controlSize?: "default" | "lg";
}

export function OtpCodeField<Values extends FieldValues>({
  control,
  name,
  length,
  label,
  hideLabel = false,
  error,
  errorKey,
  onComplete,
  readOnly,
  controlSize = "default",
}: OtpCodeFieldProps<Values>) {
  const { isInvalid, fieldProps, labelProps, controlProps, errorProps } = useFieldIds(error);
  const { field } = useController({ control, name });
  const value: unknown = field.value;
  const code = typeof value === "string" ? value : "";
  const isFull = code.length === length;
  const inputRef = useRef<HTMLInputElement>(null);

  // A code that was sent and stays was refused, and the next one is typed over it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the answer is there
  useEffect(() => {
    if (!readOnly && isFull && document.activeElement === inputRef.current) inputRef.current?.select();
  }, [readOnly]);

  /** The first press selects a full field as a whole, the next one a single cell. */
  function focusByPress(event: MouseEvent<HTMLInputElement>): void {
    if (!isFull || document.activeElement === event.currentTarget) return;
    event.preventDefault();
    event.currentTarget.focus();
  }

  /** A whole code takes the place of whatever was typed. */
  function pasteWholeCode(event: ClipboardEvent): void {
    const pasted = normalizePastedCode(event.clipboardData.getData("text/plain"));
    if (readOnly || pasted.length < length) return;
    event.preventDefault();
    event.stopPropagation();
    field.onChange(pasted.slice(0, length));
    // Otherwise the field itself sees that it became full.
    if (isFull) onComplete?.();
  }

  return (
    <Field {...fieldProps}>
      <FieldLabel {...labelProps} className={hideLabel ? "sr-only" : undefined}>
        {label}
      </FieldLabel>
      <OTPInput
        {...controlProps}
        ref={(input) => {
          inputRef.current = input;
          field.ref(input);
        }}
        name={field.name}
        value={code}
        onChange={(typed) => field.onChange(normalizeTypedCode(typed))}
        onMouseDown={focusByPress}
        onFocus={(event) => isFull && event.currentTarget.select()}
        onPasteCapture={pasteWholeCode}
        onBlur={field.onBlur}
        onComplete={onComplete}
        readOnly={readOnly}
        maxLength={length}
        inputMode="numeric"
        autoComplete="one-time-code"
        pattern={oneTimeCodePattern}
        pasteTransformer={normalizePastedCode}
        pushPasswordManagerStrategy="none"
        noScriptCSSFallback={null}
        // The cells show what was typed; the field itself stays unseen, whatever colours the user has chosen.
        className="forced-color-adjust-none"
        containerClassName={controlSize === "lg" ? "w-full" : "w-fit"}
      >
        <div dir="ltr" data-size={controlSize} className="group/otp flex w-full items-center">
          {Array.from({ length }, (_, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its place
            <OtpSlot key={index} index={index} aria-invalid={controlProps["aria-invalid"]} />
          ))}
        </div>
      </OTPInput>
      {isInvalid && <FieldError key={errorKey} {...errorProps} className="message-motion" />}
    </Field>
  );
}

interface OtpSlotProps extends ComponentProps<"div"> {
  index: number;
}

function OtpSlot({ index, className, ...props }: OtpSlotProps) {
  const slot = use(OTPInputContext).slots[index];
  return (
    <div
      data-slot="input-otp-slot"
      data-active={slot?.isActive ?? false}
      className={mergeClasses(
        "relative flex size-8 items-center justify-center border-border-control border-y border-e bg-field",
        "font-medium text-base text-foreground tabular-nums transition-colors duration-fast",
        "group-data-[size=lg]/otp:h-input-h group-data-[size=lg]/otp:flex-1 group-data-[size=lg]/otp:text-xl",
        "first:rounded-s-md first:border-s last:rounded-e-md aria-invalid:border-destructive",
        "data-[active=true]:z-10 data-[active=true]:outline-3 data-[active=true]:outline-ring-focus",
        "aria-invalid:data-[active=true]:outline-destructive",
        className,
      )}
      {...props}
    >
      {slot?.char}
      {slot?.hasFakeCaret && <span className="absolute h-4 w-px animate-caret bg-foreground" />}
    </div>
  );
}
