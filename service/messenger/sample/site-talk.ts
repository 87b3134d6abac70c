/*
 * Makes up as many lines of talk on a building site as are asked for, the same ones on each call
 * with the same arguments. `siteTalk` walks backwards from a day, fills it with bursts, and for
 * each burst picks a situation and hands it fresh facts from `factsAt`. Every choice draws on one
 * seeded row of numbers, so an added, dropped or reordered draw changes all that comes after it. A
 * set of what was said keeps whole bursts from coming twice. The result is turned round at the
 * end, oldest day first, as the chats need it.
 */
import { cast, type Person } from "~/service/sample/cast";
import type { ChatFileName } from "../files";
import type { Line } from "../sample";

const { maya, lina, omar, khalid } = cast;

/** What one talks about on one day: a place on the site, a part, and what was measured or counted. */
type Facts = {
  /**
   * Such as "bay 12". The three forms of the place bear the same number, from 1 to 40.
   */
  place: string;
  /** The same at the start of a sentence. */
  Place: string;
  placeAr: string;
  part: string;
  partAr: string;
  /**
   * From 3 to 59, so that `count - 1` in a sentence is never below 2.
   */
  count: number;
  /**
   * A multiple of 5, from 400 to 3495.
   */
  mm: number;
  /**
   * From 3 to 27, so a measured `mm + off` always differs from the drawing.
   */
  off: number;
  /**
   * A time 5 to 49 minutes after the burst begins: one begun at 07:06 with a draw of 20 says
   * "07:26".
   */
  clock: string;
};

/**
 * The lines of one burst in the order they are said. `true` marks a line that may come with a
 * photo, not one that must. Each line should contain a fact: one with fixed words could be said
 * once, and from then on its whole situation would be skipped.
 */
type Situation = (facts: Facts) => readonly (readonly [from: Person, text: string, photo?: true])[];

/**
 * The English and the Arabic name of one part, drawn as a pair so that a burst in both languages
 * speaks of the same thing. The length of the list enters into the draw, so another pair changes
 * which parts come up everywhere.
 */
const parts = [
  ["cable tray", "حامل الكابلات"],
  ["sink", "الحوض"],
  ["window frame", "إطار النافذة"],
  ["drain", "المصرف"],
  ["kiln flue", "مدخنة الفرن"],
  ["clay trap", "مصيدة الطين"],
  ["shelf bracket", "حامل الرفّ"],
  ["spotlight", "المصباح"],
  ["door leaf", "مصراع الباب"],
  ["floor plate", "لوح الأرضية"],
  ["steel post", "العمود الفولاذي"],
  ["water pipe", "أنبوب الماء"],
  ["plaster board", "لوح الجبس"],
  ["air duct", "مجرى الهواء"],
  ["glazing bead", "حافة الزجاج"],
  ["stair tread", "درجة السلّم"],
] as const;

// biome-ignore format: one line a message reads best
const situations: readonly Situation[] = [
  ({ place, Place, part, mm, off }) => [
    [omar, `${Place}: ${mm + off}. Drawing says ${mm}.`, true],
    [lina, `Which one do we trust in ${place}? And is the ${part} cut already?`],
    [maya, `${mm + off}, the wall wins.`],
    [omar, `Cutting the ${part} to ${mm + off}.`],
  ],
  ({ place, part, count, clock }) => [
    [omar, `Truck. ${count} × ${part}, ${clock}.`],
    [maya, `I ordered ${count + 2} for ${place}.`],
    [omar, `Two came bent. New ones ${clock}, ${place}.`],
  ],
  ({ placeAr, partAr, count }) => [
    [khalid, `خطرت لي فكرة: ${partAr} في ${placeAr}، لكن بالعكس.`],
    [maya, `${partAr} في ${placeAr} يبقى كما رُسم يا خالد.`],
    [khalid, `حسنًا. ومع ${count} كوبًا معلّقًا عليه؟`],
    [omar, `${count} cups. No.`],
  ],
  ({ place, part, mm }) => [
    [lina, `Does the ${part} in ${place} open inwards? Into whom?`],
    [omar, `Outwards. ${mm} clear in ${place}.`],
  ],
  ({ place, Place, part, clock }) => [
    [omar, `${Place}: ${part} in at ${clock}.`, true],
    [maya, `Straight, for ${clock}. Thank the team in ${place}.`],
  ],
  ({ place, Place, part, count, mm }) => [
    [maya, `For ${place}: ${count} × ${part}, ${mm} apart. Not from the corner, from the beam.`],
    [omar, `From the beam. ${count} times ${mm}.`],
    [lina, `Is ${count} after the door or before it? Did anybody draw the door in ${place}?`],
    [maya, `After it. ${Place} has had a door for ${count} drawings now.`],
  ],
  ({ placeAr, count, mm }) => [
    [khalid, `وقفتُ في ${placeAr} ${count} دقيقة. الضوء يصل إلى ${mm} ملم من الجدار.`],
    [maya, `إذن نضع الدولاب في ${placeAr} على بُعد ${mm}.`],
  ],
  ({ place, Place, part, count }) => [
    [omar, `${count} litres under the ${part}. ${Place}.`],
    [lina, `Clean water or the other kind in ${place}? Who has the valve for the ${part}?`],
    [omar, `Valve shut. Mopped ${place}, ${count} buckets.`],
    [maya, `Lift the ${part} on ${count} mm blocks until it's dry.`],
  ],
  ({ place, part, clock, count }) => [
    [lina, `Can I show ${count} people ${place} at ${clock}? Are there ${count} helmets?`],
    [omar, `${count - 1} helmets. One holds the ${part}.`],
  ],
  ({ part, partAr, placeAr, mm }) => [
    [khalid, `هل يتحمّل ${partAr} في ${placeAr} وزن ${mm} غرامًا من الطين المبلّل؟`],
    [omar, `The ${part} holds ${mm} kilos. Grams are fine.`],
    [khalid, `${mm} كيلو! خطرت لي فكرة أكبر لـ${placeAr}.`],
  ],
  ({ place, part, mm, off }) => [
    [maya, `New sheet for ${place}: the ${part} moves ${off} mm, everything else stays at ${mm}.`],
    [omar, `Moved. ${off} mm. Nobody will know.`],
    [maya, `I will know about those ${off} mm every morning.`],
  ],
  ({ place, part, clock }) => [
    [omar, `Inspector in ${place}. ${clock}.`],
    [lina, `Did he look up in ${place}? Did he touch the ${part}?`],
    [omar, `He knocked on the ${part} in ${place}. Passed.`],
  ],
  ({ Place, count, clock }) => [
    [omar, `Power off ${clock}, ${count} minutes. ${Place} only.`],
    [maya, `Then ${count} minutes of tea, from ${clock}.`],
  ],
  ({ placeAr, partAr, clock }) => [
    [khalid, `الساعة ${clock} ولا أستطيع النوم: أين يجفّ الطين في ${placeAr}؟`],
    [khalid, `وجدتها. فوق ${partAr} في ${placeAr}.`],
    [maya, `فوق ${partAr} لا يجفّ شيء يا خالد. نتحدّث بعد ${clock}، في النهار.`],
  ],
  ({ place, Place, part, count, mm }) => [
    [lina, `${count} screws or ${count + 1} for the ${part}? Does ${place} get the brass ones?`],
    [maya, `${count + 1}, brass, ${mm} from the edge.`],
    [omar, `${Place}: ${count + 1} in. One dropped.`, true],
  ],
];

/** After this minute of the day nobody is there any more. */
const evening = 20 * 60;

const photos: readonly ChatFileName[] = [
  "The stairs.webp",
  "Kitchen at noon.webp",
  "Bedroom.webp",
  "Sand tiles.webp",
  "Green tiles.webp",
];

/**
 * So many older messages of a building site, the last of them before the given day. They come in bursts, some days are
 * silent, and nobody says the same thing twice.
 */
export function siteTalk(count: number, lastDay: number): Line[] {
  // The fixed seed makes the talk repeatable. It is created inside the call, so a second call
  // starts from the beginning and not where the first one stopped.
  const random = createRandom(14);
  // The type allows for undefined, which an empty list would give; hence the fallbacks where it is
  // called.
  const choose = <Item>(items: readonly Item[]) => items[Math.floor(random() * items.length)];
  // `least` can come up, `most` cannot: `between(2, 8)` gives 2 to 7.
  const between = (least: number, most: number) => least + Math.floor(random() * (most - least));
  // Sender and text together, over all days, so two people may still say the same words.
  const said = new Set<string>();
  const days: Line[][] = [];
  let left = count;

  // Begins on `lastDay` itself and goes back until enough has been said. A silent day, about one
  // in five, adds an empty list and uses up a day but none of `left`.
  for (let day = lastDay; left > 0; day--) {
    const lines: Line[] = [];
    // From 06:30 to 08:59. The first draw is about 0.2415, and 36 of 150 minutes make the day
    // first filled begin at 07:06.
    let minute = between(6 * 60 + 30, 9 * 60);
    // On a Friday and on some other days nobody is there.
    for (let bursts = random() < 0.2 ? 0 : between(2, 8); bursts > 0 && minute < evening; bursts--) {
      // Cut to what is left, so the total is exactly `count`: with two to go, a burst of four
      // lines says only its first two.
      const talk = (choose(situations)?.(factsAt(minute)) ?? []).slice(0, left);
      // One repeated line drops the whole burst, before any of it is noted, so no answer stands
      // without its question. The try still uses up one of the day's bursts, but the minute stays
      // where it is.
      if (talk.some(([{ name }, text]) => said.has(`${name}: ${text}`))) continue;
      for (const [from, text, hasPhoto] of talk) {
        said.add(`${from.name}: ${text}`);
        // The chance is drawn only for lines that are marked, so marking another one shifts the
        // draws after it.
        const photo = hasPhoto && random() < 0.35 ? choose(photos) : undefined;
        lines.push([day, timeOf(minute), from, text, photo && { files: [photo] }]);
        // Mostly 0 to 2 minutes, so neighbours can share a time, and otherwise 4 to 24. `evening`
        // is checked only before a burst, so one begun at 19:59 may run on past eight.
        minute += random() < 0.7 ? between(0, 3) : between(4, 25);
        left--;
      }
      minute += between(20, 110);
    }
    days.push(lines);
  }
  // The days were gathered newest first, while the lines within a day already run forwards, so
  // only the days are turned round.
  return days.reverse().flat();

  // Draws all facts whether or not the situation uses them, so a burst takes the same number of
  // draws here whichever situation was picked.
  function factsAt(minute: number): Facts {
    const [part, partAr] = choose(parts) ?? parts[0];
    const bay = between(1, 41);
    return {
      place: `bay ${bay}`,
      Place: `Bay ${bay}`,
      placeAr: `القسم ${bay}`,
      part,
      partAr,
      count: between(3, 60),
      mm: 5 * between(80, 700),
      off: between(3, 28),
      clock: timeOf(minute + between(5, 50)),
    };
  }
}

/**
 * Minutes since midnight as "HH:MM": 545 gives "09:05".
 */
const timeOf = (minute: number) =>
  [Math.floor(minute / 60) % 24, minute % 60].map((part) => String(part).padStart(2, "0")).join(":");

/** Always the same numbers from 0 to 1 for the same beginning, so that a chat reads the same after each start. */
function createRandom(seed: number) {
  let state = seed;
  return () => {
    // `Math.imul` keeps the product within 32 bits but may give a negative number; `>>> 0` brings
    // the sum back to 0 up to 2 ** 32 - 1. Divided by 2 ** 32 it stays below 1, so `choose` never
    // reaches past the end of a list. Seed 14 gives 1,037,207,573 first, about 0.2415.
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0;
    return state / 2 ** 32;
  };
}
