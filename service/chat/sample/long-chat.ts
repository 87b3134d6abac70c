/*
 * Generates a chat of any length by running every combination of person, thing and question shape
 * through templates, then starting over with an earlier day. The same length and the same day
 * names give the same messages, so measurements can be compared.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Message } from "../conversations";
import { list, table } from "../markdown";

const people = Object.values(cast);
const things = [
  "the oak",
  "the stair",
  "the pendants",
  "the green tiles",
  "the invoice",
  "the curtains",
  "the permit",
];

/**
 * `count` is the number of messages so far, hence even: 0, 2, 4. The second exchange gets 2 and
 * answers "AED 100."
 */
type Subject = { person: string; thing: string; day: string; count: number };

/** Every shape that an answer takes, from three words to a program. */
const exchanges: ((subject: Subject) => [question: string, answer: string])[] = [
  ({ person, thing, day }) => [
    `Did ${person} write about ${thing} on ${day}?`,
    `Yes, twice. The second time **${person}** took the first one back.`,
  ],
  ({ person, thing, day, count }) => [
    `What does ${person} still get for ${thing}, ${day}?`,
    `AED ${count * 50}.`,
  ],
  ({ person, thing, day, count }) => [
    `${thing} with ${person} by ${day}, who does what?`,
    [
      `${person} has the most to do:`,
      table(["Who", "What", "Hours"], [person, thing, (count % 7) + 1], [cast.omar.name, "the way there", 1]),
    ].join("\n\n"),
  ],
  ({ person, thing, day }) => [
    `What do I ask ${person} about ${thing} on ${day}?`,
    list(
      `Is all there for ${thing}?`,
      "Who carries it upstairs?",
      "Does the price hold until the end of the month?",
    ),
  ],
  ({ person, thing, count }) => [
    `لو سمحتِ، ماذا قال ${person} في الرسالة ${count}؟`,
    `قال إنّ العمل على ${thing} يسير كما اتفقتما، وسيتصل بعد الظهر.`,
  ],
  ({ thing, count }) => [
    `A line for the plotter, sheet ${count}`,
    `\`\`\`sh\nplot --sheet ${count} --size A1 --title "${thing}"\n\`\`\``,
  ],
  ({ person, thing, day, count }) => [
    `Sum up what ${person} said of ${thing} on ${day}`,
    [
      `You spoke for ${count % 50} minutes, most of them about ${thing}. ${person} wanted it earlier, you wanted it straight, and in the end you agreed on straight.`,
      "> Measure it once more before anybody cuts.",
      "Nothing was signed. The next call is yours.",
    ].join("\n\n"),
  ],
];

/** A conversation longer than anybody has one, to measure with: two messages an exchange, and no question twice. */
export function longChat(length: number, { date }: DayNames): Message[] {
  const messages: Message[] = [];
  // Has no end of its own; the check inside returns. Seven things in seven shapes make 49
  // exchanges, or 98 messages, for one person before the next one's turn.
  for (let day = 0; ; day -= 1) {
    for (const { name: person } of people) {
      for (const thing of things) {
        for (const exchange of exchanges) {
          // Checked before a pair is added, so an odd length is exceeded by one: 5 gives 6
          // messages, while 0 gives none.
          if (messages.length >= length) return messages;
          // Two of the shapes, the Arabic one and the plotter's, name neither thing nor day in the
          // question. There the count alone keeps one question from repeating another.
          const [question, answer] = exchange({ person, thing, day: date(day), count: messages.length });
          messages.push({ role: "user", content: question }, { role: "assistant", content: answer });
        }
      }
    }
  }
}
