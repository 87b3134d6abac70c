/*
 * Holds the scenes about Maya's day: the brief, an evening class, Omar's messages, open bills and
 * a delivery. Some scripts read the world when they are built, so their answers follow its present
 * state, while others tell fixed sample facts in which just the dates move with the clock.
 * Building a script changes nothing; writes wait in the change of a call that is put to the user
 * with ask. Suggested replies come back as ordinary messages, so their texts must match the
 * pattern of the scene they are meant to open.
 */
import { openBrief } from "~/service/briefs/brief";
import { mayasBriefs } from "~/service/briefs/sample";
import { sampleEventId } from "~/service/calendar/sample";
import { briefWithinLimits } from "~/service/off-limits/forget";
import { cast, projects } from "~/service/sample/cast";
import { ask, say, suggest, think, use } from "../beats";
import { amount, fileLink, list, table } from "../markdown";
import { ifOpen } from "../member-script";
import type { Scene } from "../scenes";
import { mailTo } from "./calls";

const { omar, power, rana, sahl, tariq, tower } = cast;
const { kitchen } = projects;

/**
 * The time zone is fixed, so the result doesn't depend on where the server runs: 06:20 UTC on 14
 * October 2026 reads as Wednesday, 10:20. A text that isn't a date makes format throw a
 * RangeError.
 */
const timeOf = (moment: string) =>
  new Intl.DateTimeFormat("en-GB", {
    weekday: "short",
    hour: "2-digit",
    minute: "2-digit",
    timeZone: "Asia/Dubai",
  }).format(new Date(moment));

/**
 * Order matters, as the first matching pattern wins. "What did Omar send today?" contains "today"
 * and therefore gets the brief, although the pattern for Omar's messages fits as well.
 */
export const dayScenes: Scene[] = [
  {
    example: "Brief me for today",
    hears: /brief|\btoday\b|my day/i,
    title: "Today",
    script: ({ world, ownerId, grants, ...dayNames }) => {
      const { clock } = world;
      const brief = briefWithinLimits(world, ownerId, mayasBriefs.daily({ ...dayNames, clock }));
      // The brief passes the off-limits check first, and openBrief then gets what that leaves,
      // together with the grants. Either step may leave parts out, so the lists default to empty
      // and the weather may be missing.
      const { summary, agenda = [], bills = [], tasks = [], weather } = openBrief(grants, brief);
      const day = { time_min: clock.at(0, "00:00"), time_max: clock.at(0, "23:59") };
      // A part without entries drops its heading as well. With no bills the beat for the bills
      // tool goes too, so the script doesn't name a tool whose findings it never tells.
      return [
        think("The calendar first, then what is promised for today and what is due."),
        use("calendar_list_events", day, list(...agenda.map(({ title }) => title))),
        use("outlook_calendar_list_events", day, "No events"),
        ...(bills.length > 0 ? [use("uae_bills", {}, list(...bills.map(({ name }) => name)))] : []),
        say(
          summary,
          table(
            ["Time", "What"],
            ...agenda.map(({ time, title, prep }) => [time, prep ? `**${title}.** ${prep}` : title]),
          ),
          ...(tasks.length > 0 ? ["Promised for today:", list(...tasks)] : []),
          ...(weather
            ? [`${weather.high_c}° and ${weather.condition.toLowerCase()}. ${weather.advice.join(". ")}.`]
            : []),
        ),
        suggest(
          { kind: "reply", label: "Answer whoever waits", text: "Answer everybody who waits for me" },
          { kind: "reply", label: "Skip Pilates", text: "Cancel Pilates tonight" },
          { kind: "reply", label: "Unpaid invoices", text: "Unpaid invoices" },
        ),
      ];
    },
  },
  {
    example: "Cancel Pilates tonight",
    hears: /pilates/i,
    title: "An evening without Pilates",
    // The closing line is picked by the number of allowed calls: 0 keeps the class at 18:00, 1
    // means half is done, 2 means the evening is free. A third call in the list would need a
    // fourth sentence, or the answer would be empty when all are allowed.
    script: ({ weekday }) => [
      use("mailbox_read", { subject: `${weekday(0)}s in the small room` }, "We are six tomorrow"),
      say("Your calendar is the easy part. Rana has laid out six mats, so she should hear of it too."),
      ask(
        [
          {
            tool: "calendar_delete_event",
            effect: "write",
            summary: "Delete Pilates",
            args: { event: "Pilates", start: `${weekday(0)}, 18:00` },
            result: "Deleted",
            // The event is found by the id that the sample calendar gives to Pilates on day 0. The
            // args above are what the user sees and play no part here, so a new name or day has to
            // be changed in both places.
            change: (world, { account }) => world.events.remove(account.id, sampleEventId("Pilates", 0)),
          },
          mailTo({
            tool: "gmail_reply",
            to: rana,
            subject: `Re: ${weekday(0)}s in the small room`,
            text: "I can't come tonight. That makes you five, and somebody gets the window.",
            source: "mailbox_read",
          }),
        ],
        (allowed) => [
          say(
            ["Then it's 18:00, with socks.", "Half of it is done.", "Done. The evening is yours."][
              allowed.length
            ] ?? "",
          ),
        ],
      ),
    ],
  },
  {
    example: "What did Omar send?",
    hears: /what .*omar|omar (send|sent|write|wrote|say|said)/i,
    title: "What Omar sent",
    script: ({ world, ownerId, grants }) => {
      const chats = world.messengers.all(ownerId);
      // Omar counts as waiting while the last message in the kitchen chat is his. Once somebody
      // else has written after him, the bold question and the suggestion to hold the tiles both
      // disappear. An empty chat counts as not waiting.
      const isWaiting = chats.some(
        ({ title, messages }) => title === kitchen.name && messages.at(-1)?.sender_name === omar.name,
      );
      // Collects his messages from all chats, then sorts before cutting, so the six that remain
      // are the newest across chats and not six from the first one. Comparing the dates as text
      // gives the right order as long as they share one ISO format and offset.
      const messages = chats
        .flatMap(({ title, messages }) =>
          messages
            .filter(({ sender_name }) => sender_name === omar.name)
            .map(({ date, text, media }) => {
              // Text wins over an attachment, so a photo with a caption shows the caption. An
              // empty text counts as none.
              const said = text ? `“${text}”` : media?.kind === "photo" ? "a photo" : "a file";
              return { date, line: `${timeOf(date)}, ${title}: ${said}` };
            }),
        )
        .sort((one, other) => other.date.localeCompare(one.date))
        .slice(0, 6)
        .map(({ line }) => line);
      // The chats are enough to answer the question, so the mail search stands in ifOpen and its
      // absence doesn't cost a member the whole answer.
      return [
        use("telegram_search_messages", { query: omar.name }, list(...messages)),
        use("whatsapp_read_messages", { chat: omar.name }, "2 messages"),
        say(
          isWaiting
            ? "One question and a row of reports. **He wants to know whether to hold the 14 m² of green tiles.**"
            : "Nothing that waits for you.",
          list(...messages),
        ),
        ...ifOpen(
          grants,
          use("mailbox_search", { query: omar.name }, "Tiles for the Nasser kitchen"),
          say("By mail he sent the stock of his cousin's shop.", fileLink("Tile stock.csv")),
        ),
        suggest(
          ...(isWaiting
            ? [{ kind: "reply", label: "Hold the tiles", text: "Ask Omar to hold the green tiles" } as const]
            : []),
          { kind: "reply", label: "Send him the lighting plan", text: "Send Omar the lighting plan" },
        ),
      ];
    },
  },
  {
    example: "Unpaid invoices",
    hears: /invoice|unpaid|\bbills?\b/i,
    title: "Unpaid invoices",
    // The total is added up here, 1,284.50 and 3,180 making 4,464.50, but the same amounts are
    // repeated in the search result and the table. A changed amount must be changed in all of
    // them.
    script: ({ shortDate, grants }) => [
      use(
        "mailbox_search",
        { query: "invoice OR bill due" },
        list("Your bill, AED 1,284.50", "Invoice 0412"),
      ),
      say(
        `Two, together **AED ${amount(1284.5 + 3180)}**.`,
        table(
          ["From", "AED", "Due"],
          [power.name, 1284.5, `${shortDate(-2)}, overdue`],
          [`${tower.name}, invoice 0412`, 3180, "today, second reminder"],
        ),
        `Between them lay two letters from ${sahl.name}.`,
        fileLink("Invoice 0412.pdf"),
      ),
      ...ifOpen(
        grants,
        use("list_reminders", {}, "Pay invoice 0412, 17:00"),
        say("You keep 17:00 free for the second one. The first takes two minutes more."),
      ),
      suggest({ kind: "reply", label: "No more tile letters", text: "Get rid of the tile newsletter" }),
    ],
  },
  {
    example: "Has Tariq shipped the pendants?",
    hears: /tariq|pendants?/i,
    title: "Tariq's pendants",
    // The finding is Arabic for "six of six", which the answer passes on as "All six". The
    // delivery day is two days after the clock's today.
    script: ({ weekday }) => [
      use("mailbox_search", { query: tariq.name }, "ستة من ستة"),
      say(`All six, in two boxes, here on ${weekday(2)}. Basil Karam drives them over and rings first.`),
      suggest({
        kind: "add_contact",
        label: "Keep Basil's number",
        contact: {
          name: "Basil Karam",
          identities: [{ kind: "whatsapp", value: "+971500000183", label: "van" }],
        },
      }),
    ],
  },
];
