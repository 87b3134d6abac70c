import { useNavigate, useSearch } from "@tanstack/react-router";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { type MessengerAddress, messengerSearchSchema } from "./messenger-params";

/** Changing it adds nothing to the history. */
export function useMessengerAddress() {
  const navigate = useNavigate();
  const address = useSearch({ strict: false, select: messengerSearchSchema.parse });
  return {
    ...address,
    show: (change: MessengerAddress) =>
      void navigate({ to: ".", search: (now) => ({ ...now, ...change }), replace: true }),
  };
}

const MESSENGER_SEARCH_DEBOUNCE_MS = 300;

/** What is searched for, once nobody types any more. */
export const useMessengerQuery = (): string =>
  useDebouncedValue((useMessengerAddress().q ?? "").trim(), MESSENGER_SEARCH_DEBOUNCE_MS);
