/*
 * Writes out the channels and bots that Maya's account alone gets, as she is the one person in
 * each, and last a chat of notes to herself. Where the sender is null, a message bears the chat's
 * title as its sender's name. The notes have no title: with nobody else in `people`, `placeOf`
 * falls back to Maya, as a chat of kind "user" on Telegram, and a null sender there would leave
 * the name empty. The day names are passed in, so the dates in the texts follow the clock.
 */
import { cast } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { Conversation } from "../sample";

/**
 * A line from `maya` is matched by id and counts as sent by her, so "/sunset" is her own message
 * and the answer with null is one received. Reactions are written as totals: "👍214 🔥61" is split
 * at the space into 214 and 61, and without a star neither is marked as hers. A sign and its
 * number therefore stand together, with one space between the pairs.
 */
const { maya } = cast;

/** Channels and bots, which write in their own name, and what Maya keeps for herself. */
// biome-ignore format: one line a message reads best
export const channelConversations = ({ date, weekday }: DayNames): Conversation[] => [
  {
    title: "Dubai Design Week",
    kind: "channel",
    people: [maya],
    members: 48_210,
    messages: [
      [-9, "10:00", null, `Doors open on ${date(24)}. Wear shoes that you can take off.`],
      [-1, "17:00", null, `${weekday(3)}'s programme is out. The talk on shade has the best shade.`, { reactions: "👍214 🔥61" }],
    ],
  },
  {
    title: "Al Quoz roads",
    kind: "channel",
    muted: true,
    people: [maya],
    members: 9_804,
    messages: [
      [-3, "06:45", null, "4th Street: one lane, a lorry full of watermelons."],
      [-3, "07:30", null, "4th Street is free. Melons from 2 dirhams at the kerb."],
      [0, "06:50", null, "First Al Khail Street: slow until half past nine."],
    ],
  },
  {
    title: "Glaze of the day",
    kind: "channel",
    people: [maya],
    members: 1_377,
    messages: [
      [-6, "12:00", null, "Today: a green with a light breeze from the west.", { files: ["Green tiles.webp"], reactions: "❤88" }],
      [-2, "12:00", null, "Today: sand, clearing up towards evening.", { files: ["Sand tiles.webp"], reactions: "❤52 🙏9" }],
    ],
  },
  {
    title: "Parcels",
    kind: "bot",
    people: [maya],
    messages: [
      [-4, "08:00", null, "A parcel for The blue door has left Sharjah."],
      [-3, "09:10", null, "It comes between 14:00 and 16:00."],
      [-3, "17:47", null, "Left next door, with the spare keys."],
    ],
  },
  {
    title: "Prayer and sunset",
    kind: "bot",
    archived: true,
    people: [maya],
    messages: [
      [-40, "18:10", maya, "/sunset"],
      [-40, "18:10", null, "The sun sets at 18:21 today."],
    ],
  },
  {
    people: [maya],
    messages: [
      [-30, "22:14", maya, "Oak sample 3, matt oil."],
      [-18, "07:05", maya, "The green of the bus stop on Al Wasl Road. Which one is it?"],
      [-11, "19:33", maya, "For the talk: light is the cheapest material.", { edited: true }],
      [-2, "23:20", maya, "Island, final.", { files: ["The island.webp"] }],
      [-2, "23:21", maya, "Quote to compare in the morning.", { files: ["Teak offer.pdf"] }],
    ],
  },
];
