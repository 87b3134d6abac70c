/*
 * Builds the sample conversations about one building, from the permit and its condition through
 * the stair, the kilns and the lift to the invoice. Days are offsets as in the studio's threads:
 * the approval comes on day 0 at 08:31, and the other mails lie before it. The same offsets go
 * into the functions that word dates and weekdays, which get "ar" for the Arabic sentences. The
 * threads tell one story, so a change in one can make another wrong: the kilns, for example, turn
 * up in the letters about the stair, the idea and the lift.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Thread } from "../sample";

/**
 * Figures in the letters are plain text and have to fit each other. The drawings are due on day 2,
 * said once in English and once in Arabic, and the hearing follows on day 13. In the invoice
 * 48,000 is half of 96,000, and the next payment of 24,000 leaves another 24,000 open. The stair's
 * 17 risers of 170 climb 2,890. The lighting plan, promised on day -2 for weekday(0), falls on the
 * day of the approval. Three of the threads name outlook as their source, the other three leave it
 * out.
 */
const { maya, lina, omar, khalid, permits } = cast;

/** Warehouse 14 becomes a pottery school, as soon as it has a second stair. */
export const warehouseThreads = ({ date, weekday }: DayNames): Thread[] => [
  {
    subject: "Permit 88-1204, Warehouse 14",
    source: "outlook",
    people: [permits, maya, omar],
    mails: [
      {
        from: permits,
        day: -12,
        time: "09:00",
        text: [
          "Reference 88-1204",
          "Your application was received and is being examined. Please do not reply to this message.",
          "المرجع 88-1204: استلمنا طلبكم وهو قيد الدراسة.",
        ],
      },
      {
        from: permits,
        day: 0,
        time: "08:31",
        files: ["Permit 88-1204.pdf"],
        text: [
          "Reference 88-1204",
          "The change of use of Warehouse 14 to a school of crafts is approved on one condition: the second stair has a clear width of 1,200 mm.",
          `Send two drawings of it in A1 by ${weekday(2)}, ${date(2)}. The hearing is on ${date(13)}.`,
          `المرجع 88-1204: تمت الموافقة بشرط واحد، وهو ألّا يقلّ عرض الدرج الثاني عن 1200 مم. تُرسل اللوحتان قبل نهاية يوم ${weekday(2, "ar")} ${date(2, "ar")}.`,
        ],
      },
    ],
  },
  {
    subject: "The second stair",
    source: "outlook",
    people: [lina, omar, maya],
    mails: [
      {
        from: omar,
        day: -3,
        time: "17:10",
        text: ["North wall takes it. Beam stays."],
      },
      {
        from: lina,
        day: -2,
        time: "10:40",
        text: ["Steel or timber? And does it still start beside the kilns?"],
      },
      {
        from: maya,
        day: -2,
        time: "11:05",
        files: ["Floor plan notes.txt", "Second stair.csv"],
        text: [
          "Steel, 17 risers of 170. It starts at the north wall, four metres from the kilns.",
          "The old beams stay in sight. They are why Khalid took the place.",
        ],
      },
    ],
  },
  {
    subject: "خطرت لي فكرة",
    people: [khalid, maya],
    mails: [
      {
        from: khalid,
        day: -10,
        time: "23:48",
        text: ["مايا،", "خطرت لي فكرة. ماذا لو وقفت الأفران خلف زجاج، فيرى المارّة النار من الشارع؟", "خالد"],
      },
      {
        from: maya,
        day: -9,
        time: "09:20",
        text: ["فكرة جميلة وحارّة. زجاج مقاوم للنار يكلّف 11,000 درهم، وأستطيع أن أوفّرها من السقف المستعار."],
      },
      {
        from: khalid,
        day: -4,
        time: "00:31",
        text: ["لا سقف مستعار إذن. وخطرت لي فكرة أخرى، لكنها تنتظر حتى الصباح."],
      },
    ],
  },
  {
    subject: "Lighting plan",
    people: [omar, maya],
    mails: [
      {
        from: maya,
        day: -2,
        time: "16:30",
        text: [`You get the lighting plan on ${weekday(0)}.`],
      },
      { from: omar, day: -1, time: "07:12", text: ["Electrician starts at seven. Plan first."] },
    ],
  },
  {
    subject: "No lift before February",
    people: [omar, maya, lina],
    mails: [
      {
        from: omar,
        day: -8,
        time: "13:33",
        text: ["Lift comes in February. Price open. Kilns first, by crane."],
      },
      {
        from: lina,
        day: -8,
        time: "14:02",
        text: ["Who tells Khalid? And does the crane need a permit of its own?"],
      },
      { from: maya, day: -7, time: "09:45", text: ["I tell him. Omar, ask about the crane, please."] },
    ],
  },
  {
    subject: "Invoice 2026-31, Warehouse 14",
    source: "outlook",
    people: [maya, khalid],
    mails: [
      {
        from: maya,
        day: -13,
        time: "10:00",
        files: ["Invoice 2026-31.pdf"],
        text: [
          "عزيزي خالد،",
          `مرفق جدول الدفعات: دُفع نصف الأتعاب، أي 48,000 درهم من 96,000. الدفعة التالية 24,000 درهم في ${date(18, "ar")}.`,
          "مايا حداد",
        ],
      },
      { from: khalid, day: -13, time: "22:10", text: ["وصلت. الأرقام لا تعطيني أفكارًا، وهذا مريح."] },
    ],
  },
];
