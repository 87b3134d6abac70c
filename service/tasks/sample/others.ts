/*
 * Gives the few tasks with which Lina's and Omar's accounts start. Both lists are functions of the
 * stage, so that their weekdays and due dates follow the clock, and placed fills in what an entry
 * leaves out.
 */
import { cast, projects } from "~/service/sample/cast";
import type { SampleTask, Stage } from "../sample";
import { waiting } from "./orders";

const { huda, khalid, maya, omar } = cast;
const { kitchen, warehouse } = projects;

/** A day on which hardly anything happens. */
export const linasTasks = ({ weekday }: Stage): SampleTask[] => [
  {
    title: "Your day",
    summary: `The site visit at 11:30, with ${maya.name}.\nNothing else, and nobody waits for you.`,
    tags: ["digest"],
    came: [0, "07:00"],
  },
  {
    title: `Who goes to ${huda.name} on ${weekday(1)}?`,
    summary: `${maya.name}, at 15:00.`,
    tags: [kitchen.name],
    came: [-1, "17:25"],
  },
];

/**
 * The anchors take their progress from the run that waiting makes. The steel has its own, 65 for
 * 11 of 17 treads, and the lift has none, so it counts as done.
 */
export const omarsTasks = ({ clock, weekday }: Stage): SampleTask[] => [
  {
    ...waiting(omar.id, {
      title: "Order 40 anchors for the second stair",
      what: "M12, galvanised, AED 260. Here tomorrow at seven.",
      reply: "Ordered.",
    }),
    priority: "high",
    tags: [warehouse.name],
    came: [0, "07:10"],
  },
  {
    title: "Count the steel on site",
    summary: "11 of 17 treads are counted.",
    tags: [warehouse.name],
    progress: 65,
    due_date: clock.date(0),
    came: [0, "06:30"],
  },
  {
    title: `Tell ${khalid.name} about the lift`,
    summary: `Not before February. He'll ask again on ${weekday(5)}.`,
    tags: [warehouse.name],
    by: { name: maya.name },
    came: [-1, "15:40"],
  },
];
