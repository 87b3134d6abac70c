/*
 * Returns a fixed set of private threads, written by hand, with the dates in their text filled in
 * by the date and weekday functions that come in. A mail's day is an offset from day 0, and the
 * offsets inside the text count from day 0 as well, not from the mail: date(7) in a letter of day
 * -3 is ten days after that letter. Within a thread the mails stand oldest first, and each sender
 * is among its people.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Thread } from "../sample";

/**
 * Several offsets hang together and have to move together. The school invites on day -8 to an
 * evening on day -1 and says thank you on day 0. The visit to the kiln on day 43 lies inside the
 * stay from 41 to 46, and the Muscat days 2, 3 and 4 follow each other. The small room's letter
 * says "tomorrow" on day -1 and means the weekday(0) of its subject. Where a weekday and a date
 * name the same day, as in the appointment on 19, both need the same offset. Plain words like
 * "tomorrow" don't follow when a mail's day is changed.
 */
const { maya, karim, dina, rita, joana, rana, salem, school } = cast;

/** Family, health, friends, and the week in Lisbon. */
export const homeThreads = ({ date, weekday }: DayNames): Thread[] => [
  {
    subject: "Lisbon in November",
    people: [rita, maya],
    mails: [
      {
        from: maya,
        day: -5,
        time: "23:20",
        text: [
          `Are the dates still good, ${date(41)} to ${date(46)}? I'd like to draw your guest room while I'm in it.`,
        ],
      },
      {
        from: rita,
        day: -2,
        time: "19:44",
        text: [
          "Ma chère,",
          `The room is yours from ${date(41)}. It has a bed, a lamp and a view of a wall that I love. The stairs are steep, 84 of them, so pack light.`,
          `Joana expects us at the kiln on ${date(43)}. Her road has stairs too. Je n'y peux rien.`,
          "Rita",
        ],
      },
    ],
  },
  {
    subject: "Your blue, nearly",
    people: [joana, maya],
    mails: [
      {
        from: joana,
        day: -31,
        time: "12:30",
        text: [
          "Dear Maya,",
          "The first blue came out like the sea before rain, the second like the hour after it. You asked for the hour between. I fire again when the wind turns.",
          "Joana",
        ],
      },
    ],
  },
  {
    subject: "Muscat, hour by hour",
    people: [dina, karim, maya],
    mails: [
      {
        from: dina,
        day: -4,
        time: "20:00",
        files: ["Muscat plan.txt"],
        text: [
          `${weekday(2)} 18:05 you land, I stand at the left door. 19:30 fish.`,
          `${weekday(3)} 7:00 the beach, before the heat. 10:00 breakfast. 16:00 the old harbour with Noor.`,
          `${weekday(4)} 15:00 you leave the house, at 17:45 you are home.`,
          "Between 11:00 and 16:00 nobody has to do anything. I planned that as well.",
        ],
      },
      {
        from: karim,
        day: -4,
        time: "20:31",
        text: ["1. No shellfish for Maya.\n2. Noor wants to see a dhow.\n3. Rest: done."],
      },
    ],
  },
  {
    subject: "Papers for the car",
    people: [karim, maya],
    mails: [
      {
        from: karim,
        day: -3,
        time: "08:40",
        text: [
          `1. Registration runs out on ${date(7)}: mine, I go there on ${weekday(5)}.`,
          `2. Insurance on ${date(16)}, AED 2,150: yours?`,
          "3. Tyres: done.",
        ],
      },
      {
        from: maya,
        day: -3,
        time: "09:02",
        files: ["Renewals.csv"],
        text: ["2 is mine. Thank you for 3. The others are in the list."],
      },
    ],
  },
  {
    subject: "Class 4B: an evening for parents",
    people: [school, maya, karim],
    mails: [
      {
        from: school,
        day: -8,
        time: "14:00",
        files: ["Class 4B evening.pdf"],
        text: [
          "Dear parents,",
          `We would like to show you what the children have built this term: on ${weekday(-1)}, ${date(-1)}, at 17:30, in the art room.`,
          "Harbour School, class 4B",
        ],
      },
      {
        from: school,
        day: 0,
        time: "07:45",
        text: [
          "Dear parents,",
          `Thank you for coming. The cardboard city stays up until ${date(9)}; Noor's library is the one with the blue door.`,
          "Harbour School, class 4B",
        ],
      },
    ],
  },
  {
    subject: `${weekday(0)}s in the small room`,
    people: [rana, maya],
    mails: [
      {
        from: rana,
        day: -1,
        time: "13:05",
        text: ["We are six tomorrow, so it's the small room. Bring socks and nothing else.", "Rana"],
      },
    ],
  },
  {
    subject: "Appointment",
    people: [salem, maya],
    mails: [
      { from: salem, day: -10, time: "09:30", text: [`${weekday(19)}, ${date(19)}, 8:15. Second floor.`] },
    ],
  },
];
