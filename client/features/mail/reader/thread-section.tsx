/*
 * Lists the mails that share a conversation with the open one, each with its sender, the start of
 * its text and its date. A press puts the mail's ID into the address, from which the reader takes
 * the mail to show; no mail is handed over directly.
 */
import { formatListMoment } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import type { Mail } from "../mail-api";
import { mailSenderDisplay } from "./mail-looks";

/** The other mails of a conversation. */
export function ThreadSection({ others }: { others: readonly Mail[] }) {
  const { t } = useTranslation("mail");
  // Besides setting the ID, a press on a row clears `q` in the address.
  const show = useChangeAddress();
  // A mail that stands alone gets no heading. `others` lacks the open mail, so the heading adds
  // one: two others make a conversation of 3.
  if (others.length === 0) return null;
  return (
    <section aria-labelledby="mail-thread">
      <h3 id="mail-thread" className="pb-1.5 font-medium text-faint text-xs">
        {t("reader.thread", { count: others.length + 1 })}
      </h3>
      <ul>
        {others.map((mail) => (
          <li key={mail.id}>
            <button
              type="button"
              onClick={() => show({ id: mail.id, q: undefined })}
              className={mergeClasses(
                focusRingClass,
                "-mx-3 flex h-9 w-[calc(100%+1.5rem)] items-center gap-4 rounded-lg px-3 text-start text-subtitle hover:bg-surface-hover",
              )}
            >
              <span className="flex w-24 shrink-0">
                <ForeignText className={mail.unread ? "font-semibold" : "font-medium"}>
                  {mailSenderDisplay(mail)}
                </ForeignText>
              </span>
              <ForeignText className="text-muted">{mail.snippet}</ForeignText>
              <span className="ms-auto shrink-0 text-faint text-xs tabular-nums">
                {formatListMoment(mail.date)}
              </span>
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}
