import type { ComponentProps } from "react";
import { mergeClasses } from "~/client/ui/classes";

/** What a message of the user stands in. It is paler until it is on its way. */
export function UserBubble({ queued, className, ...props }: ComponentProps<"div"> & { queued: boolean }) {
  return (
    <div
      className={mergeClasses(
        "relative max-w-[60%] rounded-2xl rounded-ee-sm bg-chat-user px-4 py-2.5 text-chat-bubble-user max-md:max-w-[85%]",
        queued && "opacity-70",
        className,
      )}
      {...props}
    />
  );
}
