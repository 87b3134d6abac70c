import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "./button";
import { EmptyMessage, type EmptyMessageProps } from "./empty-state";

interface LoadErrorProps extends Pick<EmptyMessageProps, "icon" | "description"> {
  onRetry: () => void;
  title?: string;
}

/** Stands where the content would be: it could not be loaded. Offers to try again. */
export function LoadError({ onRetry, title, ...message }: LoadErrorProps) {
  const { t } = useTranslation("errors");
  return (
    <EmptyMessage isFailure title={title ?? t("common.unexpected")} {...message}>
      <Button variant="outline" size="sm" onClick={onRetry}>
        {t("common.retry")}
      </Button>
    </EmptyMessage>
  );
}
