/*
 * Builds the sample conversations of the studio itself, among them a bill, a new colleague and a
 * plotter in need of repair. The caller hands in the functions that word dates and weekdays, and
 * each mail is placed by an offset in days, so the letters and the dates written in them move
 * together. Within a thread the mails stand oldest first. Nothing is kept between calls.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Thread } from "../sample";

/**
 * Senders come from the cast, but names inside the texts are typed by hand, as in "Dear Maya".
 * Renaming somebody in the cast doesn't reach those sentences.
 */
const { maya, lina, dalia, yusuf, joseph, power } = cast;

/**
 * Offsets have to agree within a thread. The bill of day -13 names date(-2) as its due date, so
 * the reminder of day -1 can say that it was due. Its amount is plain text in the subject and in
 * both languages of both mails, and has to change in all of them.
 */
export const studioThreads = ({ date, weekday }: DayNames): Thread[] => [
  {
    subject: "Your bill, AED 1,284.50",
    source: "outlook",
    people: [power, maya],
    mails: [
      {
        from: power,
        day: -13,
        time: "06:00",
        files: ["Water and power.pdf"],
        text: [
          `AED 1,284.50 for unit 22, due on ${date(-2)}.`,
          `1,284.50 درهم للوحدة 22، تُستحق في ${date(-2, "ar")}.`,
        ],
      },
      {
        from: power,
        day: -1,
        time: "06:00",
        text: [
          `AED 1,284.50 was due on ${date(-2)}.`,
          `كان المبلغ 1,284.50 درهم مستحقًا في ${date(-2, "ar")}.`,
        ],
      },
    ],
  },
  {
    subject: `Starting on ${date(18)}`,
    source: "outlook",
    people: [yusuf, maya],
    mails: [
      {
        from: yusuf,
        day: -6,
        time: "16:48",
        files: ["Contract Yusuf Demir.pdf"],
        text: [
          "Dear Maya,",
          "Thank you for the contract, it is signed and attached. Is there anything I should read before I start?",
          "Thank you again,\nYusuf",
        ],
      },
      {
        from: maya,
        day: -6,
        time: "17:20",
        text: ["Dalia writes you five points. Read the third one twice."],
      },
    ],
  },
  {
    subject: "Five things for Yusuf",
    source: "outlook",
    people: [dalia, yusuf, maya],
    mails: [
      {
        from: dalia,
        day: -5,
        time: "05:37",
        text: [
          "1. Maya draws until noon. Nothing is urgent before that.",
          "2. Everything is in millimetres.",
          "3. Nobody orders stone before the client has seen it.",
          "4. The door code changes on the first of the month.",
          "5. The baby is called Salim, and this mail took three naps.",
        ],
      },
      { from: yusuf, day: -5, time: "08:15", text: ["Thank you, Dalia! Point 3 is on my wall. Thank you."] },
    ],
  },
  {
    subject: "The plotter prints stripes",
    source: "outlook",
    people: [maya, joseph],
    mails: [
      {
        from: maya,
        day: -9,
        time: "09:55",
        text: [
          "Joseph, it prints a white stripe every 40 mm. Could you come today? We owe the permit office A1 sheets.",
        ],
      },
      { from: joseph, day: -9, time: "10:02", text: ["There at four."] },
    ],
  },
  {
    subject: `Weekly, ${weekday(-2)} at nine`,
    source: "outlook",
    people: [lina, maya],
    mails: [
      {
        from: lina,
        day: -3,
        time: "21:15",
        text: ["Can we begin with the warehouse? And who brings the bread?"],
      },
      { from: maya, day: -3, time: "21:40", text: ["Yes. You do."] },
    ],
  },
];
