import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "./button";
import {
  EmptyState,
  EmptyStateContent,
  EmptyStateDescription,
  EmptyStateHeader,
  EmptyStateTitle,
} from "./empty-state";

interface LoadErrorProps {
  onRetry: () => void;
  title?: string;
  description?: string;
}

/** Stands where the content would be: it could not be loaded. Offers to try again. */
export function LoadError({ onRetry, title, description }: LoadErrorProps) {
  const { t } = useTranslation("errors");
  return (
    <EmptyState role="alert">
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
