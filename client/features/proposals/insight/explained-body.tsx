/*
 * Shows a message's summary, with the ask, deadline and amount joined on one fainter line below.
 */
import { formatCalendarDate, formatMoney } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { CardText } from "../card-frame";
import type { ExplainedSummary } from "./explained";

/** What a message says, and what it wants. */
export function ExplainedBody({ summary, ask, deadline, amount }: ExplainedSummary) {
  const { t } = useTranslation("feed");
  // Absent parts are filtered out, so the separator stands only between parts that exist, and with
  // none the line is left out. An amount of 0 still shows, since the object is tested and not its
  // value.
  const more = [
    ask && t("proactivity.proposals.explained.ask", { value: ask }),
    deadline && t("proactivity.proposals.explained.deadline", { value: formatCalendarDate(deadline) }),
    amount &&
      t("proactivity.proposals.explained.amount", { value: formatMoney(amount.value, amount.currency) }),
  ].filter(Boolean);
  return (
    <>
      <CardText>{summary}</CardText>
      {more.length > 0 && (
        <CardText className="text-faint text-xs rtl:leading-loose">{more.join(" · ")}</CardText>
      )}
    </>
  );
}
