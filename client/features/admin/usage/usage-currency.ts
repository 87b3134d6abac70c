/*
 * Remembers the currency for usage costs on this device and offers it as a state pair.
 */
import { useState } from "react";
import { readDeviceValue, writeDeviceValue } from "~/client/base/device-storage";

export const USAGE_CURRENCIES = ["USD", "RUB"] as const;
export type UsageCurrency = (typeof USAGE_CURRENCIES)[number];

const USAGE_CURRENCY_STORAGE_KEY = "orvik.admin.usage.currency";

/**
 * Comparing with the known list guards against a missing or outdated stored value: anything but
 * "USD" or "RUB" yields "USD".
 */
const readCurrency = (): UsageCurrency =>
  USAGE_CURRENCIES.find((currency) => currency === readDeviceValue(USAGE_CURRENCY_STORAGE_KEY)) ?? "USD";

/** In which currency this device shows the costs. */
export function useUsageCurrency() {
  const [currency, setCurrency] = useState(readCurrency);
  function choose(chosen: UsageCurrency) {
    setCurrency(chosen);
    writeDeviceValue(USAGE_CURRENCY_STORAGE_KEY, chosen);
  }
  return [currency, choose] as const;
}
