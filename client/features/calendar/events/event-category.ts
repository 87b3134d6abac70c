/*
 * Finds the category of an event, from the user's choice or else by matching keywords against its
 * texts. The keyword table is compiled once into one pattern per category, and the first that
 * matches wins. `guessedCategoryOf` applies them to the title, then the place, then the
 * description.
 */
import { type CalendarEvent, EVENT_CATEGORIES, type EventCategory, isOwnReminder } from "../calendar-api";

/** Beginnings of words, and words that stand alone, in the order in which they decide. */
const keywords: readonly (readonly [EventCategory, beginnings: string, words?: string])[] = [
  ["birthday", "день рождения|birthday|юбилей|годовщин|anniversary|праздник|holiday|выходн", "др"],
  [
    "travel",
    "рейс|самол[её]т|аэропорт|поезд|отел|отпуск|поездк|вылет|командировк|такси",
    "flights?|airports?|trains?|hotels?|vacations?|trips?|check-?in|taxi",
  ],
  [
    "health",
    "врач|доктор|doctor|дантист|стоматолог|dentist|клиник|clinic|больниц|hospital|анализ|терапевт|йог|спорт|зал|тренировк|бассейн|массаж|пилатес",
    "бег|yoga|gym|pilates|run|running",
  ],
  ["food", "обед|ужин|завтрак|кофе|lunch|dinner|breakfast|coffee|ресторан|кафе|бранч|brunch"],
  [
    "meeting",
    "встреч|созвон|звонок|call|meeting|meet|zoom|sync|синк|стендап|standup|планёрк|планерк|интервью|interview|демо|demo|1:1|1-1|1to1|1on1|one-on-one|совещани|форум|forum|status|статус|weekly|bi-?weekly|еженедельн|catch-?up|kick-?off|retro|ретро|webinar|вебинар|all-?hands|town ?hall|briefing|брифинг|workshop|воркшоп",
  ],
  [
    "work",
    "дедлайн|deadline|релиз|release|отч[её]т|report|презентац|review|ревью|спринт|sprint|задач|deploy|деплой|митап",
  ],
  [
    "personal",
    "семь|family|мам|пап|дет|школ|school|покупк|shopping|дом|home|парикмахер|barber|салон|кино|cinema|концерт|concert|театр|друз",
  ],
];

/**
 * `\b` knows only ASCII letters, so the start of a Cyrillic word needs this lookbehind. It keeps
 * "зал" from matching inside "вокзал".
 */
const wordStart = "(?<![\\p{L}\\p{N}])";

/**
 * Beginnings match whatever follows, while `words` must not run on into another letter. So "др"
 * alone is a birthday, but "друзья" passes that pattern by and reaches "друз" under personal.
 */
const beginsWord = (beginnings: string, words?: string): RegExp =>
  new RegExp(`${wordStart}(?:${beginnings}${words ? `|(?:${words})(?!\\p{L})` : ""})`, "iu");

/**
 * Without the `g` flag `test` keeps no position between calls, so these patterns can be shared.
 */
const patterns = keywords.map(([category, ...parts]) => [category, beginsWord(...parts)] as const);
const onlinePlace = beginsWord(
  "online|онлайн|teams|zoom|google meet|meet\\.google|webex|skype|video call|видеозвонок",
);

/**
 * Table order settles texts that fit several categories: "Birthday dinner" is a birthday, not
 * food.
 */
const guessCategory = (text: string | null | undefined): EventCategory | undefined =>
  patterns.find(([, pattern]) => pattern.test(text ?? ""))?.[0];

/** What the user chose. A kind that this version doesn't know counts as none. */
export const chosenCategoryOf = ({ category }: CalendarEvent): EventCategory | undefined =>
  EVENT_CATEGORIES.find((known) => known === category);

/** What the user chose, else what the event's words sound like. */
export const eventCategoryOf = (event: CalendarEvent): EventCategory =>
  chosenCategoryOf(event) ?? guessedCategoryOf(event);

export function guessedCategoryOf(event: CalendarEvent): EventCategory {
  const { title, location, description, meeting_url } = event;
  if (isOwnReminder(event)) return "reminder";
  // The title outweighs a meeting link: "Lunch" with a `meeting_url` stays food.
  const byTitle = guessCategory(title);
  if (byTitle) return byTitle;
  if (meeting_url || onlinePlace.test(location ?? "")) return "meeting";
  // Reached only when neither the title nor an online place decided.
  return guessCategory(location) ?? guessCategory(description) ?? "other";
}
