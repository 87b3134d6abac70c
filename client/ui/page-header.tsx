import { CircleHelp } from "lucide-react";
import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { IconButton } from "./icon-button";
import { Popover, PopoverContent, PopoverTrigger } from "./popover";

interface PageHeaderProps {
  title: string;
  subtitle?: ReactNode;
  /** What this screen is for, behind a question mark. */
  help?: ReactNode;
  actions?: ReactNode;
}

export function PageHeader({ title, subtitle, help, actions }: PageHeaderProps) {
  const { t } = useTranslation("common");
  return (
    <header className="mb-6 flex flex-wrap items-start justify-between gap-x-6 gap-y-4">
      <div className="min-w-0">
        <div className="flex items-center gap-1.5">
          <h1 className="min-w-0 font-brand font-medium text-screen-title">{title}</h1>
          {help && (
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
                {help}
              </PopoverContent>
            </Popover>
          )}
        </div>
        {subtitle && <p className="mt-1 text-muted text-sm">{subtitle}</p>}
      </div>
      {actions && <div className="flex flex-wrap items-center gap-2">{actions}</div>}
    </header>
  );
}
