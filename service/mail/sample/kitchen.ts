/*
 * Tells one kitchen project through separate threads: rival joiners, clients, tiles, worktop and
 * budget, with a few letters from the tile shop. The threads are literals whose dates come from
 * the date and weekday functions, counted from day 0 even in older mails. No code ties them to
 * each other, but their facts do: a price, size or date given in one thread is repeated or
 * reckoned with in another. A change to one figure therefore has to be followed through the whole
 * list. Mails stand oldest first within a thread; the threads themselves aren't sorted.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Thread } from "../sample";
import { greenLetter } from "./newsletter";

/**
 * The budget of 68,000 must keep adding up: 48,700 + 6,400 + 9,150 = 64,250 leaves 3,750, and the
 * matt fronts at 1,900 leave the 1,850 named in the Arabic thread. The joiner's "eight days before
 * your date" is 37 - 29, so neither offset can move alone; the rivals' days 41 and 48 both miss
 * 37. The island of 2,400 by 900 returns as the worktop's subject. The last thread runs between
 * the tile shop and omar without maya, so readers of this list can't take her for a member of each
 * thread.
 */
const { maya, lina, omar, huda, adel, samir, teak, gulf, sahl, stone } = cast;

/** The kitchen of the Nassers: three joiners, six stone yards and a green that must be the right one. */
export const kitchenThreads = ({ date, weekday }: DayNames): Thread[] => [
  {
    subject: "Quote 2231, Nasser kitchen",
    people: [samir, maya],
    mails: [
      {
        from: samir,
        day: -2,
        time: "11:20",
        files: ["Quote 2231.pdf"],
        text: [
          "Dear Maya,",
          "As discussed, our quote for the kitchen in smoked oak: AED 48,700, hinges and handles included.",
          `It holds until ${date(16)}. I call you on ${weekday(-1)} to go through it.`,
          "Kind regards,\nSamir Aziz\nAl Noor Joinery, Al Quoz",
        ],
      },
      {
        from: maya,
        day: -1,
        time: "16:40",
        text: [`Thank you, Samir. Could you have it fitted before ${date(37)}?`],
      },
      {
        from: samir,
        day: 0,
        time: "09:05",
        text: [
          "Dear Maya,",
          `Yes, we can have the kitchen fitted on ${date(29)}, eight days before your date. The price stays at AED 48,700, with five years' guarantee.`,
          "I need two things from you: the height of the island, 900 or 920 mm, and your yes to the smoked oak. I hold the boards for you until noon today; after that they go to a hotel.",
          "Kind regards,\nSamir Aziz",
        ],
      },
      {
        from: maya,
        day: 0,
        time: "09:31",
        text: ["920. Is the worktop part of it, or do we order that ourselves?"],
      },
    ],
  },
  {
    subject: "Our offer and the oak samples",
    source: "outlook",
    people: [teak, maya],
    mails: [
      {
        from: teak,
        day: -5,
        time: "15:12",
        files: ["Teak offer.pdf"],
        text: [
          "Hello Maya,",
          `Our offer for the Nasser kitchen is AED 46,200, fitted on ${date(41)}. We know that this is late. We would rather say so now.`,
          "The samples follow early next week.",
          "Teak & Co.",
        ],
      },
      {
        from: teak,
        day: 0,
        time: "08:02",
        text: [
          "Hello Maya,",
          "Three samples are on their way to your studio, the smoked one first. Keep them as long as you like.",
          `We look forward to ${weekday(1)} at nine.`,
          "Teak & Co.",
        ],
      },
    ],
  },
  {
    subject: "GC-118, now with the island",
    source: "outlook",
    people: [gulf, maya],
    mails: [
      {
        from: gulf,
        day: -8,
        time: "10:00",
        text: [
          "Dear Ms Haddad,",
          "Please find attached our offer GC-118 for your kind consideration.",
          "Gulf Carpentry, Sales",
        ],
      },
      {
        from: maya,
        day: -7,
        time: "15:25",
        text: ["Thank you. The island is missing in it: 2,400 by 900, same oak."],
      },
      {
        from: gulf,
        day: -1,
        time: "12:45",
        files: ["GC-118 with island.pdf"],
        text: [
          "Dear Ms Haddad,",
          `Please find the corrected offer attached: AED 55,900, fitted on ${date(48)}. It holds until ${date(16)}.`,
          "Gulf Carpentry, Sales",
        ],
      },
    ],
  },
  {
    subject: "عيّنات المطبخ",
    people: [huda, adel, maya],
    mails: [
      {
        from: huda,
        day: -6,
        time: "20:14",
        text: [
          "مساء الخير مايا،",
          "وصلت العيّنات وفرشتُها على طاولة الطعام. أعود دائمًا إلى الخشب الداكن، وزوجي يفضّل الفاتح.",
          "لو سمحتِ، سؤال واحد: هل يظهر الغبار على الداكن؟",
          "هدى",
        ],
      },
      {
        from: maya,
        day: -5,
        time: "11:02",
        text: ["أقلّ مما تظنين. الزيت المطفأ يخفيه، واللامع يفضحه."],
      },
      {
        from: adel,
        day: -5,
        time: "11:40",
        text: ["إذا كان الغبار مجانيًا فأنا مع الداكن أيضًا. كل ما عداه في هذا المطبخ له فاتورة."],
      },
      {
        from: huda,
        day: -3,
        time: "21:30",
        text: [
          "اتفقنا على الداكن، بشرط أن يكون البلاط أخضر مضيئًا.",
          "لو سمحتِ، سؤال واحد: كم تكلّف الواجهات المطفأة بدل اللامعة؟",
        ],
      },
      {
        from: maya,
        day: -2,
        time: "10:15",
        text: ["1,900 درهم. يبقى لنا بعدها 1,850 من الميزانية، ولا أنصح بأقلّ من ذلك."],
      },
    ],
  },
  {
    subject: "Tiles for the Nasser kitchen",
    people: [omar, maya],
    mails: [
      {
        from: maya,
        day: -2,
        time: "15:50",
        text: ["How much of the green is there? We need 13 m² and some spare."],
      },
      {
        from: omar,
        day: 0,
        time: "10:12",
        unread: true,
        files: ["Tile stock.csv"],
        text: [`14 m² in stock. First row ${weekday(5)}?`],
      },
    ],
  },
  {
    subject: "Worktop 2,400 x 900",
    source: "outlook",
    people: [stone, maya],
    mails: [
      {
        from: maya,
        day: -6,
        time: "14:30",
        text: ["What do you have in terrazzo, 30 mm, one piece, green and ochre in it?"],
      },
      {
        from: stone,
        day: -1,
        time: "07:55",
        files: ["Worktops compared.csv"],
        text: ["Terrazzo, lot 7. 2,600 x 1,000 x 30. 195 kg. AED 6,400 cut and set. Two edges polished."],
      },
    ],
  },
  {
    subject: "Where we stand with the money",
    source: "outlook",
    people: [lina, maya],
    mails: [
      {
        from: lina,
        day: -2,
        time: "12:05",
        text: ["Are we inside the 68,000? And who pays for the matt fronts?"],
      },
      {
        from: maya,
        day: -2,
        time: "14:20",
        files: ["Kitchen budget.csv", "Joinery compared.csv"],
        text: [
          "Joinery 48,700, worktop 6,400, tiles 9,150. That leaves 3,750. The fronts come out of it, if Huda wants them.",
        ],
      },
    ],
  },
  {
    subject: "The green is back",
    people: [sahl, maya],
    mails: [
      {
        from: sahl,
        day: 0,
        time: "07:30",
        text: [
          "Fired twice, cut by hand, and in our shop in Deira again.",
          "It left the kiln the colour of a pond at noon and cooled down to bottle glass. We have looked at little else since.",
          "Come and hold one against the light.",
          "Sahl Tiles. You get this letter because you once asked us for a blue.",
        ],
        html: greenLetter,
        pictures: { "green-tiles@sahl": "Green with darker grout.png" },
      },
    ],
  },
  {
    subject: "A kind word about white",
    people: [sahl, maya],
    mails: [
      {
        from: sahl,
        day: -9,
        time: "07:30",
        text: [
          "Nobody writes poems about white tiles, so here is one sentence: put eleven whites on a wall and only one of them will be quiet.",
          "Ours is number nine.",
          "Sahl Tiles, Deira",
        ],
      },
    ],
  },
  {
    subject: "14 m² for your friend",
    people: [sahl, omar],
    mails: [
      {
        from: sahl,
        day: -3,
        time: "18:20",
        text: [
          "Cousin, the green is yours at the family price if you come for it yourself and drink a coffee.",
        ],
      },
      { from: omar, day: -3, time: "18:26", text: [`${weekday(2)}, half past nine. Two sugars.`] },
    ],
  },
];
