import { ArrowUp } from "lucide-react";
import type { ComponentProps, KeyboardEvent } from "react";
import type { ButtonProps } from "./button";
import { mergeClasses } from "./classes";
import { IconButton } from "./icon-button";

/** Where one writes a message: the field with its tools around it. */
export function ComposerBox({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      className={mergeClasses(
        "relative rounded-3xl border border-border-default bg-surface-raised transition-shadow duration-base",
        "has-[textarea:focus]:border-primary/60 has-[textarea:focus]:shadow-[0_0_0_4px_var(--color-nav-active-bg)]",
        className,
      )}
      {...props}
    />
  );
}

interface SendButtonProps extends Omit<ButtonProps, "variant" | "size"> {
  label: string;
  /** There is something to send. */
  ready: boolean;
}

export function SendButton({ ready, ...props }: SendButtonProps) {
  return (
    <IconButton
      icon={ArrowUp}
      variant={ready ? "default" : "secondary"}
      size="icon-md"
      className="rounded-full"
      aria-disabled={!ready}
      {...props}
    />
  );
}

/** While a word is being composed, Enter takes the word. 229 is how some input methods say that they do. */
export const isComposingWord = ({ nativeEvent, keyCode }: KeyboardEvent): boolean =>
  nativeEvent.isComposing || keyCode === 229;

/** Enter sends; with Shift it begins a new line. */
export const isSendKey = (event: KeyboardEvent): boolean =>
  event.key === "Enter" && !event.shiftKey && !isComposingWord(event);
