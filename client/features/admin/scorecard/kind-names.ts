import { useCallback } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { SCORECARD_KINDS } from "./scorecard-looks";

/** How a kind of card is called. One that has no name yet shows as the service calls it. */
export function useKindName(): (kind: string) => string {
  const { t } = useTranslation("admin");
  return useCallback(
    (kind: string) => {
      const key = kindNameKey(kind);
      return key ? t(key) : kind;
    },
    [t],
  );
}

function kindNameKey(kind: string) {
  const known = SCORECARD_KINDS.find((one) => one === kind);
  return known ? (`admin:scorecard.kinds.${known}` as const) : null;
}
