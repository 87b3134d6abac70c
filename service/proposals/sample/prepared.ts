import { idOf } from "~/service/core/ids";
import { cast, projects } from "~/service/sample/cast";
import type { SampleCard, Stage } from "../sample";
import { addressed, mailId } from "./links";

const { huda, lina, maya, sahl } = cast;
const { warehouse } = projects;

const preparedBy = ({ id, name }: { id: string; name: string }) => ({
  kind: "circle_draft",
  prepared_by: { name },
  inner: { preparedBy: id },
});

/** What Lina wrote for Maya to send. */
export const draftsForMaya = ({ weekday, file }: Stage): SampleCard[] => [
  {
    ...preparedBy(lina),
    title: `Stone samples for ${weekday(1)}`,
    source: "mail",
    came: [0, "09:50"],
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
        subject: `Stone samples for ${weekday(1)}`,
        body: `Dear Huda,\n\nThe three stone samples are with you on ${weekday(1)} before ten. Do you want to see them by daylight, or under the new lamp?\n\nHaddad Saab`,
        attachments: [file("Worktops compared.csv")],
      },
    ],
  },
];

/** What Maya, who minds his desk, wrote for Omar. */
export const draftsForOmar = ({ clock, weekday }: Stage): SampleCard[] => [
  {
    ...preparedBy(maya),
    title: "14 m² for your friend",
    source: "mail",
    came: [0, "09:20"],
    evidence: { draft: "mail", to: sahl.name, address: sahl.email },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "gmail",
        reply_to: mailId("14 m² for your friend"),
        to: addressed(sahl),
        cc: "",
        bcc: "",
        subject: "Re: 14 m² for your friend",
        body: `Cousin, I come for the green on ${weekday(2)}. Please keep all 14 m² together, from one firing.\n\nOmar`,
        attachments: [],
      },
    ],
  },
  {
    ...preparedBy(maya),
    title: `Site visit, ${warehouse.name}`,
    source: "calendar",
    came: [0, "08:10"],
    evidence: {
      draft: "event_update",
      event_title: `Site visit, ${warehouse.name}`,
      before: {
        title: `Site visit, ${warehouse.name}`,
        start: clock.at(0, "11:30"),
        end: clock.at(0, "12:30"),
        all_day: false,
        location: warehouse.place,
      },
    },
    actions: [
      {
        kind: "calendar_update",
        label: "Change the event",
        event: {
          provider: "google",
          event_id: idOf("event", `Site visit, ${warehouse.name}`),
          location: `${warehouse.place}, by the ramp`,
        },
      },
    ],
  },
];
