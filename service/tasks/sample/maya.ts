/*
 * Holds the tasks that Maya's account starts with, in five groups that are joined into one list.
 * Each group is a function of the stage, so that weekdays, due dates and later steps move with the
 * clock. Entries give only what differs from the defaults of placed, which matters most for
 * progress: left out, it becomes 100. The store sorts by creation time when it lists tasks, so the
 * order here isn't the one that a client sees.
 */
import type { Origin } from "~/service/circles/sight";
import { idOf } from "~/service/core/ids";
import { cardId } from "~/service/proposals/sample/links";
import { towerInvoice } from "~/service/proposals/sample/papers";
import { lightingPromise, linenPromise } from "~/service/proposals/sample/promises";
import { cast, projects } from "~/service/sample/cast";
import type { SampleTask, Stage } from "../sample";
import { type Task, taskIdOf } from "../store";
import { waiting } from "./orders";

const { elena, gulf, huda, joseph, karim, khalid, lina, maya, omar, samir, stone, tariq, teak, tower } = cast;
/**
 * Their names stand in titles and serve as tags too. Taken from one place, both stay the same word
 * when a project is renamed.
 */
const { kitchen, warehouse, marinaFlat, lisbon } = projects;

/** What Maya's assistant is at, what failed or was stopped, and what it has done in the last two weeks. */
export const mayasTasks = (stage: Stage): SampleTask[] => [
  ...runningTasks(stage),
  ...waitingTasks(stage),
  ...savedAsks(stage),
  ...failedTasks(stage),
  ...doneTasks(stage),
];

/**
 * Each entry needs a progress below 100, or it would start as done. The store's current lays the
 * steps of ahead over the entry in list order, so they have to be written from early to late: the
 * worktops stand at 64, then 71 with the old summary, 83 with a new one, and 100 after four
 * minutes. A step replaces whole fields. The van's step brings a new inner with a run, and from
 * then on answerOf takes title, summary and progress from that run. Ids made from a card let
 * settle find the task, which then shows 100.
 */
const runningTasks = ({ clock, soon, weekday }: Stage): SampleTask[] => [
  {
    title: `Compare worktops for the ${kitchen.name}`,
    summary: "Four of six makers have answered.",
    tags: [kitchen.name],
    progress: 64,
    due_date: clock.date(1),
    came: [0, "06:20"],
    inner: {
      areas: ["mail"],
      ahead: [
        { at: soon(1), change: { progress: 71 } },
        { at: soon(2), change: { progress: 83, summary: "Three are compared. The fourth wrote in prose." } },
        {
          at: soon(4),
          change: {
            progress: 100,
            summary:
              "Terrazzo, AED 6,400: one piece, so the island needs no joint. Two makers never answered.",
          },
        },
      ],
    },
  },
  {
    title: `Flights to ${lisbon.name} below AED 2,000`,
    summary: "AED 2,240 this morning, 60 less than yesterday.",
    tags: [lisbon.name],
    progress: 20,
    watch: { id: idOf("watch", "flights") },
    came: [-1, "15:08"],
  },
  {
    title: `A price for the lift of ${warehouse.name}`,
    summary: "Not on the maker's list yet. I look every evening.",
    tags: [warehouse.name],
    priority: "low",
    progress: 10,
    watch: { id: idOf("watch", "lift") },
    came: [-6, "18:05"],
  },
  {
    title: "Two drawings of the second stair in A1",
    summary: "One is drawn. The office closes at two.",
    tags: [warehouse.name, "permit", "drawings", "A1"],
    priority: "high",
    progress: 50,
    due_date: `${clock.date(2)}T14:00`,
    by: { name: lina.name },
    came: [0, "09:12"],
    inner: { areas: ["mail"] },
  },
  {
    id: taskIdOf(cardId("commitment", lightingPromise)),
    title: `Send ${omar.name} the lighting plan`,
    summary: "It's drawn. He gets it after the site visit.",
    tags: [warehouse.name],
    priority: "high",
    progress: 90,
    due_date: `${clock.date(0)}T18:00`,
    came: [0, "07:41"],
    inner: { areas: ["mail"] },
  },
  {
    id: taskIdOf(cardId("bill", towerInvoice)),
    title: "Pay invoice 0412",
    summary: `AED 3,180 to ${tower.name}. There is time for it at five.`,
    tags: [marinaFlat.name],
    priority: "high",
    progress: 0,
    due_date: `${clock.date(0)}T17:00`,
    came: [-2, "09:33"],
    inner: { areas: ["mail"] },
  },
  {
    title: "Check in for the flight to Muscat",
    summary: `It opens on ${weekday(1)} at 17:00. Aisle, hand luggage.`,
    progress: 10,
    due_date: `${clock.date(1)}T17:00`,
    came: [-4, "20:15"],
  },
  {
    title: "Gather the invoices of the third quarter",
    tags: ["studio"],
    priority: "low",
    progress: 35,
    due_date: clock.date(9),
    came: [-3, "09:05"],
  },
  {
    title: "When can the plotter be mended?",
    summary: `I have asked ${joseph.name}.`,
    tags: ["studio"],
    progress: 40,
    came: [0, "10:11"],
    inner: {
      areas: ["messengers"],
      ahead: [{ at: soon(1.5), change: { progress: 100, summary: "“There at four.”" } }],
    },
  },
  {
    title: `A van for the pendants on ${weekday(2)}`,
    summary: "Asking three drivers.",
    tags: [marinaFlat.name],
    progress: 30,
    came: [0, "10:02"],
    inner: {
      ahead: [
        {
          at: soon(3),
          change: waiting(maya.id, {
            title: `Book a van for the pendants on ${weekday(2)}`,
            what: "AED 240, from 12:30 on. The driver carries, and has blankets.",
            reply: "Booked. He rings when he stands downstairs.",
          }),
        },
      ],
    },
  },
];

/**
 * These give no progress, because answerOf lays the run's standing over the record: while the run
 * awaits approval the task shows 50, and "awaiting-approval" is added to its own tags. Allowing
 * the order leads to the reply; declining it leads to "Left as it is." and the standing of a
 * cancelled run. The title also makes the run's id, so two orders need different titles. Nothing
 * after the spread may set inner, since that would drop the run.
 */
const waitingTasks = ({ date }: Stage): SampleTask[] => [
  {
    ...waiting(maya.id, {
      title: "Order the tile samples",
      what: "Six tiles for AED 90, at the studio tomorrow.",
      reply: "Ordered. They come before noon.",
    }),
    tags: [kitchen.name],
    priority: "high",
    came: [0, "06:45"],
  },
  {
    ...waiting(maya.id, {
      title: "Renew the studio's parking for a year",
      what: `AED 600. The old permit ends on ${date(-4)}.`,
      reply: "Renewed. The new one is in your mail.",
    }),
    tags: ["studio"],
    came: [-13, "08:20"],
  },
];

/**
 * The question is kept apart from the title, as the two can differ: "Unpaid invoices" was asked as
 * "Which invoices are unpaid?". A chat that goes on from here opens with the question, followed by
 * the output of the run with this run_id, or by the summary when no such run is found. The ask
 * without a run_id therefore goes on from its summary.
 */
const savedAsks = ({ weekday }: Stage): SampleTask[] => [
  {
    title: "Brief me for today",
    summary: `A site visit before lunch, and ${samir.name} expects you at three.\n\n11:30 Site visit, ${warehouse.name}. Leave at 10:50.\n15:00 Oak samples.\n\nPromised for today: the lighting plan for ${omar.name}.`,
    tags: ["ask"],
    run_id: idOf("run", "brief me"),
    came: [0, "07:30"],
    inner: { question: "Brief me for today", areas: ["calendar", "mail"] },
  },
  {
    title: "Unpaid invoices",
    summary: `Your second mailbox didn't answer. I ask again on ${weekday(5)}.`,
    tags: ["ask", "failed"],
    progress: 30,
    came: [-2, "09:00"],
    inner: { question: "Which invoices are unpaid?", areas: ["mail"] },
  },
  {
    title: `ماذا يريد ${khalid.name}؟`,
    summary: "فرنًا ثانيًا، ونافذة فوقه. ولا يريد شيئًا عاجلًا.",
    tags: ["ask"],
    run_id: idOf("run", "khalid"),
    came: [-1, "21:40"],
    inner: { question: `ماذا يريد ${khalid.name}؟`, areas: ["messengers"] },
  },
];

/**
 * Both the tag and the progress are needed. A tag out of "error", "failed" and "cancelled" keeps
 * the task from the store's open list, wherever it stands among the tags, and a progress below 100
 * keeps it from what counts as done. With the tag alone, the default of 100 would put a failed
 * task among the finished ones.
 */
const failedTasks = ({ weekday }: Stage): SampleTask[] => [
  {
    title: `Book the goods lift for ${weekday(2)}`,
    summary: `From nine to ten it belongs to a piano. ${tower.name} offers one o'clock.`,
    tags: ["failed", marinaFlat.name],
    priority: "high",
    progress: 40,
    came: [0, "06:52"],
    inner: { areas: ["mail"] },
  },
  {
    title: `Print the plans for ${omar.name}`,
    summary: "The plotter took the paper and kept it.",
    tags: ["error", warehouse.name],
    progress: 80,
    came: [-1, "18:30"],
  },
  {
    title: "Find a kiln for the pottery school",
    summary: `Stopped. ${khalid.name} found one himself, at two in the morning.`,
    tags: ["cancelled", warehouse.name],
    priority: "low",
    progress: 35,
    came: [-9, "10:30"],
    inner: { areas: ["messengers"] },
  },
];

/**
 * One row of the table below. Title, summary and tag are all plain strings, so the type doesn't
 * notice when two of them change places. Fields that have no column, such as a rating or an id, go
 * into the last element.
 */
type DoneTask = [
  day: number,
  time: string,
  area: Origin,
  title: string,
  summary: string,
  tag: string,
  more?: Partial<Task>,
];

/**
 * No row sets a progress, so placed makes them all 100. The id comes from the title as well,
 * except for the linen, whose id is made from its card so that settling or unsettling can find it.
 * A new row needs a title that no other entry of this account without an id has.
 */
const doneTasks = ({ date, weekday }: Stage): SampleTask[] => {
  // biome-ignore format: reads best as a table
  const tasks: DoneTask[] = [
    [0, "06:15", "mail", "Compare three joiners", `Al Noor keeps both the budget and the date: AED 48,700, fitted on ${date(29)}. ${teak.name} costs less and comes twelve days later.`, kitchen.name, { rating: 5 }],
    [0, "05:40", "calendar", "When is the Marina flat handed over?", `${weekday(1)} at 16:00. The keys wait at the desk.`, marinaFlat.name],
    [-1, "18:45", "mail", `Translate the list for ${elena.name}`, "«Одиннадцать пунктов, по-русски. Два ещё открыты.»", marinaFlat.name],
    [-1, "09:10", "messengers", "Has the steel come?", "All of it, at 7:20. The handrail follows.", warehouse.name],
    [-2, "16:20", "messengers", "Count the green tiles", "13 m² are needed, 14 m² are there. One row may break.", kitchen.name],
    [-2, "10:20", "private", "Minutes of the studio weekly", "Four points, two of them yours: the worktop and the stair.", "studio", { tags: [`meeting:${idOf("meeting", "weekly")}`, "studio"] }],
    [-3, "12:40", "tasks", `Sort the pictures of ${warehouse.name}`, "38, each with the wall that it shows.", warehouse.name],
    [-3, "08:10", "tasks", "Find the papers for the car", `In the folder of the old one. ${karim.name} has them.`, "family"],
    [-4, "09:30", "tasks", `A cake for ${lina.name}`, "Lemon, without a candle for each year.", "studio"],
    [-5, "10:05", "tasks", "A table for the family", "At one, for five, in the shade.", "family"],
    [-5, "09:15", "messengers", "Check the six pendants", `${tariq.name} says six. The picture shows six.`, marinaFlat.name],
    [-6, "17:10", "tasks", "List the snags of the Marina flat", "Eleven, with a picture of each.", marinaFlat.name, { by: { name: lina.name } }],
    [-6, "11:50", "mail", "Ask six makers for a worktop", `2,400 by 900. All have the drawing, ${stone.name} wants it in inches.`, kitchen.name],
    [-7, "18:30", "messengers", `Write down what ${huda.name} wishes for`, "Seven things. Her husband added one: lighter.", kitchen.name],
    [-8, "14:15", "mail", `Read the new offer of ${gulf.name}`, "AED 55,900, now with the island.", kitchen.name],
    [-10, "11:20", "tasks", "An hour at the dentist", `${weekday(-1)}, 8:30.`, "family"],
    [-11, "15:45", "messengers", "Which linen was it?", "The one under the drawing, with a hem of 100 mm.", marinaFlat.name, { id: taskIdOf(cardId("commitment", linenPromise)) }],
    [-12, "10:45", "tasks", "Move the old plans to the archive", "212 files. Nothing was deleted.", "studio"],
    [-13, "09:20", "mail", "File the invoices of last month", "Fourteen. Number 0412 came while I was at it.", "studio"],
  ];
  // The extra fields come last and replace whole values. That is why the weekly's minutes repeat
  // "studio" in their own tags: the list from the column is gone by then. An inner given there
  // would drop the area in the same way.
  return tasks.map(([day, time, area, title, summary, tag, more]) => ({
    title,
    summary,
    tags: [tag],
    came: [day, time],
    inner: { areas: [area] },
    ...more,
  }));
};
