/*
 * Builds the sample cards that are already finished, each passed through one helper that stamps
 * its state and finishing time. None of them sets came, so sample.ts dates their arrival at 07:30.
 * A finishing time before that would end a card before it came; the earliest here is 07:40.
 */
import { cast } from "~/service/sample/cast";
import type { SampleCard, Stage } from "../sample";
import { mailLink } from "./links";

const { aigul, elena, huda, lina, omar, samir, teak, tower } = cast;

/** What was done today: by Maya, by ORVIK, by a member of her circle, or by others without any of them. */
export const finishedCards = ({ clock }: Stage): SampleCard[] => {
  // The card's own inner is spread last, so it adds to finishedAt and could replace it. The
  // contact card ends up with finishedAt at 09:58 and a done entry that the undo route reads. That
  // entry points at action 0, so the card must list that action.
  const done = (time: string, card: Omit<SampleCard, "state">): SampleCard => ({
    ...card,
    state: "done",
    inner: { finishedAt: Date.parse(clock.since(0, time)), ...card.inner },
  });

  // Listed from the latest, 10:08, down to the earliest, 07:40. The order is kept by hand, as
  // nothing here sorts by time, and sample.ts reverses the whole list after placing the cards.
  return [
    done("10:08", {
      kind: "needs_reply",
      title: "Tiles for the Nasser kitchen",
      feedback: "accepted:draft_reply",
      source: "mail",
      evidence: { from: omar.name },
    }),
    done("09:58", {
      kind: "contact",
      title: `${samir.name}, ${samir.role}`,
      feedback: "auto:save_contact",
      source: "contacts",
      evidence: {
        contact: samir.name,
        identities: [
          { kind: "whatsapp", value: samir.phone },
          { kind: "email", value: samir.email },
        ],
      },
      actions: [{ kind: "save_contact", label: "Save him" }],
      inner: { done: { action: 0, undoUntil: Date.parse(clock.at(1, "12:00")) } },
    }),
    done("09:32", {
      kind: "commitment",
      title: "The height of the island",
      feedback: "resolved:kept",
      source: "mail",
      evidence: {
        from: samir.name,
        promise: {
          kept: { url: mailLink("Quote 2231, Nasser kitchen", 3), at: clock.since(0, "09:31") },
        },
      },
    }),
    done("09:20", {
      kind: "circle_draft",
      title: `Handover list for ${elena.name}`,
      feedback: "accepted:draft_reply",
      source: "mail",
      prepared_by: { name: lina.name },
      evidence: { draft: "mail", to: elena.name, address: elena.email },
      actions: [{ kind: "draft_reply", label: "Send", channel: "gmail", to: elena.email }],
    }),
    done("09:05", {
      kind: "meeting_follow_up",
      title: `Oak samples at ${teak.name}`,
      feedback: "accepted:calendar_create",
      source: "calendar",
      by: { name: lina.name },
      actions: [{ kind: "calendar_create", label: "Add to the calendar" }],
    }),
    done("08:48", {
      kind: "follow_up",
      title: `When ${tower.name} hands over the keys`,
      feedback: "resolved:answered",
      source: "mail",
      evidence: { from: tower.name },
    }),
    done("08:02", {
      kind: "needs_reply",
      title: "هل يظهر الغبار على الخشب الداكن؟ Huda Nasser",
      feedback: "resolved:replied",
      source: "whatsapp",
      evidence: { chat: huda.name, contact: huda.name },
    }),
    done("07:40", {
      kind: "keep_in_touch",
      title: `Thanks to ${aigul.name} for the curtains`,
      feedback: "accepted:draft_reply",
      source: "whatsapp",
      evidence: { chat: aigul.name },
    }),
  ];
};
