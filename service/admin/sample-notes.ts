/*
 * Builds sample notes on cards in the shape of CardNote, with every time reckoned from the given
 * clock. The list in notes is a short form, with days as offsets and decisions as tuples;
 * sampleCardNotes turns each entry into the full record, fills in what was left out and settles
 * whether a lesson came of it. Each call makes new objects, with an empty seenBy set for each
 * note, so a change to one result doesn't show in another.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import type { CardNote } from "./card-notes";

const { amina, elena, huda, jonas, khalid, lina, maya, omar, samir, tariq } = cast;

/**
 * The short form in which the list below is written. What an entry leaves out gets its default in
 * sampleCardNotes: no via gives a null member_name, no rule a null draft, and no decided a pending
 * note.
 */
type SampleNote = {
  /**
   * The id is all that is read, so a bare object will do for somebody outside the cast, such as
   * kwame or sofia.
   */
  by: { id: string };
  /** The member of the circle who wrote it. */
  via?: { name: string };
  /**
   * Spread as it stands into clock.since, so the order of the two must match its parameters. The
   * day is used a second time to date the card.
   */
  came: [day: number, time: string];
  note: string;
  /**
   * The card's created_at is left out because it is derived: 07:00 on the day the note came. Texts
   * that speak of a span depend on this. Samir's mail of day -1, 16:20 is 14 hours and 40 minutes
   * older than its card of day 0, 07:00, which the reason rounds to 15 hours.
   */
  card: Omit<CardNote["card"], "created_at" | "evidence"> & Partial<Pick<CardNote["card"], "evidence">>;
  /** What it comes to as a rule. */
  rule?: string;
  /**
   * The time of day isn't given here, since every decision is put at 16:30. Of the member of
   * staff, the email is what ends up in the record.
   */
  decided?: [status: "everyone" | "person" | "denied", by: { email: string }, day: number];
};

/** Somebody who has left since. */
const gone = { id: idOf("left@example.com") };
const kwame = { id: idOf("k.osei@example.com") };
const sofia = { id: idOf("sofia.rossi@example.org") };

/** The newest first. */
const notes = (clock: Clock): SampleNote[] => [
  {
    by: maya,
    via: lina,
    came: [0, "08:14"],
    note: "Samir never writes back, he calls. They spoke right after his mail, so there's nothing left to answer.",
    card: {
      kind: "needs_reply",
      title: "Samir Aziz asks whether he may start on the oak fronts",
      source: "mail",
      reason: "He asks a question and nobody has answered for 15 hours.",
      evidence: {
        provider: "gmail",
        from: samir.name,
        subject: "Quote 2231, Nasser kitchen",
        snippet: "Dear Maya, may we start on the oak fronts? I need your word by Thursday.",
        date: clock.since(-1, "16:20"),
      },
    },
    rule: "Don't ask for a reply when the user spoke to the sender by phone after the mail came in.",
  },
  {
    by: huda,
    came: [0, "07:52"],
    note: "لو سمحتم، أراها كل صباح عند باب المدرسة. لا أحتاج إلى تذكير بأن أكتب لها.",
    card: {
      kind: "keep_in_touch",
      title: "كلمة إلى أم يوسف؟",
      source: "whatsapp",
      evidence: { contact: "أم يوسف", since: clock.since(-41, "13:05") },
    },
    rule: "لا تقترح رسالة إلى من يلتقيه المستخدم بانتظام، حتى إن لم يتراسلا.",
  },
  {
    by: kwame,
    came: [-1, "21:40"],
    note: "Two things:\n1. The deadline was for the other team.\n2. It had passed a week before the card came.",
    card: {
      kind: "deadline",
      title: "Send the figures for the third quarter",
      source: "mail",
      evidence: {
        provider: "outlook",
        from: "Finance",
        subject: "Q3 figures, all departments",
        date: clock.since(-9, "09:00"),
        recipients: ["north@example.com", "south@example.com"],
      },
    },
  },
  {
    by: omar,
    came: [-1, "18:05"],
    note: "I'm in that group for the gate code. Only tell me when it changes.",
    card: {
      kind: "group_digest",
      title: "Al Quoz yards: 214 messages about parking",
      source: "whatsapp",
      evidence: { chat: "Al Quoz yards", messages: 214 },
    },
    rule: "In groups where the user only reads, tell of what changes for them, not of the talk around it.",
  },
  {
    by: elena,
    came: [-2, "12:31"],
    note: "Это не встреча, а моё дежурство. Готовиться к нему не нужно.",
    card: {
      kind: "meeting_prep",
      title: "Дежурство, отделение 4",
      source: "calendar",
      evidence: { provider: "google", start: clock.since(-2, "14:00"), end: clock.since(-1, "02:00") },
    },
    rule: "Don't prepare the user for their own shifts: an event without other people is no meeting.",
  },
  {
    by: gone,
    came: [-3, "10:02"],
    note: "That's my old phone, not a person.",
    card: {
      kind: "contact_merge",
      title: "“Old phone” and “Home”: the same person?",
      source: "contacts",
      evidence: { contact: "Old phone" },
    },
    rule: "Don't offer to merge contacts that are named after a device or a place.",
  },
  {
    by: tariq,
    came: [-18, "09:12"],
    note: "It's a newsletter. It calls me by my name, but nobody waits for me.",
    card: { kind: "needs_reply", title: "“Tariq, still interested?”", source: "mail" },
    rule: "A mail that can be unsubscribed from waits for no reply, even when it asks a question.",
    decided: ["everyone", amina, -18],
  },
  {
    by: sofia,
    came: [-20, "16:45"],
    note: "She answered with a thumbs up. That's an answer.",
    card: { kind: "follow_up", title: "Mei hasn't said whether Friday works", source: "telegram" },
    rule: "A reaction to the user's last message counts as an answer.",
    decided: ["everyone", jonas, -19],
  },
  {
    by: maya,
    came: [-21, "08:20"],
    note: "I answer the school at the gate.",
    card: { kind: "needs_reply", title: "Harbour School asks who brings the paint", source: "mail" },
    rule: "Mails from Noor's school need no written reply unless they name a date.",
    decided: ["person", amina, -20],
  },
  {
    by: khalid,
    came: [-22, "19:30"],
    note: "كانت مجرد فكرة، لا وعدًا.",
    card: { kind: "commitment", title: "رسم المقاعد على الأسطوانات", source: "telegram" },
    rule: "“An idea” or “maybe” is no promise; wait until the user says when.",
    decided: ["everyone", jonas, -21],
  },
  {
    by: omar,
    came: [-24, "11:11"],
    note: "no",
    card: { kind: "birthday", title: "Sahl Tiles has its birthday tomorrow", source: "contacts" },
    decided: ["denied", jonas, -23],
  },
  {
    by: gone,
    came: [-27, "07:05"],
    note: "He's my brother. I don't need a card for that.",
    card: { kind: "needs_reply", title: "“Are you up?”", source: "whatsapp" },
    rule: "Short greetings from family need no reply card.",
    decided: ["everyone", amina, -26],
  },
  {
    by: sofia,
    came: [-30, "13:50"],
    note: "I take the tram, always.",
    card: { kind: "leave_by", title: "Leave for the dentist", source: "calendar" },
    rule: "Reckon with the tram on the way to appointments in town.",
    decided: ["person", jonas, -29],
  },
  {
    by: kwame,
    came: [-31, "22:15"],
    note: "I didn't like the tone.",
    card: { kind: "brief", title: "Your morning brief is there" },
    rule: "Keep the morning brief matter-of-fact.",
    decided: ["denied", amina, -30],
  },
];

/**
 * Nothing is sorted here, so the list has to be in order already: a new entry belongs at its place
 * by day and time. A lesson needs a rule and a decision other than denied. The note of day -31 has
 * a rule but was denied, so its text stays in draft_lesson while lesson is null; the one of day
 * -24 has no rule, so both are null.
 */
export const sampleCardNotes = (clock: Clock): CardNote[] =>
  notes(clock).map(({ by, via, came, note, card, rule = null, decided }) => {
    // An entry without decided takes the second tuple. Its 0 for the day is a filler that is never
    // read, because the next line stops at the null staff.
    const [status, staff, day] = decided ?? ["pending", null, 0];
    // Null for a pending note, as && then gives back its left side. A note decided on the day it
    // came must have come before 16:30, as the one of day -18, 09:12 did, or the decision would be
    // older than the note.
    const decided_at = staff && clock.since(day, "16:30");
    // The title is the only part that differs from note to note, so two entries must not share
    // one. The lesson's id is built on this id and depends on the title in turn.
    const id = idOf("card note", card.title);
    // In card, the empty evidence comes before the spread so that the entry's own evidence
    // replaces it. As the card is dated 07:00, a note must come later in the day than that; the
    // earliest here is 07:05.
    return {
      id,
      status,
      note,
      created_at: clock.since(...came),
      accountId: by.id,
      member_name: via?.name ?? null,
      card: { evidence: {}, ...card, created_at: clock.since(came[0], "07:00") },
      draft_lesson: rule,
      lesson:
        rule && decided_at && status !== "denied"
          ? { id: idOf("lesson", id), text: rule, created_at: decided_at }
          : null,
      decided_at,
      decided_by: staff?.email ?? null,
      seenBy: new Set(),
    };
  });
