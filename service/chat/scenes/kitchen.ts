/*
 * Holds the scenes about the Nasser kitchen, from the joiners' quotes to the state of the whole
 * project. Budget, costs and quotes come from the shared project data and days are counted from
 * the clock, but many sentences carry figures of their own that have to agree with that data. The
 * quotes show how: fitting on day 29 and finishing on day 37 make the "eight days to spare". Mails
 * and chat messages are handed to ask and go out when allowed, and the sentence after them depends
 * on what was.
 */
import { cast, projects } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import { ask, type Beat, say, suggest, think, use, wait } from "../beats";
import { amount, fileLink, list, steps, table } from "../markdown";
import { ifOpen } from "../member-script";
import type { Scene } from "../scenes";
import { mailTo, messageTo } from "./calls";

const { huda, lina, omar, samir } = cast;
const { budget, costs, quotes } = projects.kitchen;
/**
 * What remains after the three parts that the overview of the project lists in its table. A
 * further part has to be subtracted here as well as added there, or the rows and the remainder no
 * longer make up the budget.
 */
const left = budget - costs.joinery - costs.worktop - costs.floorTiles;

/** Three quotes, one of them in time, and the yes that Samir waits for. */
export const compareQuotes = ({ date, shortDate }: DayNames): Beat[] => [
  think(
    `The kitchen has to be finished by ${date(37)}, so the day of the fitting decides and not the price. Three joiners have sent a quote; I need the latest one of each.`,
  ),
  use(
    "mailbox_search",
    { query: "quote Nasser kitchen" },
    list("Quote 2231", "GC-118", "Our offer and the oak samples"),
  ),
  use(
    "mailbox_read",
    { subject: "Quote 2231, Nasser kitchen" },
    `Fitted on ${date(29)}, AED 48,700, five years' guarantee`,
  ),
  use("create_document", { filename: "Joinery comparison.pdf" }, "Done"),
  say(
    "**Al Noor Joinery** is the only one, with eight days to spare.\\\nTeak & Co. is cheaper, but four days late.",
    table(
      ["Workshop", "AED", "Fitted", "Guarantee"],
      ...quotes.map(({ workshop, amount: price, day, guarantee }) => [
        workshop,
        price,
        shortDate(day),
        `${guarantee} years`,
      ]),
    ),
    fileLink("Joinery comparison.pdf"),
  ),
  ask(
    [
      mailTo({
        tool: "gmail_reply",
        to: samir,
        subject: "Re: Quote 2231, Nasser kitchen",
        text: `Dear Samir, please go ahead with quote 2231. Does ${date(29)} still hold?`,
      }),
    ],
    (allowed) => [
      allowed.length > 0
        ? say("Samir has your yes, and the oak stays where it is.")
        : say("Nothing went out. Samir holds the boards until noon, then they go to a hotel."),
    ],
  ),
];

/**
 * These figures are plain text and don't follow the project data. Quartzite at 8,900 and "2,500
 * dearer" puts the terrazzo at 6,400, and the 3,750 said to be left must equal what is calculated
 * above. Half of that is 1,875, close to the 1,900 that the matt fronts cost.
 */
const worktopThoughts = [
  [
    "Terrazzo",
    "One piece, 2,600 long, so the island needs no joint. It weighs 195 kg: Omar needs four people.",
  ],
  ["Quartzite", "2,500 dearer. The budget has 3,750 left, and the matt fronts want half of that."],
  ["Granite", "The slab ends at 2,300. A joint in the middle of an island is where everybody puts a hand."],
  ["Limestone", "Soft and open. There will be lemons in this kitchen."],
] as const;

/**
 * Narrow patterns stand before wide ones. Several examples name the Nasser kitchen, so the scene
 * that hears "kitchen" or "nasser" comes last; placed first, it would also take the question about
 * the joiner. "Tilebook" doesn't set off the pattern for tiles, which wants "tile" or "tiles" as a
 * whole word.
 */
export const kitchenScenes: Scene[] = [
  {
    example: "Which joiner is ready in time for the Nasser kitchen?",
    hears: /quote|joiner/i,
    title: "Joinery quotes for the Nasser kitchen",
    script: compareQuotes,
  },
  {
    example: "Compare the worktops, and take your time",
    hears: /worktop|take your time/i,
    title: "Worktops for the Nasser kitchen",
    // Each stone adds a search, a wait and a thought, twelve beats for the four of them, before
    // the verdict. Six yards asked and four answers leave the two that the last sentence mentions.
    // The price of the terrazzo comes from the project data, and at 6,400 the granite would be 650
    // cheaper.
    script: () => [
      think(
        "Six yards were asked and four have answered. I go through them one by one and measure each against the island, 2,400 by 900.",
      ),
      ...worktopThoughts.flatMap(([stone, thought]) => [
        use("mailbox_search", { query: stone }, "1 mail"),
        wait(6),
        think(thought),
      ]),
      say(
        `**Terrazzo.** Granite is ${amount(costs.worktop - 5750)} cheaper, but comes in two pieces.`,
        table(
          ["Stone", "AED", "Pieces", "Lemon"],
          ["Terrazzo, lot 7", costs.worktop, "1", "wipe it off"],
          ["Granite", 5750, "2", "no matter"],
          ["Limestone", 7200, "1", "a mark for life"],
          ["Quartzite", 8900, "1", "no matter"],
        ),
        "Two yards haven't answered. I'd stop waiting for them.",
      ),
    ],
  },
  {
    example: "Show me the darker grout",
    hears: /grout/i,
    title: "The green tiles with a darker grout",
    // The chat carries the answer, so a member who may read it but not the mail still gets the
    // picture and the voice message. The two files from the mail are an extra.
    script: ({ grants }) => [
      use("telegram_read_chat", { chat: "Nasser kitchen" }, "A voice message"),
      say(
        "The green tiles would look like this:",
        fileLink("Green with darker grout.png"),
        `**${lina.name}** brought the wish this morning:`,
        fileLink("Lina on the grout.wav"),
        "It costs nothing more, and there are enough tiles.",
      ),
      ...ifOpen(
        grants,
        use("mailbox_search", { query: "tiles" }, list("Tile stock.csv", "Quote 2231.pdf")),
        say(fileLink("Tile stock.csv"), fileLink("Quote 2231.pdf")),
      ),
    ],
  },
  {
    example: "Does Tilebook have the green one?",
    hears: /tilebook/i,
    title: "The green tile in Tilebook",
    // Whether the owner has connected the server is looked up when the script is built, so the
    // same question gets another answer after connecting. Without the connection the search tool
    // isn't named at all, and the script just reports the status.
    script: ({ world, ownerId }) =>
      world.serverTies.find(ownerId, "tilebook")
        ? [
            use("tilebook_search", { colour: "green", cut: "by hand" }, "1 tile, 2 makers"),
            say(
              "Yes, and two makers fire it:",
              list("**Sahl Tiles**, Deira, in stock", "**Joana Almeida**, Lisbon, six weeks"),
            ),
          ]
        : [
            use("mcp_directory_status", { server: "tilebook" }, "Not connected"),
            say(
              "Tilebook isn't connected. You find it among the servers in **Sources**; it wants no sign-in.",
            ),
          ],
  },
  {
    example: "Ask Omar to hold the green tiles",
    hears: /\btiles?\b/i,
    title: "Green tiles for the Nasser kitchen",
    // With 14 m² in stock and 13 needed, 1 m² is spare, which is the row that may break. The
    // message goes to the group chat and not to Omar alone, and the first row is set for five days
    // after today.
    script: ({ weekday }) => [
      use("telegram_read_chat", { chat: "Nasser kitchen" }, "14 m² are in stock. Shall I hold them?"),
      say("He has 14 m². You need 13, so one row may break."),
      ask(
        [
          messageTo({
            tool: "telegram_send",
            chat: "Nasser kitchen",
            text: `Yes, hold all 14. First row on ${weekday(5)}.`,
            source: "telegram_read_chat",
          }),
        ],
        (allowed) => [say(allowed.length > 0 ? "Told him." : "Not sent. The tiles are still anybody's.")],
      ),
    ],
  },
  {
    example: "Where does the Nasser kitchen stand?",
    hears: /kitchen|nasser/i,
    title: "Where the Nasser kitchen stands",
    // The remainder and the three costs are taken from the project data, whereas the budget in the
    // recalled memory is written out as 68,000 and must be kept equal by hand. The first
    // suggestion contains both "quote" and "kitchen"; it leads to the comparison of quotes because
    // that scene stands earlier in this list. The second repeats the example of the tile scene
    // word for word.
    script: ({ date }) => [
      think("Money, dates, and who waits for whom."),
      use(
        "recall_memories",
        { query: "Nasser kitchen" },
        list("The budget is AED 68,000", `Finished by ${date(37)}`),
      ),
      use("mailbox_search", { query: "Nasser" }, "9 mails"),
      use("telegram_read_chat", { chat: "Nasser kitchen" }, "14 m² are in stock. Shall I hold them?"),
      say(
        `On time, with **AED ${amount(left)}** left of ${amount(budget)}.`,
        table(
          ["Part", "AED", "Now"],
          ["Joinery", costs.joinery, "Samir holds the oak until noon"],
          ["Worktop", costs.worktop, "Terrazzo, lot 7, not ordered"],
          ["Floor tiles", costs.floorTiles, "14 m² at Omar's cousin's"],
        ),
        "Three people wait for you:",
        steps(
          `**${samir.name}**, for your yes to the smoked oak`,
          `**${omar.name}**: hold the 14 m² of green?`,
          `**${huda.name}**, who asks for a darker grout and matt fronts. The fronts cost 1,900.`,
        ),
      ),
      suggest(
        {
          kind: "reply",
          label: "Say yes to Samir",
          text: `Take the kitchen quote that's fitted by ${date(37)}.`,
        },
        { kind: "reply", label: "Hold the tiles", text: "Ask Omar to hold the green tiles" },
      ),
    ],
  },
];
