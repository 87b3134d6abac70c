import { readDeviceValue, writeDeviceValue } from "~/client/stores/device-storage";

export const USAGE_CURRENCIES = ["USD", "RUB"] as const;
export type UsageCurrency = (typeof USAGE_CURRENCIES)[number];

const storageKey = "orvik.admin.usage.currency";

/** In which currency this device last showed the costs. */
export const readUsageCurrency = (): UsageCurrency =>
  USAGE_CURRENCIES.find((currency) => currency === readDeviceValue(storageKey)) ?? "USD";

export const writeUsageCurrency = (currency: UsageCurrency): boolean =>
  writeDeviceValue(storageKey, currency);
