import type { toast as Toast } from "sonner";
import { create } from "zustand";

/** The place for notices loads with the first of them, or with the user's first press. */
export const NoticesWish = create(() => ({ isWanted: false }));

type Notice = Parameters<typeof Toast.success>;

let shownBy: typeof Toast | undefined;
let waiting: ((toast: typeof Toast) => void)[] = [];

function whenLoaded(act: (toast: typeof Toast) => void): void {
  if (shownBy) {
    act(shownBy);
  } else {
    waiting.push(act);
    NoticesWish.setState({ isWanted: true });
  }
}

const showAs =
  (kind: "message" | "success" | "info" | "warning" | "error") =>
  (...notice: Notice): void =>
    whenLoaded((toast) => toast[kind](...notice));

/** Shows notices, and takes them back by their name. */
export const toast = Object.assign(showAs("message"), {
  success: showAs("success"),
  info: showAs("info"),
  warning: showAs("warning"),
  error: showAs("error"),
  dismiss: (id: string): void => whenLoaded((toast) => toast.dismiss(id)),
});

/** Shows what has waited, and from now on all at once. */
export function showFrom(toast: typeof Toast): void {
  shownBy = toast;
  for (const act of waiting) act(toast);
  waiting = [];
}
