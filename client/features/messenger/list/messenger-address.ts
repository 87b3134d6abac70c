import { useSearch } from "@tanstack/react-router";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { messengerSearchSchema } from "../messenger-params";

export function useMessengerAddress() {
  const address = useSearch({
    strict: false,
    select: messengerSearchSchema.parse,
    structuralSharing: true,
  });
  return { ...address, show: useChangeAddress() };
}

/** A row that watches this alone isn't drawn anew when another chat is opened. */
export const useIsChatOpen = (id: string): boolean =>
  useSearch({ strict: false, select: (search) => messengerSearchSchema.parse(search).chat === id });

const MESSENGER_SEARCH_DEBOUNCE_MS = 300;

/** What is searched for, once nobody types any more. */
export const useMessengerQuery = (): string =>
  useDebouncedValue((useMessengerAddress().q ?? "").trim(), MESSENGER_SEARCH_DEBOUNCE_MS);
