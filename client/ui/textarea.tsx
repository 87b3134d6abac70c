import { type ComponentProps, useImperativeHandle, useLayoutEffect, useRef } from "react";
import { mergeClasses } from "./classes";
import { controlSurfaceClass } from "./input";

const growsByItself = () => CSS.supports("field-sizing", "content");

function growToContent(field: HTMLTextAreaElement | null) {
  if (!field || growsByItself()) return;
  field.style.height = "0";
  field.style.height = `${field.scrollHeight + field.offsetHeight - field.clientHeight}px`;
}

/** A bare text field of several lines that is as high as its text, whoever has written it. */
export function GrowingField({ ref, className, onInput, ...props }: ComponentProps<"textarea">) {
  const field = useRef<HTMLTextAreaElement>(null);
  useImperativeHandle<HTMLTextAreaElement | null, HTMLTextAreaElement | null>(ref, () => field.current, []);
  useLayoutEffect(() => growToContent(field.current));
  return (
    <textarea
      ref={field}
      onInput={(event) => {
        growToContent(event.currentTarget);
        onInput?.(event);
      }}
      className={mergeClasses("field-sizing-content resize-none", className)}
      {...props}
    />
  );
}

/** A text field of several lines with a box of its own, which has room for some before anything is written. */
export function Textarea({ rows = 2, className, ...props }: ComponentProps<"textarea">) {
  return (
    <GrowingField
      data-slot="textarea"
      style={{ "--rows": rows }}
      className={mergeClasses(
        controlSurfaceClass,
        "min-h-[calc(var(--rows)*1lh+1.375rem)] w-full px-3 py-2.5 leading-normal",
        className,
      )}
      {...props}
    />
  );
}
