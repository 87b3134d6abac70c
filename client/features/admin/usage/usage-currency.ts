import { useState } from "react";
import { readDeviceValue, writeDeviceValue } from "~/client/stores/device-storage";

export const USAGE_CURRENCIES = ["USD", "RUB"] as const;
export type UsageCurrency = (typeof USAGE_CURRENCIES)[number];

const storageKey = "orvik.admin.usage.currency";

const readCurrency = (): UsageCurrency =>
  USAGE_CURRENCIES.find((currency) => currency === readDeviceValue(storageKey)) ?? "USD";

/** In which currency this device shows the costs. */
export function useUsageCurrency() {
  const [currency, setCurrency] = useState(readCurrency);
  function choose(chosen: UsageCurrency) {
    setCurrency(chosen);
    writeDeviceValue(storageKey, chosen);
  }
  return [currency, choose] as const;
}
