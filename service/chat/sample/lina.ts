/*
 * Supplies the chats that a member holds in the owner's space, as data for the sample store. One
 * is parked: its script thinks, searches the mailbox, speaks, and then asks about a single mail.
 * The function at its end picks the closing line from the calls that were allowed: one allowed
 * gives the line that it was sent, none the line that it was kept back. The other chat is finished
 * and made of turns alone. Weekdays come from the day names passed in, so a title and its texts
 * move together with the clock.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import { ask, say, think, use } from "../beats";
import { list, table } from "../markdown";
import type { SampleChat } from "../sample";
import { mailTo } from "../scenes/calls";

/**
 * `lina` is the author, and her id is what `conversationsIn` compares with the signed-in user: she
 * finds these chats by it, and the owner sees them as well. `huda` is handed to `mailTo` as the
 * recipient.
 */
const { lina, huda } = cast;

/** What Lina asks in Maya's space. She may prepare mails there; Maya sends them. */
export const linaChats = ({ weekday }: DayNames): SampleChat[] => [
  {
    title: "Samples for Mrs Nasser",
    author: lina,
    day: 0,
    time: "10:08",
    areas: ["mail"],
    turns: [
      {
        asks: "Which samples did Mrs Nasser keep? And where are the others?",
        says: [
          list(
            "**Kept:** the dark oak and the green tile",
            "**With us:** the light oak, in the drawer under the plotter",
          ),
        ],
      },
    ],
    parked: {
      asks: `Can she see a darker grout before she decides? And can you write her that I bring it on ${weekday(1)}?`,
      script: [
        think("Mrs Nasser writes Arabic. The mail goes out in Maya's name, so Maya has the last word on it."),
        use("mailbox_search", { query: "عيّنات المطبخ" }, "5 mails"),
        say("Yes to both. The mail is written and waits for Maya."),
        ask(
          [
            mailTo({
              tool: "gmail_reply",
              to: huda,
              subject: "Re: عيّنات المطبخ",
              text: `مساء الخير هدى، تحضر لينا معها يوم ${weekday(1, "ar")} عيّنتين من الفواصل الأغمق، لتضعيهما بجانب البلاط الأخضر.`,
            }),
          ],
          (allowed) => [say(allowed.length > 0 ? "Maya sent it." : "Maya kept it back. Ask her why?")],
        ),
      ],
    },
  },
  {
    title: `Site visit on ${weekday(1)}`,
    author: lina,
    day: -1,
    time: "17:22",
    areas: ["calendar", "mail"],
    turns: [
      {
        asks: `Who goes to Mrs Nasser on ${weekday(1)}? And is the flat at the same time?`,
        says: [
          "Maya is down for both, and they touch:",
          table(
            ["Time", "Where"],
            ["15:00 to 16:00", "Mrs Nasser, Al Barsha"],
            ["16:00", "Handover, Lantern Tower"],
          ),
          "Between them lie 25 minutes of road.",
        ],
      },
      {
        asks: "Then I take the kitchen? What do I need to know?",
        says: [
          list(
            "The wall is 14 mm out, at the window end.",
            "The island is 2,400 by 900.",
            "She likes to hold things against the light. Allow ten minutes for it.",
          ),
          "I haven't changed Maya's calendar.",
        ],
      },
      { asks: "Good. Does she know?", says: ["Not from me."] },
    ],
  },
];
