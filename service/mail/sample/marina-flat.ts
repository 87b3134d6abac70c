/*
 * Lays out the last days before a flat is handed over, as literal threads in English, Russian and
 * Arabic. The date and weekday functions fill in the days, with a second argument, "ru" or "ar",
 * where the sentence around them is in that language. Offsets count from day 0, so weekday(1) is
 * the day after it, whichever mail says so. The threads share one timetable, and a date moved in
 * one of them leaves the others behind.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Thread } from "../sample";

/**
 * Day 2 links two threads: the goods lift is asked for six pendants, and the lamp maker promises
 * six, three in each of two boxes, for weekday(2, "ar"). His phone number is read from cast, so
 * the letter follows the record. The invoice of day -13 allows a week, until day -6, so the
 * reminder on day -2 is truly late; both name AED 3,180. The shelf holds 40 books, and the answer
 * counts 41 and gives one away. The linen letter of day -2 says "tomorrow" in plain Russian, which
 * means day -1 and won't move with an offset.
 */
const { maya, lina, elena, aigul, tariq, tower } = cast;

/** Elena's flat in Lantern Tower, a day before it is handed over. */
export const marinaFlatThreads = ({ date, weekday }: DayNames): Thread[] => [
  {
    subject: "Handover list, two questions left",
    source: "outlook",
    people: [lina, maya],
    mails: [
      {
        from: maya,
        day: -6,
        time: "17:35",
        files: ["Handover list.md"],
        text: ["The list after today's walk. Everything is ticked but the balcony."],
      },
      {
        from: lina,
        day: 0,
        time: "08:47",
        unread: true,
        text: ["Who signs for the keys? And does the balcony door get the new lock before four?"],
      },
    ],
  },
  {
    subject: "Один вопрос и одна радость",
    people: [elena, maya],
    mails: [
      {
        from: elena,
        day: -5,
        time: "22:05",
        files: ["Marina flat snags.csv"],
        text: [
          "Майя, добрый вечер!",
          "Один вопрос: можно ли повесить в спальне вторую полку, для книг по кардиологии? Они тяжёлые.",
          "И одна радость: я впервые выспалась в новой квартире. На полу, но выспалась.",
          "Елена",
        ],
      },
      {
        from: maya,
        day: -4,
        time: "09:10",
        text: ["Yes, on the inner wall. It holds 60 kg a metre, so no more than 40 books."],
      },
      {
        from: elena,
        day: -4,
        time: "23:51",
        text: [`Сорок одна. Одну подарю. ${weekday(1, "ru")}, 16:00, я приду прямо с дежурства.`],
      },
    ],
  },
  {
    subject: "Invoice 0412",
    source: "outlook",
    people: [tower, maya],
    mails: [
      {
        from: tower,
        day: -13,
        time: "08:00",
        files: ["Invoice 0412.pdf"],
        text: [
          "Dear Ms Haddad,",
          "Please find the service charge for the works in flat 1804: AED 3,180. May we kindly ask for payment within a week?",
          "The desk of Lantern Tower",
        ],
      },
      {
        from: tower,
        day: -2,
        time: "08:00",
        text: [
          "Dear Ms Haddad,",
          "This is our second reminder of invoice 0412, AED 3,180. Should you have paid it already, please accept our thanks and a flower from the lobby.",
          "The desk of Lantern Tower",
        ],
      },
    ],
  },
  {
    subject: `Goods lift on ${date(2)}`,
    source: "outlook",
    people: [maya, tower],
    mails: [
      {
        from: maya,
        day: 0,
        time: "01:12",
        text: [`Could we have the goods lift on ${weekday(2)} from nine to ten, for six pendants?`],
      },
      {
        from: tower,
        day: 0,
        time: "06:50",
        text: [
          "Dear Ms Haddad,",
          `We are sorry: on ${weekday(2)} the goods lift belongs to a piano until noon. Would one o'clock suit you?`,
          "The desk of Lantern Tower",
        ],
      },
    ],
  },
  {
    subject: "ستة من ستة",
    people: [tariq, maya],
    mails: [
      {
        from: tariq,
        day: -7,
        time: "12:00",
        text: ["أربعة من ستة جاهزة. النحاس مصقول باليد، والاثنان الباقيان عند الصائغ."],
      },
      {
        from: tariq,
        day: -3,
        time: "17:25",
        files: ["Pendants.csv"],
        text: [
          "ستة من ستة. المصابيح غادرت الشارقة في صندوقين، ثلاثة في كل صندوق.",
          `التسليم يوم ${weekday(2, "ar")}. هذا رقمي الجديد: ${tariq.phone}.`,
          "طارق منصور",
        ],
      },
    ],
  },
  {
    subject: "Лён для спальни",
    people: [aigul, maya],
    mails: [
      {
        from: aigul,
        day: -11,
        time: "13:15",
        text: ["Лён, 3 метра, некрашеный. Ширина 280. Образец у вас на столе, под чертежом."],
      },
      { from: maya, day: -11, time: "15:40", text: ["Found it. Yes, that one, with a hem of 100 mm."] },
      { from: aigul, day: -2, time: "19:02", text: ["Готово. Подшивка 100 мм. Привезу завтра до обеда."] },
    ],
  },
];
