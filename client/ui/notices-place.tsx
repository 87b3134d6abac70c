import { CircleAlert, CircleCheck, Info, TriangleAlert, X } from "lucide-react";
import { useEffect } from "react";
import { Toaster, toast } from "sonner";
import { showFrom } from "~/client/base/toast";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { buttonVariants } from "./button";

const icons = {
  success: <CircleCheck aria-hidden className="text-feed-status-done" />,
  info: <Info aria-hidden className="text-feed-status-running" />,
  warning: <TriangleAlert aria-hidden className="text-feed-status-awaiting" />,
  error: <CircleAlert aria-hidden className="text-feed-status-failed" />,
  close: <X aria-hidden className="size-4" />,
};

const button = buttonVariants({ variant: "secondary", size: "sm", className: "h-8 px-3" });

/** The page's one place for notices, which anything shows by `toast`. */
export function AppToaster() {
  const { t, language } = useTranslation("common");
  // The list within listens by now.
  useEffect(() => showFrom(toast), []);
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
          title: "text-pretty font-medium",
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
