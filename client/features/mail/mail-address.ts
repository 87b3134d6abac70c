import { useNavigate, useSearch } from "@tanstack/react-router";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { type MailAddress, mailSearchSchema } from "./mail-params";

/** Changing it adds nothing to the history. */
export function useMailAddress() {
  const navigate = useNavigate();
  const address = useSearch({ strict: false, select: mailSearchSchema.parse });
  return {
    ...address,
    show: (change: MailAddress) =>
      void navigate({ to: ".", search: (now) => ({ ...now, ...change }), replace: true }),
  };
}

const MAIL_SEARCH_DEBOUNCE_MS = 300;

/** What is searched for, once nobody types any more. */
export const useMailQuery = (): string =>
  useDebouncedValue((useMailAddress().q ?? "").trim(), MAIL_SEARCH_DEBOUNCE_MS);
