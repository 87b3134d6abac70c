/*
 * Supplies the owner's own sample chats as data, from a parked one that waits for decisions to one
 * that goes on in the Telegram bot. Dates inside the texts are computed from the day names, while
 * times, sums and measures are written out. Between them the chats show the forms an answer can
 * take: paragraphs, quotes, tables, steps, checklists, file links and a suggested reply.
 * `conversationOf` in `../sample` later turns each into a stored conversation, adding ids and
 * timestamps.
 */
import { cast, projects } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import { fileLink, steps, table } from "../markdown";
import type { SampleChat } from "../sample";
import { compareQuotes } from "../scenes/kitchen";

/**
 * `maya` has to be the very object from `cast`: a parked chat's run counts as a member's as soon
 * as its author is another object, even one with the same id. `lina` and `omar` serve as mentions,
 * which are reduced to id and name. The "@" names inside the questions are typed by hand, so a
 * name changed in `cast` has to be changed there too. Of `samir` the texts use the role.
 */
const { maya, omar, lina, samir } = cast;
/**
 * Day numbers, not dates: `shortDate` turns them into text. The question about flights and the
 * table that answers it both read them from here, so moving the trip in `projects` moves the two
 * together and they can't contradict each other.
 */
const { fromDay, toDay } = projects.lisbon;

/**
 * Chats are written newest first, by `day` and then `time`, though the list route sorts by
 * `updatedAt` anyway. Day numbers count from the same day in all of them, not from the chat's own:
 * one with `day: -2` was last written in two days ago, yet its `weekday(0)` is today and its
 * `weekday(2)` the day after tomorrow. A weekday in a title also goes into the conversation's id,
 * which therefore changes with the day. The first chat has no turns, so its parked question is its
 * one message.
 */
export const mayaChats = (dayNames: DayNames): SampleChat[] => {
  // Taken out of their object and called bare, so these functions mustn't rely on `this`. The
  // whole of `dayNames` is still needed for `compareQuotes`: the script gets the same names as the
  // question before it, and the dates in both rest on one clock.
  const { date, shortDate, weekday } = dayNames;
  return [
    {
      title: "Joinery quotes for the Nasser kitchen",
      author: maya,
      day: 0,
      time: "09:52",
      turns: [],
      parked: {
        asks: `Take the kitchen quote that's fitted by ${date(37)}.`,
        script: compareQuotes(dayNames),
      },
    },
    {
      title: "Warehouse 14: stairs and permits",
      author: maya,
      day: 0,
      time: "08:58",
      turns: [
        {
          asks: "What does the permit office want?",
          says: [
            `Two drawings of the second stair, in A1, by **${weekday(2)}, ${date(2)}**. Everything else is approved.`,
            "> The second stair has a clear width of 1,200 mm.",
            fileLink("Permit 88-1204.pdf"),
          ],
        },
        {
          asks: "Does ours have that?",
          says: [
            "Yes, to the millimetre.",
            table(["Second stair", "mm"], ["Clear width", 1200], ["Riser, 17 of them", 170], ["Tread", 280]),
          ],
        },
        {
          asks: "Steel is on site?",
          says: ["All of it, since yesterday at 7:20. The handrail follows on the day the drawings are due."],
        },
        {
          asks: "Tell Khalid about the permit",
          says: ["You did, at 8:40 in the group. He made coffee on site a minute later."],
        },
        { asks: "ha", says: [`The hearing is on ${date(13)}, by the way. He will want to bring a kiln.`] },
      ],
    },
    {
      title: "Handover list for the Marina flat",
      author: maya,
      day: -1,
      time: "19:48",
      turns: [
        {
          asks: "Where are we with the handover list?",
          says: [
            "Two points are open.",
            [
              "- [x] Three sets of keys",
              "- [x] Shelf in the bedroom",
              "- [ ] New lock for the balcony door",
              `- [ ] Six pendants, on ${weekday(2)}`,
            ].join("\n"),
            fileLink("Handover list.md"),
          ],
        },
        {
          asks: "Can I make it from Mrs Nasser's?",
          files: ["Spoken on the way.wav"],
          says: [
            "Not by four. You are with her until 16:00, and the flat is 25 minutes away.",
            "Half past four would do. Elena comes straight from her shift, so she may even like it.",
          ],
          actions: [
            {
              kind: "reply",
              label: "Ask Elena for half past",
              text: "Ask Elena whether half past four suits her",
            },
          ],
        },
        {
          asks: "Not yet. @Lina Saab may take Mrs Nasser",
          mentions: [lina],
          says: ["Then I leave both as they are."],
        },
      ],
    },
    {
      title: "Lisbon in November",
      author: maya,
      day: -1,
      time: "15:06",
      turns: [
        {
          asks: `Flights to Lisbon, ${shortDate(fromDay)} to ${shortDate(toDay)}. Aisle, hand luggage.`,
          says: [
            "The cheapest is **AED 2,240**, 240 more than you want to pay.",
            table(
              ["Way", "Leaves", "Lands", "Stops"],
              [`Out, ${shortDate(fromDay)}`, "07:25", "11:40", "none"],
              [`Back, ${shortDate(toDay)}`, "14:15", "01:45", "none"],
            ),
          ],
        },
        {
          asks: "Tell me when it's under 2,000",
          says: ["I look every morning, and keep quiet until then."],
        },
        {
          asks: "What do I pack for 84 steps?",
          says: [
            "Little:",
            steps(
              "a rucksack, nothing with wheels",
              "the short ruler; Rita has a long one",
              `shoes for Joana's road on ${shortDate(43)}`,
              "the card game stays with Dina",
            ),
            "The drawing tube can stay at home too. Her walls are paper enough, she says.",
          ],
        },
        { asks: "merci", says: ["De rien."] },
      ],
    },
    {
      title: `Tiles Omar can get by ${weekday(2)}`,
      author: maya,
      day: -2,
      time: "16:12",
      turns: [
        {
          asks: `Which tiles can @Omar Farouk get by ${weekday(2)}?`,
          mentions: [omar],
          says: [
            "Two, both from his cousin in Deira.",
            table(["Tile", "In stock"], ["Green, second firing", "14 m²"], ["Sand", "31 m²"]),
          ],
        },
        {
          asks: "Green. Is 14 enough?",
          says: [
            "For 13 m² of floor, yes. One row may break, not two: the wall is 14 mm out at the window end.",
          ],
        },
        {
          asks: "And if two break",
          says: ["Then you wait for the third firing. Nobody in Deira gives a date for it."],
        },
      ],
    },
    {
      title: "Invoice 0412, second reminder",
      author: maya,
      day: -2,
      time: "09:31",
      turns: [
        {
          asks: "Did we pay this one?",
          files: ["Invoice 0412.pdf"],
          says: [
            "No. AED 3,180 for the works in flat 1804. The tower reminded you again this morning, with a flower.",
          ],
        },
        {
          asks: `${weekday(0)} at five then`,
          says: [
            `${weekday(0)}, 17:00, ten minutes: **Pay 0412**. It's in your calendar, between ${samir.role} and Pilates.`,
          ],
        },
        {
          asks: "Anything else overdue?",
          says: [
            "Not before midnight. Water and Power wants **AED 1,284.50** today.",
            "The studio's parking permit ran out two days ago. That's no bill, but it may become one.",
          ],
        },
      ],
    },
    {
      title: "On the way, by Telegram",
      author: maya,
      channel: "telegram",
      day: -2,
      time: "08:41",
      turns: [
        { asks: "How long to the studio", says: ["Twelve minutes. The weekly begins at nine."] },
        {
          asks: "Which kitchen quote is fitted first?",
          says: [
            `**${samir.role}**, on ${date(29)}. Teak & Co. is cheaper, and twelve days later.`,
            fileLink("Joinery comparison.pdf"),
          ],
        },
        { asks: "Tea at four?", says: ["Nothing stands against it."] },
      ],
    },
  ];
};
