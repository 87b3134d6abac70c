/*
 * Joins the filters and the figures of the usage page. The period is read from the address and the
 * currency from this device, and both are passed down from here so that filters and figures agree.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { AdminPage } from "./parts/admin-page";
import { UsageBody } from "./usage/usage-body";
import { useUsageCurrency } from "./usage/usage-currency";
import { UsageFilters } from "./usage/usage-filters";
import { useUsageSearch } from "./usage/usage-period";
import { useUsageMoney } from "./usage/use-usage-money";

/** What the models cost: in total, by model, by day and by user. */
export function UsageScreen() {
  const { t } = useTranslation("admin");
  const search = useUsageSearch();
  const [currency, setCurrency] = useUsageCurrency();
  // Spread into UsageBody below, which thereby gets the formatter and the hint about prices for
  // the same currency.
  const prices = useUsageMoney(currency);
  return (
    <AdminPage title={t("usage.title")} subtitle={t("usage.subtitle")} help={t("usage.help")}>
      <UsageFilters search={search} currency={currency} onCurrency={setCurrency} />
      <UsageBody search={search} {...prices} />
    </AdminPage>
  );
}
