import type { LucideIcon } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "./button";
import {
  EmptyState,
  EmptyStateContent,
  EmptyStateDescription,
  EmptyStateHeader,
  EmptyStateMedia,
  EmptyStateTitle,
} from "./empty-state";

interface LoadErrorProps {
  onRetry: () => void;
  title?: string;
  description?: string;
  /** For what takes the place of a whole screen. */
  icon?: LucideIcon;
}

/** Stands where the content would be: it could not be loaded. Offers to try again. */
export function LoadError({ onRetry, title, description, icon: Icon }: LoadErrorProps) {
  const { t } = useTranslation("errors");
  return (
    <EmptyState role="alert">
      {Icon && (
        <EmptyStateMedia variant="icon">
          <Icon aria-hidden />
        </EmptyStateMedia>
      )}
      <EmptyStateHeader>
        <EmptyStateTitle className="text-danger-text">{title ?? t("common.unexpected")}</EmptyStateTitle>
        {description && <EmptyStateDescription>{description}</EmptyStateDescription>}
      </EmptyStateHeader>
      <EmptyStateContent>
        <Button variant="outline" size="sm" onClick={onRetry}>
          {t("common.retry")}
        </Button>
      </EmptyStateContent>
    </EmptyState>
  );
}
