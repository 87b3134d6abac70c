import { CircleHelp } from "lucide-react";
import { type ReactNode, type RefObject, useLayoutEffect, useRef } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "./classes";
import { ForeignText } from "./foreign-text";
import { IconButton } from "./icon-button";
import { Popover, PopoverContent, PopoverTrigger } from "./popover";
import { showChosen } from "./show-chosen";

interface PageHeaderProps {
  title: string;
  /** Before the title: the way back to where one came from. */
  leading?: ReactNode;
  /** What one finds here, in a line. It begins the help. */
  subtitle?: ReactNode;
  /** The subtitle stands after the title too, where the window is wide. */
  showsSubtitle?: boolean;
  /** What this screen is for, behind a question mark. */
  help?: ReactNode;
  /** What can be done to the thing that the title names. */
  menu?: ReactNode;
  /**
   * What switches or narrows the screen, after the title or, without actions, at the end. Where the line has no room for
   * it, it gets one of its own.
   */
  filters?: ReactNode;
  /** At the end; at most one of them is filled. */
  actions?: ReactNode;
}

/** On a phone, a long title goes on below its beginning. */
const secondLineClass =
  "max-md:line-clamp-2 max-md:whitespace-normal max-md:leading-normal max-md:aligned-as-around";

/** The head of a screen. What scrolls stands below it. */
export function PageHeader({
  title,
  leading,
  subtitle,
  showsSubtitle = false,
  help,
  menu,
  filters,
  actions,
}: PageHeaderProps) {
  const header = useRef<HTMLElement>(null);
  useLineForFilters(header, Boolean(filters));
  return (
    <header
      ref={header}
      data-slot="page-header"
      className="relative flex shrink-0 items-center gap-x-2 ps-4 pe-3 after:absolute after:inset-x-0 after:top-16 after:border-border-subtle after:border-t data-[filters=below]:flex-wrap md:ps-6 md:pe-4"
    >
      <div
        className={mergeClasses(
          "flex h-16 min-w-0 items-center gap-1 in-data-[filters=beside]:shrink-0",
          // A long title gives way to what can be done.
          !filters && "flex-1",
        )}
      >
        {leading}
        <h1 className="flex min-w-0 font-brand font-medium text-lg md:text-xl">
          <ForeignText className={filters ? undefined : secondLineClass}>{title}</ForeignText>
        </h1>
        {(subtitle || help) && <PageHelp title={title} subtitle={subtitle} help={help} />}
        {menu}
        {showsSubtitle && (
          <p className="ms-1 min-w-0 flex-1 truncate text-faint text-subtitle max-lg:hidden">{subtitle}</p>
        )}
      </div>
      {filters && (
        <div className="flex shrink-0 items-center gap-0.5 *:max-w-none *:shrink-0 in-data-[filters=beside]:ms-2 in-data-[filters=beside]:last:ms-auto in-data-[filters=below]:runs-off in-data-[filters=below]:order-last in-data-[filters=below]:-ms-4 in-data-[filters=below]:-me-3 in-data-[filters=below]:w-[calc(100%+1.75rem)] in-data-[filters=below]:py-1.5 in-data-[filters=below]:ps-3">
          {filters}
        </div>
      )}
      {actions && <div className="ms-auto flex items-center gap-1.5">{actions}</div>}
    </header>
  );
}

/** Says by an attribute whether the filters fit beside the title. How wide they are depends on language and counts. */
function useLineForFilters(headerRef: RefObject<HTMLElement | null>, hasFilters: boolean) {
  useLayoutEffect(() => {
    const header = headerRef.current;
    if (!header || !hasFilters) return;
    const place = () => {
      header.dataset.filters = "beside";
      if (header.scrollWidth > header.clientWidth) header.dataset.filters = "below";
    };
    place();
    showChosen(header);
    // Within the observer's own turn, a change of the header's height would count as a loop.
    const observer = new ResizeObserver(() => requestAnimationFrame(place));
    for (const part of [header, ...header.children]) observer.observe(part);
    return () => observer.disconnect();
  }, [headerRef, hasFilters]);
}

function PageHelp({ title, subtitle, help }: Pick<PageHeaderProps, "title" | "subtitle" | "help">) {
  const { t } = useTranslation("common");
  return (
    <Popover>
      <PopoverTrigger asChild>
        <IconButton
          icon={CircleHelp}
          label={t("help.open", { title })}
          variant="ghost"
          size="icon-sm"
          className="text-faint"
        />
      </PopoverTrigger>
      <PopoverContent align="start" aria-label={title} className="w-80 text-muted">
        {subtitle && <p className="font-medium text-foreground">{subtitle}</p>}
        {help && <div>{help}</div>}
      </PopoverContent>
    </Popover>
  );
}
