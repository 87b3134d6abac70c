/*
 * Builds example cards for open questions, missed calls and silent contacts, most of them with a
 * reply ready to send. The channel decides how a draft is addressed: gmail drafts take
 * addressed(person) and a mailId built from a subject, while chat drafts take the bare name and,
 * where they answer a message, an id such as chatId:12. A subject typed in the evidence is often
 * typed again for mailId or mailLink, and these copies must match. The promise for today takes its
 * title from promises.ts, and is due at 18:00 with a reminder offered at 16:00, two hours before.
 */
import { cast } from "~/service/sample/cast";
import type { SampleCard, Stage } from "../sample";
import { addressed, chatLink, dayLink, mailId, mailLink } from "./links";
import { lightingPromise } from "./promises";

/**
 * Elena's card ties three places together. Each finding in her draft has an id, list, copy or
 * code, and inner.fixes holds under the same key the fields that replace the draft's own: an
 * attachment, an empty cc, or a new body. The body under code is the whole text again with 4417
 * masked, so an edit to the draft's wording must be made there as well. In Huda's card,
 * next_step.action 0 is the position of the reply in actions, and putting another action before it
 * would point the step at the wrong one.
 */
const { aigul, elena, huda, joana, khalid, omar, samir, stone, tower } = cast;

/** The group of the building site. */
const siteChat = chatLink({ chatId: "-1007001" });

/** Who waits for a word from Maya, and who owes her one. */
export const replyCards = ({ clock, date, weekday, file }: Stage): SampleCard[] => [
  {
    kind: "needs_reply",
    title: "Samir Aziz holds the oak until noon",
    source: "mail",
    came: [0, "09:06"],
    evidence: {
      from: samir.name,
      subject: "Quote 2231, Nasser kitchen",
      contact: samir.name,
      vip: { contact_id: samir.id },
    },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "gmail",
        reply_to: mailId("Quote 2231, Nasser kitchen", 2),
        to: addressed(samir),
        subject: "Re: Quote 2231, Nasser kitchen",
        body: `Dear Samir, please go ahead with quote 2231. Does ${date(29)} still hold for the fitting?`,
      },
    ],
  },
  {
    kind: "needs_reply",
    title: `${huda.name} asks for matt fronts`,
    reason: "She asked this morning, and you see her tomorrow.",
    source: "whatsapp",
    inner: { areas: ["calendar", "mail"] },
    came: [0, "10:17"],
    evidence: {
      from: huda.name,
      chat: huda.name,
      contact: huda.name,
      vip: { contact_id: huda.id },
      insight: {
        ask: "Can the fronts be matt instead of gloss, and the grout a little darker?",
        original: {
          text: "لو سمحتِ، سؤال واحد.\nهل يمكن أن تكون الفواصل أغمق قليلًا؟ والواجهات مطفأة؟",
        },
        context: [
          {
            kind: "mail",
            text: "Matt costs AED 1,900 more, you wrote to her",
            ref: { url: mailLink("عيّنات المطبخ", 4) },
          },
          {
            kind: "meeting",
            text: `You see her on ${weekday(1)} at 15:00`,
            ref: { url: dayLink(clock.date(1)) },
          },
          { kind: "notes", text: "The budget has AED 3,750 left" },
        ],
        next_step: { kind: "reply", text: "Say yes to both, and name the price", action: 0 },
      },
    },
    actions: [
      {
        kind: "draft_reply",
        label: "Send and add the task",
        channel: "whatsapp",
        reply_to: `${huda.chatId}:12`,
        to: huda.name,
        body: "نعم للاثنين: فواصل أغمق بدرجة، وواجهات مطفأة بفارق 1,900 درهم. أحضر معي عيّنة مطفأة غدًا.",
        text: "Get a matt sample",
        at: clock.date(0),
      },
      { kind: "task", label: "Only add the task", text: "Get a matt sample", at: clock.date(0) },
    ],
  },
  {
    kind: "needs_reply",
    title: `${elena.name} wants the handover list`,
    reason: "Something in the draft should be looked at before it goes.",
    source: "mail",
    came: [0, "08:40"],
    evidence: { from: elena.name, subject: "Один вопрос и одна радость", contact: elena.name },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "gmail",
        reply_to: mailId("Один вопрос и одна радость", 2),
        to: addressed(elena),
        cc: addressed(aigul),
        subject: "Tomorrow at four",
        body: "Здравствуйте, Елена!\n\nHere is the list. Open are the balcony lock and the six pendants.\n\nThe front door opens with 4417.\n\nMaya",
        findings: [
          {
            id: "list",
            message: "The text speaks of a list, but no file goes with it.",
            fix: { kind: "attach_file", label: "Handover list.md" },
          },
          {
            id: "copy",
            message: `${aigul.name} gets a copy. She hung the curtains and has no part in the handover.`,
            fix: { kind: "remove_recipient", label: aigul.name },
          },
          {
            id: "code",
            message: "The code of the front door stands in the text.",
            fix: { kind: "mask_number" },
          },
        ],
      },
    ],
    inner: {
      fixes: {
        list: { attachments: [file("Handover list.md")] },
        copy: { cc: "" },
        code: {
          body: "Здравствуйте, Елена!\n\nHere is the list. Open are the balcony lock and the six pendants.\n\nThe front door opens with ••••.\n\nMaya",
        },
      },
    },
  },
  {
    kind: "commitment",
    title: lightingPromise,
    reason: "You promised it for today. His electrician starts at seven.",
    source: "mail",
    came: [0, "07:31"],
    evidence: {
      from: omar.name,
      subject: "Lighting plan",
      contact: omar.name,
      vip: { contact_id: omar.id },
      promise: { due_today: true, due: clock.at(0, "18:00"), url: mailLink("Lighting plan", 1) },
    },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "gmail",
        reply_to: mailId("Lighting plan", 1),
        to: addressed(omar),
        subject: "Re: Lighting plan",
        body: "Omar, the lighting plan is attached: 36 spots in 4 rows.",
      },
      { kind: "reminder", label: "Remind me at four", at: clock.at(0, "16:00") },
    ],
  },
  {
    kind: "missed_call",
    title: `${khalid.name} rang this morning: «لا شيء عاجل، مجرد فكرة» about Warehouse 14`,
    source: "telegram",
    came: [0, "08:56"],
    evidence: { chat: khalid.name, contact: khalid.name, vip: { contact_id: khalid.id } },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "telegram",
        reply_to: `${khalid.chatId}:10`,
        to: khalid.name,
        body: "صباح الخير خالد. أنا في Warehouse 14 قبل الظهر، احتفظ بالفكرة حتى أصل.",
      },
      { kind: "reminder", label: "Remind me tonight", at: clock.at(0, "19:00") },
    ],
  },
  {
    kind: "follow_up",
    title: "Two stone yards haven't answered",
    reason: `Four of six have. You choose the worktop on ${weekday(7)}.`,
    source: "mail",
    inner: { areas: ["calendar"] },
    came: [-1, "17:00"],
    evidence: { subject: "Worktop 2,400 x 900", contacts: [stone.name] },
    actions: [
      { kind: "ask", label: "Compare the four", prompt: "Compare the worktops, and take your time" },
      { kind: "reminder", label: `Remind me on ${weekday(5)}`, at: clock.at(5, "09:00") },
    ],
  },
  {
    kind: "no_reply",
    title: `${joana.name} hasn't written for a month`,
    reason: "She was to fire the blue between two others again.",
    source: "mail",
    inner: { areas: ["calendar"] },
    came: [-1, "12:30"],
    evidence: { from: joana.name, subject: "Your blue, nearly", contact: joana.name },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "gmail",
        reply_to: mailId("Your blue, nearly"),
        to: addressed(joana),
        subject: "Re: Your blue, nearly",
        body: `Dear Joana,\n\nHas the wind turned? I'm in Lisbon from ${date(41)} and would love to see the hour between.\n\nMaya`,
      },
    ],
  },
  {
    kind: "group_digest",
    title: "Warehouse 14: the stairs are in, and the goods lift is closed until noon",
    reason: "Twelve messages since yesterday. Nothing in them waits for you.",
    source: "telegram",
    came: [0, "10:05"],
    evidence: {
      chat: "Warehouse 14",
      insight: {
        context: [
          { kind: "chat", text: "The stairs are in", ref: { url: siteChat } },
          { kind: "chat", text: "«مبروك لنا! أعددتُ القهوة في الموقع»", ref: { url: siteChat } },
        ],
        next_step: { kind: "none", text: "Nothing is left to do" },
      },
    },
    actions: [{ kind: "task", label: "Add a task", text: "Read the group", at: clock.date(0) }],
  },
  {
    kind: "needs_reply",
    state: "accepted",
    title: `The goods lift of ${tower.name}`,
    reason: "I'm asking for one o'clock, and tell you when they answer.",
    source: "mail",
    came: [0, "06:55"],
    evidence: { from: tower.name, subject: `Goods lift on ${date(2)}` },
  },
];
