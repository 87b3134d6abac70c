/*
 * Builds example promises in three conditions: one still open, two snoozed and two done. A promise
 * links to the mail or chat where it was made and has a due date only where one was set. Snoozed
 * cards return at inner.backAt and done cards carry inner.finishedAt, both turned into
 * milliseconds by Date.parse. The door code is due on day 17 and returns on day 16 at 09:00, a day
 * ahead.
 */
import { cast } from "~/service/sample/cast";
import type { SampleCard, Stage } from "../sample";
import { chatLink, mailLink } from "./links";

/**
 * Omar is needed only for the title below. The others are the people to whom the promises in the
 * list were made.
 */
const { aigul, huda, khalid, omar, rita, yusuf } = cast;

/**
 * No card in this list uses it: replyCards imports it as the title of the promise due today.
 */
export const lightingPromise = `The lighting plan for ${omar.name}`;
/**
 * Its card is done ten minutes after it came, 13:20 to 13:30 on day -11.
 */
export const linenPromise = "Which linen it is";
/**
 * The nine wheels are repeated in the Arabic draft to Khalid, so change both.
 */
export const seatsPromise = "A plan of the seats: 36, and nine at the wheels";

/** What Maya promised others, besides what she promised for today. */
export const promiseCards = ({ clock, weekday }: Stage): SampleCard[] => [
  {
    kind: "commitment",
    title: seatsPromise,
    reason: `You promised it for ${weekday(-1)}. He hasn't asked again, which is unlike him.`,
    source: "telegram",
    came: [-1, "18:00"],
    evidence: {
      from: khalid.name,
      chat: khalid.name,
      contact: khalid.name,
      promise: { due: clock.date(-1), url: chatLink(khalid) },
    },
    actions: [
      {
        kind: "draft_reply",
        label: "Ask for two more days",
        channel: "telegram",
        to: khalid.name,
        body: "صباح الخير خالد. مخطط المقاعد يصلك بعد يومين، والدواليب تسعة.",
      },
      { kind: "task", label: "Add a task", text: "Draw the seats of the pottery school", at: clock.date(2) },
    ],
  },
  {
    kind: "commitment",
    state: "snoozed",
    title: "The new door code, before he starts",
    source: "mail",
    came: [-5, "08:20"],
    evidence: {
      from: yusuf.name,
      promise: { due: clock.date(17), url: mailLink("Five things for Yusuf", 1) },
    },
    actions: [{ kind: "reminder", label: "Remind me" }],
    inner: { backAt: Date.parse(clock.at(16, "09:00")) },
  },
  {
    kind: "commitment",
    state: "snoozed",
    title: "A picture of the kitchen, once it is green",
    source: "telegram",
    came: [-2, "20:30"],
    evidence: { from: rita.name, chat: rita.name, promise: { url: chatLink(rita) } },
    actions: [{ kind: "reminder", label: "Remind me" }],
    inner: { backAt: Date.parse(clock.at(37, "09:00")) },
  },
  {
    kind: "commitment",
    state: "done",
    title: "The price of matt fronts",
    feedback: "resolved:kept",
    source: "mail",
    came: [-3, "21:35"],
    evidence: {
      from: huda.name,
      promise: {
        due: clock.date(-2),
        url: mailLink("عيّنات المطبخ", 3),
        kept: { url: mailLink("عيّنات المطبخ", 4), at: clock.since(-2, "10:15") },
      },
    },
    inner: { finishedAt: Date.parse(clock.since(-2, "10:15")) },
  },
  {
    kind: "commitment",
    state: "done",
    title: linenPromise,
    feedback: "accepted:task",
    source: "whatsapp",
    came: [-11, "13:20"],
    evidence: { from: aigul.name, promise: { url: chatLink(aigul) } },
    inner: { finishedAt: Date.parse(clock.since(-11, "13:30")) },
  },
];
