import { useNavigate, useSearch } from "@tanstack/react-router";
import { z } from "zod";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { mailFileKinds, mailSourceSchema } from "./mail-api";

const flag = z.literal(true).optional().catch(undefined);
const words = z.string().optional().catch(undefined);

/** The whole state of the mail's screen, so that a link leads to what one sees. Everything left out is the usual. */
export const mailSearchSchema = z.object({
  tab: z.enum(["inbox", "files"]).optional().catch(undefined),
  source: mailSourceSchema.optional().catch(undefined),
  unread: flag,
  q: words,
  /** The mail that is open. */
  id: words,
  kind: z.enum(mailFileKinds).optional().catch(undefined),
});
export type MailAddress = z.infer<typeof mailSearchSchema>;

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
