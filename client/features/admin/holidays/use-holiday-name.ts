import { isTextKey } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";

/** Gives a holiday's name; one that is new to the catalogue keeps its identifier. */
export function useHolidayName() {
  const { t } = useTranslation("admin");
  return (holiday: string): string => {
    const key = `admin:holidays.names.${holiday}`;
    return isTextKey(key) ? t(key) : holiday;
  };
}
