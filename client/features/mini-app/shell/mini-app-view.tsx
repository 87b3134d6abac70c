import { type ReactNode, useId } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";

interface MiniAppViewProps {
  title: string;
  /** How much there is, once that is known. */
  count?: number | undefined;
  /** What can be done to all of it. */
  actions?: ReactNode;
  children: ReactNode;
}

/** What is scrolled goes softly below the title. */
const fadeClass =
  "relative z-10 after:pointer-events-none after:absolute after:inset-x-0 after:top-full after:h-2 after:bg-linear-to-b after:from-surface-app";

/** A tab: its title, and below it what fills the rest. */
export function MiniAppView({ title, count, actions, children }: MiniAppViewProps) {
  const { t } = useTranslation("miniApp");
  const id = useId();
  return (
    <section aria-labelledby={id} className="flex min-h-0 flex-1 flex-col">
      <header
        className={mergeClasses(
          fadeClass,
          "mx-auto flex h-11 w-full max-w-content shrink-0 items-center justify-between gap-2 px-4",
        )}
      >
        <h1 id={id} className="truncate font-brand font-medium text-xl tabular-nums">
          {title}
          {Boolean(count) && (
            <span className="text-faint">{t("view.titleWithCount", { title: "", count })}</span>
          )}
        </h1>
        <div className="-me-3.5 shrink-0">{actions}</div>
      </header>
      {children}
    </section>
  );
}

/** What of a tab scrolls. Each tab begins at its top, unless one comes back to it. */
export function ScrollingContent({ children }: { children: ReactNode }) {
  return (
    <div
      data-slot="content-shell"
      className="flex min-h-0 flex-1 flex-col overflow-y-auto overscroll-contain"
    >
      <div className="mx-auto flex w-full min-w-0 max-w-content flex-1 flex-col px-4 pt-2 pb-4">
        {children}
      </div>
    </div>
  );
}
