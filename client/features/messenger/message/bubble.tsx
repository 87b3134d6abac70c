import { type ReactNode, useId, useState } from "react";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { rowFocusMark } from "~/client/ui/list-row";

const looks = {
  text: "px-3.5 py-2",
  /** What is written keeps its distance from the edge, the picture fills the rest. */
  picture: [
    "p-1 [&>:not([data-slot=bubble-media])]:mx-2.5 [&>[data-slot=bubble-media]+*]:mt-1.5",
    "[&>:not([data-slot=bubble-media]):first-child]:mt-1 [&>:not([data-slot=bubble-media]):last-child]:my-1",
  ],
  /** A sticker stands in the chat by itself. */
  bare: "bg-transparent p-0",
};

interface BubbleProps {
  /** Stands at the end's side, as what the user wrote does. */
  own: boolean;
  look: keyof typeof looks;
  /** Said before the message where only its side shows who wrote it. */
  author: string | undefined;
  /** Small buttons beside it, made once one is there. */
  actions: (() => ReactNode) | undefined;
  children: ReactNode;
}

/** What one message stands in. Arrow keys lead to it, and from there the Tab key to its actions. */
export function Bubble({ own, look, author, actions, children }: BubbleProps) {
  const id = useId();
  const [wasVisited, setVisited] = useState(false);
  const visit = () => setVisited(true);
  return (
    <div
      {...rowFocusMark}
      onPointerEnter={visit}
      onFocusCapture={visit}
      className={mergeClasses("group/row flex gap-1.5 pb-1.5", own && "flex-row-reverse")}
    >
      <span id={`${id}-author`} hidden>
        {author}
      </span>
      <article
        id={id}
        aria-labelledby={`${id}-author ${id}`}
        tabIndex={-1}
        data-slot="list-row-control"
        data-focus-next
        className={mergeClasses(
          focusRingClass,
          "min-w-0 max-w-[80%] rounded-2xl text-base leading-normal md:text-sm md:leading-normal",
          own ? "rounded-ee-sm bg-chat-user" : "rounded-es-sm bg-surface-assistant",
          looks[look],
        )}
      >
        {children}
      </article>
      {wasVisited && actions && (
        <div
          className={mergeClasses(
            "invisible flex min-w-0 flex-1 flex-wrap content-center",
            "group-hover/row:visible group-data-focused/row:visible has-aria-expanded:visible",
            "pointer-coarse:group-focus-within/row:visible",
            own && "justify-end",
          )}
        >
          {actions()}
        </div>
      )}
    </div>
  );
}
