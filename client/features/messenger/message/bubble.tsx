import { Forward } from "lucide-react";
import { type ReactNode, useId, useState } from "react";
import { formatTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerMessage } from "~/client/shared/chats/chats-api";
import { focusRingClass, mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { rowFocusMark } from "~/client/ui/list-row";

interface BubbleProps {
  /** Stands at the end's side, as what the user wrote does. */
  own: boolean;
  /** Without a ground of its own, as a sticker. */
  bare?: boolean;
  /** Small buttons, made once one is at the message. */
  actions?: (() => ReactNode) | undefined;
  className?: string;
  children: ReactNode;
}

/** What one message stands in. Arrow keys lead to it, and from there the Tab key to its actions. */
export function Bubble({ own, bare = false, actions, className, children }: BubbleProps) {
  const id = useId();
  const [wasVisited, setVisited] = useState(false);
  const visit = () => setVisited(true);
  return (
    <div
      {...rowFocusMark}
      onPointerEnter={visit}
      onFocusCapture={visit}
      className={mergeClasses("group/row relative flex gap-1.5 pb-1.5", own && "flex-row-reverse")}
    >
      <article
        id={id}
        aria-labelledby={id}
        tabIndex={-1}
        data-slot="list-row-control"
        className={mergeClasses(
          focusRingClass,
          "max-w-[80%] rounded-2xl text-base leading-normal md:text-sm md:leading-normal",
          !bare && "px-3.5 py-2",
          !bare && (own ? "rounded-ee-sm bg-chat-user" : "rounded-es-sm bg-surface-assistant"),
          className,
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

export function SenderName({ children }: { children: string }) {
  return (
    <p className="truncate font-semibold text-foreground/85 text-subtitle">
      <bdi>{children}</bdi>
    </p>
  );
}

export function ForwardedFrom({ name }: { name: string }) {
  const { t } = useTranslation("messenger");
  return (
    <p className="flex items-center gap-1.5 text-muted text-subtitle">
      <Forward aria-hidden className={mergeClasses("size-3.5 shrink-0", rtlMirrorClass)} />
      <span className="min-w-0 truncate">{t("chat.forwardedFrom", { name })}</span>
    </p>
  );
}

/** When a message was written, and whether it was changed since. */
export function MessageStamp({ message, className }: { message: MessengerMessage; className?: string }) {
  const { t } = useTranslation("messenger");
  return (
    <span
      className={mergeClasses(
        "whitespace-nowrap text-faint text-xs tabular-nums",
        message.out && "text-muted",
        className,
      )}
    >
      {message.edited && `${t("chat.edited")} `}
      <time dateTime={message.date}>{formatTime(message.date)}</time>
    </span>
  );
}
