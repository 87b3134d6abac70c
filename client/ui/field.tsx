/*
 * Draws the parts of a form field and ties them together for assistive technology. useFieldIds
 * derives related ids from one base and returns a bundle of props for each part, which the caller
 * spreads onto the wrapper, label, control, help and error. Styling passes down through the tree
 * instead: Field is a named CSS group, and the label parts react to its data attributes. The error
 * text goes from the hook as a list of items to FieldError, which turns it into one line, a bullet
 * list or nothing.
 */
import { Label as LabelPrimitive } from "radix-ui";
import { type ComponentProps, type ReactNode, useId } from "react";
import { mergeClasses } from "./classes";

interface FieldErrorItem {
  message?: string;
}

/** Ties a label, its control, its help and its error text together. */
export function useFieldIds(error?: string | null, help?: ReactNode) {
  // Every other id is built from this one, so two fields on a page can't clash and the references
  // hold from one render to the next.
  const id = useId();
  // Null, undefined and the empty string all count as no error.
  const isInvalid = typeof error === "string" && error !== "";
  const errorId = `${id}-error`;
  const helpId = `${id}-help`;
  // With the id "a", an error and a help text, the control is described by "a-error a-help"; with
  // help alone, by "a-help". With neither, the joined string is empty and becomes undefined, so
  // that React leaves the attribute out. The same goes for the two invalid marks, which are either
  // true or absent.
  return {
    isInvalid,
    fieldProps: { "data-invalid": isInvalid || undefined },
    labelProps: { htmlFor: id },
    controlProps: {
      id,
      "aria-invalid": isInvalid || undefined,
      "aria-describedby": [isInvalid && errorId, help && helpId].filter(Boolean).join(" ") || undefined,
    },
    helpProps: { id: helpId, children: help },
    errorProps: { id: errorId, errors: [{ message: error ?? undefined }] satisfies FieldErrorItem[] },
  };
}

/**
 * React writes a boolean data attribute as the text "true" or "false", so both forms reach the CSS
 * selectors alike.
 */
interface FieldProps extends ComponentProps<"div"> {
  "data-invalid"?: boolean | "true" | "false";
  "data-disabled"?: boolean | "true" | "false";
}

/**
 * The class "group/field" is what lets labels inside react to data-disabled, so it has to stay on
 * this element.
 */
export function Field({ className, ...props }: FieldProps) {
  return (
    <div
      data-slot="field"
      className={mergeClasses("group/field flex w-full flex-col gap-2", className)}
      {...props}
    />
  );
}

export function Label({ className, ...props }: ComponentProps<typeof LabelPrimitive.Root>) {
  return (
    <LabelPrimitive.Root
      className={mergeClasses(
        "flex w-fit select-none items-center gap-2 font-medium text-foreground text-sm leading-snug",
        className,
      )}
      {...props}
    />
  );
}

/**
 * Takes effect only below an element that has the class "group/field" and data-disabled="true".
 */
const fadesWithField = "group-data-[disabled=true]/field:opacity-50";

/**
 * An ordinary label, until a Field is its direct child. Then the has-[>[data-slot=field]] classes
 * turn it into a full-width bordered card, which is highlighted while something in it has
 * data-state="checked". A wrapper between the two would switch the card look off.
 */
export function FieldLabel({ className, ...props }: ComponentProps<typeof Label>) {
  return (
    <Label
      data-slot="field-label"
      className={mergeClasses(
        fadesWithField,
        "group/field-label has-[>[data-slot=field]]:w-full has-[>[data-slot=field]]:flex-col",
        "has-[>[data-slot=field]]:items-stretch has-[>[data-slot=field]]:rounded-xl has-[>[data-slot=field]]:border",
        "has-[>[data-slot=field]]:border-border-default has-[>[data-slot=field]]:transition-colors *:data-[slot=field]:p-4",
        "has-[>[data-slot=field]]:hover:border-border-strong",
        "has-[>[data-slot=field]]:has-data-[state=checked]:border-nav-active-border has-[>[data-slot=field]]:has-data-[state=checked]:bg-nav-active-bg",
        "outline-ring-focus has-[>[data-slot=field]]:has-focus-visible:outline-2",
        className,
      )}
      {...props}
    />
  );
}

/** A title line inside a choice card, where the card itself is the label. */
export function FieldTitle({ className, ...props }: ComponentProps<"div">) {
  // This is a div because HTML allows no label inside another label. It shares the data-slot of
  // FieldLabel, so selectors for that slot match both.
  return (
    <div
      data-slot="field-label"
      className={mergeClasses(
        fadesWithField,
        "flex w-fit items-center gap-2 font-medium text-foreground text-sm leading-snug",
        className,
      )}
      {...props}
    />
  );
}

/**
 * Takes helpProps from useFieldIds: the id must end up on this element for aria-describedby to
 * find it.
 */
export function FieldDescription({ className, ...props }: ComponentProps<"p">) {
  return (
    <p
      data-slot="field-description"
      className={mergeClasses(
        "font-normal text-muted text-subtitle [&>a:hover]:text-primary [&>a]:underline [&>a]:underline-offset-4",
        className,
      )}
      {...props}
    />
  );
}

interface FieldErrorProps extends ComponentProps<"div"> {
  /**
   * Undefined entries and entries without a message are skipped.
   */
  errors?: (FieldErrorItem | undefined)[];
}

/**
 * Children go before errors, but only null or undefined children let the errors through. An empty
 * string as children therefore draws nothing, even when there are errors.
 */
export function FieldError({ errors, children, className, ...props }: FieldErrorProps) {
  const content = children ?? fieldErrorContent(errors ?? []);
  // Without content there is no element at all, so no empty alert stands in the page or adds a gap
  // to the field.
  if (!content) return null;
  return (
    <div
      role="alert"
      data-slot="field-error"
      className={mergeClasses("text-pretty text-danger-text text-subtitle", className)}
      {...props}
    >
      {content}
    </div>
  );
}

function fieldErrorContent(errors: (FieldErrorItem | undefined)[]): ReactNode {
  // An empty or absent message becomes an empty array, which flatMap drops. The Set then keeps the
  // first of equal texts in their order: "Too short", undefined, "Too short", "No digit" gives two
  // messages. Being unique, they can serve as list keys below.
  const messages = [...new Set(errors.flatMap((error) => error?.message || []))];
  // No message gives undefined, on which FieldError draws nothing; a single one stands as plain
  // text without a bullet.
  if (messages.length <= 1) return messages[0];
  return (
    <ul className="ms-4 flex list-disc flex-col gap-1">
      {messages.map((message) => (
        <li key={message}>{message}</li>
      ))}
    </ul>
  );
}
