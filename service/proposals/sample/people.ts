/*
 * Builds example cards about contacts, habits and offers, together with a few that are no longer
 * open. Names, numbers and ids come from the shared cast where a person is in it, and the rest is
 * typed in place. Cards that leave state out stand beside one snoozed, one dismissed and one
 * expired card at the end of the list, and the last two carry no actions. The stage's clock and
 * weekday serve only the snoozed card: weekday(1) in its reason and clock.at(1, "09:00") in backAt
 * must keep the same offset, or the text names another day than the one it returns on.
 */
import { cast } from "~/service/sample/cast";
import type { SampleCard, Stage } from "../sample";
import { chatLink } from "./links";

/**
 * Text and evidence read the same cast fields, so a changed name or number reaches both: Tariq's
 * phone stands in the quoted message and in the identity that would be saved. Noura Idris isn't
 * taken from the cast; her name is typed twice, and her identity is the permit office's email, in
 * line with the reason, which says she writes from there. Omar's name fills the birthday and merge
 * cards, but the greeting's "Omar" is typed by hand. Dalia is read as cast.dalia for the chat link
 * alone, and her name is typed in the title and the evidence.
 */
const { huda, omar, permits, reem, tariq } = cast;

/** People whom Maya knows, and what ORVIK offers to do by itself. */
export const peopleCards = ({ clock, weekday }: Stage): SampleCard[] => [
  {
    kind: "birthday",
    title: `${omar.name} has his birthday tomorrow`,
    source: "contacts",
    evidence: { contact: omar.name, vip: { contact_id: omar.id } },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "whatsapp",
        to: omar.name,
        body: "Happy birthday, Omar. Dinner at seven. Bring no tools.",
      },
      { kind: "reminder", label: "Remind me tomorrow" },
    ],
  },
  {
    kind: "contact",
    title: "Noura Idris, who looks at the stairs today",
    reason: `She writes from ${permits.name} and isn't among your contacts.`,
    source: "contacts",
    inner: { areas: ["calendar", "mail"] },
    evidence: { contact: "Noura Idris", identities: [{ kind: "email", value: permits.email }] },
    actions: [{ kind: "save_contact", label: "Save her" }],
  },
  {
    kind: "contact_details",
    title: `${tariq.name} has a new number`,
    reason: `«هذا رقمي الجديد: ${tariq.phone}»`,
    source: "contacts",
    inner: { areas: ["messengers"] },
    evidence: { contact: tariq.name, identities: [{ kind: "phone", value: tariq.phone }] },
    actions: [{ kind: "save_contact", label: "Save the number" }],
  },
  {
    kind: "contact_merge",
    title: `“Omar site” is ${omar.name}`,
    reason: "Both have the same number.",
    source: "contacts",
    evidence: { contacts: ["Omar site", omar.name] },
    actions: [{ kind: "merge_contacts", label: "Make them one" }],
  },
  {
    kind: "contact_language",
    title: `Arabic with ${huda.name}?`,
    reason: "She writes to you in Arabic, and you answer in it.",
    source: "contacts",
    inner: { areas: ["messengers"] },
    evidence: { contact: huda.name, habit: { language: "ar" } },
    actions: [{ kind: "set_language", label: "Yes, Arabic" }],
  },
  {
    kind: "keep_in_touch",
    title: `A word to ${reem.name}?`,
    reason: "She closed your kitchen window this morning.",
    source: "contacts",
    inner: { areas: ["messengers"] },
    evidence: { contact: reem.name },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "whatsapp",
        to: reem.name,
        body: "شكرًا يا ريم. القهوة عندنا هذا المساء؟",
      },
    ],
  },
  {
    kind: "keep_in_touch_suggest",
    title: "Rita Sousa, once a month?",
    reason: "You speak about that often. I'd remind you when it gets longer.",
    source: "contacts",
    evidence: { contact: "Rita Sousa", habit: { keep_in_touch: "monthly" } },
    actions: [{ kind: "set_rhythm", label: "Once a month" }],
  },
  {
    kind: "watch",
    title: "Flights to Lisbon: 2,240, and you wait for 2,000",
    reason: "They fell by 60 since yesterday.",
    actions: [{ kind: "open", label: "See them", url: "https://flights.example/dxb-lis" }],
  },
  {
    kind: "brief",
    title: "Your morning brief is there",
    reason: "A site visit before lunch, and Samir holds the oak until noon.",
    actions: [{ kind: "ask", label: "Read it to me", prompt: "Brief me for today" }],
  },
  {
    kind: "autonomy_offer",
    title: "Shall I save new contacts by myself?",
    reason: "You said yes the last nine times.",
    source: "contacts",
    inner: { areas: ["private"] },
    actions: [{ kind: "set_level", label: "Yes, do" }],
  },
  {
    kind: "autonomy_mute",
    title: "Fewer cards about newsletters?",
    reason: "You put the last six aside.",
    source: "mail",
    inner: { areas: ["private"] },
    actions: [{ kind: "set_level", label: "Fewer, please" }],
  },
  {
    kind: "keep_in_touch",
    state: "snoozed",
    title: "Coffee with Dalia Mourad",
    reason: `You wanted to think about it on ${weekday(1)}.`,
    source: "contacts",
    evidence: { contact: "Dalia Mourad", chat: "Dalia Mourad" },
    actions: [{ kind: "open", label: "Open the chat", url: chatLink(cast.dalia) }],
    inner: { backAt: Date.parse(clock.at(1, "09:00")) },
  },
  { kind: "watch", state: "dismissed", title: "A kiln for sale in Sharjah" },
  { kind: "missed_call", state: "expired", title: "A number that nobody knows rang", source: "whatsapp" },
];
