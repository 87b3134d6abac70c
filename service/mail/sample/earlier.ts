/*
 * Fills the mailbox with older sample threads, computed from counters and short word lists.
 * earlierThreads crosses each job with each exchange and three turns, hands the exchange a scene,
 * and lets threadOf turn the letters that come back, with their gaps in hours, into dated mails.
 * regularThreads adds the weekly and monthly mail, whose days are written straight in. Days are
 * offsets from day 0, negative for the past. The result is grouped by job and by kind, not sorted
 * by day.
 */
import { idOf } from "~/service/core/ids";
import { createPdf } from "~/service/media/pdf";
import type { MediaFile } from "~/service/media/routes";
import { cast, type Person } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Thread } from "../sample";
import { exchanges, type Scene } from "./earlier-letters";
import { shopLetter } from "./earlier-pages";

/**
 * The list of jobs reads these people while the module loads, so both lines that unpack cast have
 * to stand above it; below it, that read would throw.
 */
const { maya, karim, dina, rita, elena, aigul, school, rana, tower, tariq, khalid, joseph } = cast;
const { reem, sahl, power, joana } = cast;

/** What the studio built before, the latest first. Each kept it busy for some weeks. */
const jobs: readonly [name: string, client: Person][] = [
  ["Marina flat, bath", elena],
  ["Linen Room", aigul],
  ["Reading corner", school],
  ["Slow Room", rana],
  ["Tower lobby", tower],
  ["Lamp shop, Sharjah", tariq],
  ["Clay yard", khalid],
  ["Veranda in Muscat", dina],
  ["Plot and Paper", joseph],
  ["Reem's hall", reem],
  ["Tile shop, Deira", sahl],
  ["Joana's kiln shelf", joana],
  ["Karim's desk", karim],
  ["Guest room", rita],
];
/**
 * Length of one job's window, used twice in the day sum: as the step from job to job and as the
 * modulus within a job. Because both are the same number, the start days of two jobs can't
 * overlap: the first job has -23 to -66, the second -67 to -110.
 */
const daysOfJob = 44;
/**
 * Everything here counts back from this day: weekly mail begins at -16, monthly mail at -18, job
 * threads at -23.
 */
const newestDay = -15;

/**
 * Picked by index modulo the length. Eleven shares no factor with the steps 7, 3 and 4 of the
 * index, so moving one counter by one to ten gives another thing; with twelve entries the
 * exchanges would repeat after four.
 */
const things: readonly [en: string, ar: string, ru: string][] = [
  ["bench", "المقعد", "скамья"],
  ["threshold", "العتبة", "порог"],
  ["mirror", "المرآة", "зеркало"],
  ["long shelf", "الرف الطويل", "длинная полка"],
  ["sliding door", "الباب المنزلق", "раздвижная дверь"],
  ["skirting", "وزرة الجدار", "плинтус"],
  ["worktop", "سطح العمل", "столешница"],
  ["window seat", "مقعد النافذة", "диван у окна"],
  ["bookcase", "خزانة الكتب", "стеллаж"],
  ["handrail", "الدرابزين", "перила"],
  ["round table", "الطاولة المستديرة", "круглый стол"],
];

/** The years before the last two weeks: many letters, none of them long ago enough to be missed. */
export function earlierThreads(dayNames: DayNames): Thread[] {
  // One more exchange adds 42 threads, three for each of the 14 jobs. Positions feed all the sums
  // below, so reordering jobs or exchanges changes the things, sizes, prices and days of threads
  // that exist already.
  const ofJobs = jobs.flatMap(([job, client], place) =>
    exchanges.flatMap((exchange, number) =>
      [0, 1, 2].map((turn) => {
        // Second job, third exchange, second turn: 7 + 6 + 4 = 17. Different counters can meet in
        // one index, as 7 is also the first job with number 1 and turn 1; place enters the size
        // and the day once more and keeps those apart.
        const index = place * 7 + number * 3 + turn * 4;
        // Index 17 gives 17 % 11 = 6, the worktop. The index is never negative, so the empty
        // defaults are there for the type checker and aren't reached.
        const [thing = "", thingAr = "", thingRu = ""] = things[index % things.length] ?? [];
        // Whole tens from 600 to 2990. Index 17 in the second job: 629 + 11 = 640, 640 % 240 =
        // 160, so 2200.
        const mm = 600 + ((index * 37 + place * 11) % 240) * 10;
        // The turns lie 15 days apart until the remainder wraps them back into the job's window.
        // The same example: 6 + 15 = 21, so -15 - 8 - 44 - 21 = -88.
        const day = newestDay - 8 - place * daysOfJob - ((number * 3 + turn * 15) % daysOfJob);
        // The price follows the size in steps of 50: 2200 gives 110 * 50, "5,500", while 2210
        // rounds 110.5 up to 111 and gives "5,550". The fixed "en" keeps the comma whatever the
        // locale of the machine.
        const scene: Scene = {
          job,
          client,
          thing,
          thingAr,
          thingRu,
          mm,
          aed: (Math.round(mm / 20) * 50).toLocaleString("en"),
          // Counts from the day the thread starts, not from day 0: in a thread of day -88, date(3)
          // names day -85.
          date: (later) => dayNames.date(day + later),
          weekday: (later) => dayNames.weekday(day + later),
          dateAr: (later) => dayNames.date(day + later, "ar"),
          // The exchange plays no part in the choice, so calls with equally many ways pick the
          // same position throughout a scene. Job 1 and turn 1 take the third of three. With no
          // ways at all the remainder is NaN and the result is an empty string.
          say: (...ways) => ways[(place + turn) % ways.length] ?? "",
        };
        // The first mail falls between 07:00 and 18:59. Index 17: 901 % 720 = 181, and 420 + 181 =
        // 601, which is 10:01.
        return threadOf(exchange(scene), day, 7 * 60 + ((index * 53) % 720));
      }),
    ),
  );
  return [...ofJobs, ...regularThreads(dayNames)];
}

/**
 * Takes the letters out and passes on whatever else the exchange returned as the thread's own
 * fields. A letter without a paper gets no papers key at all, since spreading undefined adds
 * nothing.
 */
function threadOf(
  { letters, ...about }: ReturnType<(typeof exchanges)[number]>,
  day: number,
  firstMinute: number,
): Thread {
  // A running clock that the callback below moves on, so the letters must be mapped in order, each
  // exactly once. It counts from midnight of the first day and may pass 1440.
  let minute = firstMinute;
  return {
    ...about,
    mails: letters.map(({ hours = 0, paper, ...letter }) => {
      // The gap is measured from the letter before, not from the start. A first mail at minute 601
      // and a gap of 20 hours give 1801: one day later, at 06:01. A letter without hours shares
      // the minute of the one before it.
      minute += Math.round(hours * 60);
      return {
        ...letter,
        day: day + Math.floor(minute / dayMinutes),
        time: timeOf(minute),
        ...(paper && { papers: [paperOf(paper)] }),
      };
    }),
  };
}

const dayMinutes = 24 * 60;
const timeOf = (minute: number) =>
  [Math.floor((minute % dayMinutes) / 60), minute % 60]
    .map((part) => String(part).padStart(2, "0"))
    .join(":");

/**
 * The heading goes into the PDF but not into the id, which is made from the filename and the
 * lines. Two papers that should differ need another filename or another line.
 */
const paperOf = ([filename, heading, ...lines]: [string, string, ...string[]]): MediaFile => ({
  id: idOf("paper", filename, ...lines),
  filename,
  mime: "application/pdf",
  bytes: createPdf(heading, lines),
});

/**
 * Nine glazes against four moods share no factor, so a pair of the two comes back after 36 weeks.
 * The monthly letters draw on this list too, by month.
 */
const glazes = [
  "moss",
  "bottle glass",
  "wet slate",
  "saffron",
  "old rope",
  "milk",
  "fig",
  "rain",
  "brick dust",
];
const moods = [
  "It took three firings and one argument.",
  "Hold it against the light before you decide.",
  "We have forty square metres, and then never again.",
  "It looks grey until noon. Then it doesn't.",
];

/**
 * Indexed by the position after every second week has been filtered out, so weeks 0, 2 and 4 take
 * the first, second and third answer.
 */
const homework = [
  "1. Shoebox: done.\n2. Shoes: on the floor.",
  "Done. It was the box of your boots.",
  "1. Found one.\n2. Noor wants a bigger one.\n3. Bought boots: done.",
];

/** What comes by itself, every week or every month. */
function regularThreads({ date, weekday }: DayNames): Thread[] {
  // Steps of seven keep all 88 days, from -16 back to -625, on one weekday.
  const weeks = Array.from({ length: 88 }, (_, week) => newestDay - 1 - week * 7);
  // A month is a plain 30 days here, so the day of the month drifts from bill to bill. The last is
  // day -588.
  const months = Array.from({ length: 20 }, (_, month) => newestDay - 3 - month * 30);
  return [
    ...weeks.map((day, week): Thread => {
      const glaze = glazes[week % glazes.length] ?? "";
      const mood = moods[week % moods.length] ?? "";
      return {
        subject: `${date(day)}: the colour of ${glaze}`,
        people: [sahl, maya],
        mails: [
          {
            from: sahl,
            day,
            time: "07:30",
            text: [`This week's colour is ${glaze}.`, mood],
            html: shopLetter(date(day), `The colour of ${glaze}`, mood),
            pictures: { "tiles@sahl": "Green with darker grout.png" },
          },
        ],
      };
    }),
    ...weeks.map(
      (day, week): Thread => ({
        subject: `${weekday(day)}, ${date(day)}: ${week % 3 === 0 ? "the small room" : "the big room"}`,
        people: [rana, maya],
        mails: [
          { from: rana, day: day - 1, time: "13:05", text: [`We are ${4 + (week % 7)} tomorrow.`, "Rana"] },
        ],
      }),
    ),
    ...weeks
      .filter((_, week) => week % 2 === 0)
      .map(
        (day, week): Thread => ({
          subject: `Class 4B, ${date(day)}`,
          people: [school, maya, karim],
          mails: [
            {
              from: school,
              day,
              time: "14:00",
              text: [
                "Dear parents,",
                `On ${weekday(day + 6)}, ${date(day + 6)}, the children need a shoebox.`,
                "Harbour School, class 4B",
              ],
            },
            { from: karim, day, time: "14:20", text: [homework[week % homework.length] ?? ""] },
          ],
        }),
      ),
    ...months.map((day, month): Thread => {
      // Whole dirhams from 940 to 1,399 with ".50" put behind them as text. Month 6: 498 % 460 =
      // 38, so "AED 978.50". Subject, letter and PDF share this one string and can't disagree.
      const amount = `AED ${(940 + ((month * 83) % 460)).toLocaleString("en")}.50`;
      return {
        subject: `Your bill of ${date(day)}, ${amount}`,
        source: "outlook",
        people: [power, maya],
        mails: [
          {
            from: power,
            day,
            time: "06:00",
            text: [
              `${amount} for unit 22, due on ${date(day + 12)}.`,
              `${amount} للوحدة 22، تُستحق في ${date(day + 12, "ar")}.`,
            ],
            papers: [paperOf([`Bill ${date(day)}.pdf`, power.name, "Unit 22", amount])],
          },
        ],
      };
    }),
    ...months.map(
      (day, month): Thread => ({
        subject: `A glaze for ${date(day)}`,
        people: [joana, maya],
        mails: [
          {
            from: joana,
            day,
            time: "12:30",
            text: [
              "Dear Maya,",
              `Number ${40 - month} came out like ${glazes[month % glazes.length]} after a storm. I fire again when the wind turns.`,
              "Joana",
            ],
          },
          { from: maya, day, time: "22:10", text: ["Don't wait for the wind. I love it."] },
        ],
      }),
    ),
  ];
}
