import { CircleAlert, CircleCheck, Info, TriangleAlert, X } from "lucide-react";
import { useLayoutEffect } from "react";
import { Toaster } from "sonner";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { buttonVariants } from "./button";
import { Spinner } from "./spinner";

const icons = {
  success: <CircleCheck aria-hidden className="text-feed-status-done" />,
  info: <Info aria-hidden className="text-feed-status-running" />,
  warning: <TriangleAlert aria-hidden className="text-feed-status-awaiting" />,
  error: <CircleAlert aria-hidden className="text-feed-status-failed" />,
  loading: <Spinner className="text-muted" />,
  close: <X aria-hidden className="size-4" />,
};

const button = buttonVariants({ variant: "secondary", size: "sm", className: "h-8 px-3" });

/** The page's one place for notices, which anything shows by `toast`. */
export function Notices() {
  const { t, language } = useTranslation("common");
  useLayoutEffect(openWayFromDialogs, []);
  return (
    <Toaster
      position="top-center"
      dir={textDirection(language)}
      containerAriaLabel={t("notices.label")}
      icons={icons}
      className="pointer-events-auto font-sans!"
      toastOptions={{
        unstyled: true,
        closeButtonAriaLabel: t("common.close"),
        classNames: {
          toast:
            "flex min-h-11 w-(--width) items-center gap-2.5 rounded-xl bg-popover py-1.5 ps-3.5 pe-1.5 text-popover-foreground text-sm shadow-overlay outline-ring-focus ring-1 ring-border-default focus-visible:outline-2 data-[expanded=false]:data-[front=false]:*:opacity-0",
          icon: "flex shrink-0 [&_svg]:size-4.5",
          content: "min-w-0 flex-1 py-1 pe-2",
          title: "font-medium",
          description: "text-muted text-subtitle",
          actionButton: button,
          cancelButton: buttonVariants({ variant: "ghost", size: "sm", className: "h-8 px-3 text-muted" }),
          closeButton: buttonVariants({
            variant: "ghost",
            size: "icon-sm",
            className: "order-last text-muted",
          }),
        },
      }}
    />
  );
}

const noticeAt = (target: EventTarget | null) =>
  target instanceof HTMLElement ? target.closest<HTMLElement>("[data-sonner-toaster]") : null;

/**
 * Notices stand above every dialog, and a dialog holds the focus. It lets it go to them by their shortcut, which leads
 * to what the newest one offers. Escape leads back and closes nothing else.
 */
function openWayFromDialogs() {
  const end = new AbortController();
  const { signal } = end;
  // React has heard of each move by now; a dialog that opens later would hear of it next, and take the focus back.
  document.addEventListener(
    "focusout",
    (event) => noticeAt(event.relatedTarget) && event.stopImmediatePropagation(),
    { signal },
  );
  document.addEventListener(
    "focusin",
    (event) => {
      const notices = noticeAt(event.target);
      if (!notices) return;
      event.stopImmediatePropagation();
      if (event.target === notices) notices.querySelector<HTMLElement>("[data-front=true] button")?.focus();
    },
    { signal },
  );
  addEventListener(
    "keydown",
    (event) => {
      if (event.key !== "Escape" || !noticeAt(event.target)) return;
      event.stopPropagation();
      if (event.target instanceof HTMLElement) event.target.blur();
    },
    { signal, capture: true },
  );
  return () => end.abort();
}
