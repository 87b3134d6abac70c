import { useSearch } from "@tanstack/react-router";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { mailSearchSchema } from "../mail-params";

export function useMailAddress() {
  return { ...useSearch({ strict: false, select: mailSearchSchema.parse }), show: useChangeAddress() };
}

/** For one of many rows, which are drawn anew only when it is they that open or close. */
export const useIsOpen = (mailId: string): boolean =>
  useSearch({ strict: false, select: ({ id }) => id === mailId });

const MAIL_SEARCH_DEBOUNCE_MS = 300;

/** What is searched for, once nobody types any more. */
export const useMailQuery = (): string =>
  useDebouncedValue((useMailAddress().q ?? "").trim(), MAIL_SEARCH_DEBOUNCE_MS);
