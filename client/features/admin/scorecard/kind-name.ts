import { useTranslation } from "~/client/i18n/use-translation";
import { SCORECARD_KINDS } from "./scorecard-looks";

/** What a kind of cards is called. One without a name of its own goes by its identifier. */
export function useKindName(): (kind: string) => string {
  const { t } = useTranslation("admin");
  return (kind) => {
    const known = SCORECARD_KINDS.find((one) => one === kind);
    return known ? t(`scorecard.kinds.${known}`) : kind;
  };
}
