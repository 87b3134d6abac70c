/*
 * Stands in for a preview while it is read or after that failed, with separate words for a busy
 * service.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Spinner } from "~/client/ui/spinner";
import { storageFailureReason } from "../files/busy-retry";

export function PreviewLoading() {
  const { t } = useTranslation("storage");
  return (
    <p role="status" className="m-auto flex items-center gap-2 px-6 py-24 text-muted text-sm">
      <Spinner />
      {t("preview.loading")}
    </p>
  );
}

/**
 * A file that is too large would read as a plain failure here, so callers sort that case out
 * first.
 */
export function PreviewFailed({ error }: { error: unknown }) {
  const { t } = useTranslation("storage");
  return (
    <p role="alert" className="m-auto px-6 py-24 text-center text-muted text-sm">
      {t(storageFailureReason(error) === "busy" ? "preview.busy" : "preview.failed")}
    </p>
  );
}
