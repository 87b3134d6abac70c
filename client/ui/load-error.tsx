import { TriangleAlert } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Alert, AlertDescription, AlertTitle } from "./alert";
import { Button } from "./button";

interface LoadErrorProps {
  onRetry: () => void;
  title?: string;
  description?: string;
}

/** What was to be shown could not be loaded; offers to try again. */
export function LoadError({ onRetry, title, description }: LoadErrorProps) {
  const { t } = useTranslation("errors");
  return (
    <Alert variant="destructive">
      <TriangleAlert aria-hidden />
      <AlertTitle>{title ?? t("common.unexpected")}</AlertTitle>
      <AlertDescription>
        {description}
        <Button variant="outline" size="sm" onClick={onRetry}>
          {t("common.retry")}
        </Button>
      </AlertDescription>
    </Alert>
  );
}
