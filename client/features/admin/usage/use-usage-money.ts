import { formatIsoDate } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useFxQuery } from "../endpoints/usage";
import { formatMoneyAtRate } from "../parts/usage-formats";
import type { UsageCurrency } from "./usage-currency";

/** Writes what arrives in dollars in the chosen currency, as soon as its rate is known, and says at which prices. */
export function useUsageMoney(currency: UsageCurrency) {
  const { t } = useTranslation("admin");
  const isRub = currency === "RUB";
  const { data, isError } = useFxQuery({ query: { enabled: isRub } });
  const fx = isRub ? data : undefined;

  function costHint(): string {
    if (fx) {
      const values = { rate: String(fx.rate), date: formatIsoDate(fx.date) };
      return t(fx.stale ? "usage.costHintRubStale" : "usage.costHintRub", values);
    }
    return t(isRub && isError ? "usage.rateUnavailable" : "usage.costHint");
  }

  return {
    money: (usd: number) => formatMoneyAtRate(usd, fx ? "RUB" : "USD", fx?.rate ?? 1),
    costHint: costHint(),
  };
}
