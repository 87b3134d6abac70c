/*
 * Turns a note and its card into label and value pairs ready to show. The card's evidence comes
 * first, then the fixed facts, and rows without a value are dropped at the end, so each row can be
 * written without a check of its own.
 */
import { formatWeekdayDateTime, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { FeedbackItem } from "../endpoints/card-feedback";
import { cardSourceKey, isCardSource } from "./card-source";
import { EVIDENCE_MOMENT_FIELDS, EVIDENCE_NAMED_FIELDS, evidenceFields, evidenceText } from "./evidence";
import { useMomentText } from "./use-moment-text";

export function useCardSourceName(): (card: FeedbackItem["card"]) => string {
  const { t } = useTranslation("admin");
  // A source without a translation is returned as it is, so a new one still shows something.
  return (card) => {
    const source = cardSourceKey(card);
    return isCardSource(source) ? t(`cardFeedback.sources.${source}`) : source;
  };
}

/** All that is known of a note's card, as pairs of a name and a value. */
export function useCardDetails(note: FeedbackItem): [label: string, value: string][] {
  const { t } = useTranslation("admin");
  const momentText = useMomentText();
  const sourceName = useCardSourceName();
  const { card, created_at, member_name, decided_at, decided_by } = note;
  const { evidence } = card;

  // A field that has no translated name keeps its raw name as label. Using find instead of
  // includes gives the name in its narrow type, which the translation key needs.
  const evidenceRow = (field: string): [string, string | null] => {
    const named = EVIDENCE_NAMED_FIELDS.find((one) => one === field);
    const text = evidenceText(evidence?.[field]);
    return [
      named ? t(`cardFeedback.evidence.${named}`) : field,
      text && EVIDENCE_MOMENT_FIELDS.includes(field) ? formatWeekdayDateTime(text) : text,
    ];
  };

  const rows: [string, string | null | undefined][] = [
    ...evidenceFields(evidence ?? {}).map(evidenceRow),
    [t("cardFeedback.detail.cardShown"), card.created_at && momentText(card.created_at)],
    [t("cardFeedback.detail.dismissed"), momentText(created_at)],
    [t("cardFeedback.detail.source"), sourceName(card)],
    [t("cardFeedback.detail.reason"), card.reason],
    [t("cardFeedback.detail.via"), member_name],
    [
      t("cardFeedback.detail.decided"),
      decided_at &&
        t("cardFeedback.decided.by", {
          email: isolated(decided_by ?? t("cardFeedback.lessons.unknown")),
          date: momentText(decided_at),
        }),
    ],
  ];
  // Drops null, undefined and empty strings: an undecided note has no decided_at, so its last row
  // vanishes.
  return rows.flatMap(([label, value]) => (value ? [[label, value]] : []));
}
