import { useCallback } from "react";
import { isTextKey } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";

/** How a kind of card is called. One that has no name yet shows as the service calls it. */
export function useKindName(): (kind: string) => string {
  const { t } = useTranslation("admin");
  return useCallback(
    (kind: string) => {
      const key = `admin:scorecard.kinds.${kind}`;
      return isTextKey(key) ? t(key) : kind;
    },
    [t],
  );
}
