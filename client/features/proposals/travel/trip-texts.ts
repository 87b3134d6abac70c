import type { KeyIn } from "~/client/i18n/catalogue";
import { formatNumber, formatWay } from "~/client/i18n/formats";
import type { Translate } from "~/client/i18n/use-translation";
import type { TripLeg, TripPlace } from "./trip";

type FeedTexts = Translate<"feed">;

/** Home and office go by those names, whatever the user calls them. */
export function placeName({ kind, name, title }: TripPlace, t: FeedTexts): string {
  return kind === "home" || kind === "office" ? t(`proactivity.travel.${kind}`) : name || title;
}

const namedLines = new Map<string, KeyIn<"feed">>([
  ["red", "proactivity.travel.line.red"],
  ["green", "proactivity.travel.line.green"],
]);

/** What one gets on; empty for a walk. */
export function legName({ mode, line }: TripLeg, t: FeedTexts): string {
  const metroLine = mode === "metro" && namedLines.get(line);
  if (metroLine) return t(metroLine);
  const goesByMode = line === "" || mode === "tram" || mode === "monorail";
  if (mode === "walk" || !goesByMode) return mode === "walk" ? "" : line;
  return t(`proactivity.travel.leg.${mode}`);
}

/** How long it takes; empty where that isn't known. */
export const minutesText = (minutes: number | undefined, t: FeedTexts): string =>
  minutes === undefined ? "" : t("proactivity.travel.minutes", { minutes: formatNumber(minutes) });

/** A part of the way in full, such as "Metro Red Line · 12 min · Jafiliya → Al Quoz". */
export function legLabel(leg: TripLeg, t: FeedTexts): string {
  const mode = t(`proactivity.travel.leg.${leg.mode}`);
  const name = legName(leg, t);
  const stops = formatWay([leg.origin, leg.destination].filter(Boolean));
  const ride = name === "" || name === mode ? mode : `${mode} ${name}`;
  return [ride, minutesText(leg.minutes, t), stops].filter(Boolean).join(" · ");
}
