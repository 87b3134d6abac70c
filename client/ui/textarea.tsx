import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";
import { controlSurfaceClass } from "./input";

const growsByItself = () => CSS.supports("field-sizing", "content");

function growToContent(field: HTMLTextAreaElement) {
  field.style.height = "auto";
  field.style.height = `${field.scrollHeight + field.offsetHeight - field.clientHeight}px`;
}

/** A text field of several lines that is as high as its text. */
export function Textarea({ className, onInput, ...props }: ComponentProps<"textarea">) {
  return (
    <textarea
      data-slot="textarea"
      onInput={(event) => {
        if (!growsByItself()) growToContent(event.currentTarget);
        onInput?.(event);
      }}
      className={mergeClasses(
        controlSurfaceClass,
        "field-sizing-content min-h-16 w-full resize-none px-3 py-2.5 leading-normal",
        className,
      )}
      {...props}
    />
  );
}
