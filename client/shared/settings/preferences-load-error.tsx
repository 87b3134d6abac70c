import { errorMessageKey } from "~/client/api/error-texts";
import { useUserPreferences } from "~/client/api/preferences";
import { useTranslation } from "~/client/i18n/use-translation";
import { LoadError } from "~/client/ui/load-error";

/** Stands before rows that can't be changed because the choices couldn't be read. */
export function PreferencesLoadError() {
  const { t } = useTranslation("errors");
  const { data, error, refetch } = useUserPreferences();
  if (data || !error) return null;
  return <LoadError title={t(errorMessageKey(error))} onRetry={() => void refetch()} />;
}
