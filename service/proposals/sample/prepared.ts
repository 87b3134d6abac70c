/*
 * Builds the drafts that one person wrote for another to send, one list for each of two receivers.
 * A card starts from preparedBy, which marks its author, and then adds its own title, evidence and
 * a ready action. The day in Omar's sand draft comes from weekday(1) three times, in title,
 * subject and body, and they must stay together.
 */
import { cast, projects } from "~/service/sample/cast";
import type { SampleCard, Stage } from "../sample";
import { addressed } from "./links";

/**
 * Lina and Maya are the authors handed to preparedBy; Huda and Sahl receive the mails, with the
 * plain email in the evidence and addressed() in the action.
 */
const { huda, lina, maya, sahl } = cast;
const { warehouse } = projects;

/**
 * Spread first into each card, so a key written after it wins. A card that adds its own inner
 * would replace this one whole and lose the author's id, since a spread doesn't merge nested
 * objects. The name goes into the card itself, the id into inner.
 */
const preparedBy = ({ id, name }: { id: string; name: string }) => ({
  kind: "circle_draft",
  prepared_by: { name },
  inner: { preparedBy: id },
});

/** What Lina wrote for Maya to send. */
export const draftsForMaya = ({ weekday, file }: Stage): SampleCard[] => [
  {
    ...preparedBy(lina),
    title: "A darker grout, and two boards to look at",
    source: "mail",
    came: [0, "10:06"],
    evidence: { draft: "mail", to: huda.name, address: huda.email },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "gmail",
        reply_to: null,
        to: addressed(huda),
        cc: "",
        bcc: "",
        subject: "A darker grout, and two boards to look at",
        body: `Dear Mrs Nasser,\n\nThe grout can be one shade darker at the same price. Maya brings two boards on ${weekday(1)}: one matt, one gloss. Would you look at them by daylight first, and under the lamp later?\n\nHaddad Saab`,
        attachments: [file("Worktops compared.csv")],
      },
    ],
  },
];

/** What Maya, who minds his desk, wrote for Omar. */
export const draftsForOmar = ({ clock, weekday }: Stage): SampleCard[] => [
  {
    ...preparedBy(maya),
    title: `Sand for the yard, ${weekday(1)}`,
    source: "mail",
    came: [0, "09:20"],
    evidence: { draft: "mail", to: sahl.name, address: sahl.email },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "gmail",
        reply_to: null,
        to: addressed(sahl),
        cc: "",
        bcc: "",
        subject: `Sand for the yard, ${weekday(1)}`,
        body: `Cousin, two bags of the fine sand to Warehouse 14, please, on ${weekday(1)} before eight. The gate is open.\n\nOmar`,
        attachments: [],
      },
    ],
  },
  {
    ...preparedBy(maya),
    title: "Crane, two hours",
    source: "calendar",
    came: [-1, "17:36"],
    evidence: { draft: "event_create", event_title: "Crane, two hours" },
    actions: [
      {
        kind: "calendar_create",
        label: "Add to the calendar",
        event: {
          provider: "google",
          title: "Crane, two hours",
          start: clock.at(6, "07:00"),
          end: clock.at(6, "09:00"),
          all_day: false,
          location: warehouse.place,
        },
      },
    ],
  },
];
