/*
 * Picks and fills the translated texts for the slides: the month's title, the farewell, the label
 * under a number, and a whole slide as one sentence. The sentence is put together from the same
 * title, label and farewell that the slides show, so a changed text reaches both.
 */
import { formatNumber } from "~/client/i18n/formats";
import type { Translate } from "~/client/i18n/use-translation";
import { tipCardsName } from "../page/recap-tip";
import type { SlideOf, StoryDeck, StorySlide } from "./deck";

/**
 * In calendar order, since monthNumber counts from 1 and is turned into an index. For 12 the title
 * takes index 11, december, and the farewell 12 % 12 = 0, january.
 */
const WRAPPED_MONTHS = [
  "january",
  "february",
  "march",
  "april",
  "may",
  "june",
  "july",
  "august",
  "september",
  "october",
  "november",
  "december",
] as const;

interface StoryTexts {
  t: Translate<"recap">;
  settingsText: Translate<"settings">;
}

type Month = Pick<StoryDeck, "monthNumber">;

export const wrappedMonthTitle = ({ monthNumber }: Month, t: Translate<"recap">): string =>
  t(`wrapped.your.${WRAPPED_MONTHS[monthNumber - 1] ?? "january"}`);

/** Until the month that follows. */
export const wrappedFarewell = ({ monthNumber }: Month, t: Translate<"recap">): string =>
  t(`wrapped.farewell.${WRAPPED_MONTHS[monthNumber % 12] ?? "january"}`);

/**
 * The tip has no key here because its label also depends on whether its cards have a name.
 */
const labelKeys = {
  acted: "tiles.acted_on",
  handled: "wrapped.handled",
  deadlines: "tiles.deadlines_caught",
  replies: "tiles.replies_chased",
  read: "wrapped.read",
  total: "total",
} as const;

/** What a slide's number counts. */
export function wrappedSlideLabel(
  slide: SlideOf<keyof typeof labelKeys | "tip">,
  { t, settingsText }: StoryTexts,
): string {
  const { kind, count } = slide;
  // Only a tip gets past this line; a null name then picks the wording that does without one.
  if (kind !== "tip") return t(labelKeys[kind], { count });
  const name = tipCardsName(slide.tip, settingsText);
  return name === null ? t("wrapped.tip.any", { count }) : t("wrapped.tip.cards", { count, name });
}

/** A slide in one sentence, with its final number. */
export function wrappedSlideName(slide: StorySlide, deck: StoryDeck, texts: StoryTexts): string {
  const { t } = texts;
  // An intro has no count, so it has to return before the values below read one.
  if (slide.kind === "intro") {
    return t("wrapped.slide.intro", { your: wrappedMonthTitle(deck, t), wrapped: t("wrapped.wrapped") });
  }
  const values = { value: formatNumber(slide.count), label: wrappedSlideLabel(slide, texts) };
  switch (slide.kind) {
    case "handled":
      return t("wrapped.slide.handled", { ...values, aside: t("wrapped.aside") });
    case "tip":
      return t("wrapped.slide.tip", { ...values, ask: t("wrapped.tip.ask") });
    case "total":
      return t("wrapped.slide.total", { ...values, farewell: wrappedFarewell(deck, t) });
    default:
      return t("wrapped.slide.counted", values);
  }
}
