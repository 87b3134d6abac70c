/*
 * Carries out what accepting a card's action does and, where it can be, takes it back. `deedOf`
 * finds the deed by the action's kind, and its `run` and `undo` both work from the same `Order`.
 * Tasks, events and new contacts get ids derived from the proposal, so an undo needs no note of
 * what the run created. Earlier values, such as an event's former fields or a renewal's expiry,
 * are read from the card's evidence. Where something needed is missing, many deeds refuse with
 * `action_failed` before they write.
 */
import { z } from "zod";
import { type CalendarEvent, plainEvent } from "~/service/calendar/event";
import type { memberIn } from "~/service/circles/doer";
import { type Contact, contactKinds, plainContact, rhythms } from "~/service/contacts/store";
import { idOf } from "~/service/core/ids";
import { Refusal } from "~/service/core/refusal";
import { sendMail } from "~/service/mail/send";
import { sendMessage } from "~/service/messenger/send";
import type { Renewal } from "~/service/renewals/store";
import { taskIdOf } from "~/service/tasks/store";
import type { World } from "~/service/world";
import { areasOfCard } from "./member-rights";
import type { Proposal, ProposalAction } from "./store";

/**
 * Evidence has no fixed shape here, so a list that doesn't fit counts as empty. One bad entry is
 * enough to lose the whole list.
 */
const identitiesSchema = z.array(z.object({ kind: z.enum(contactKinds), value: z.string() })).catch([]);

/** What ORVIK has noticed about how somebody is written to, where nothing was noted before. */
const habitSchema = z
  .object({ keep_in_touch: z.enum(rhythms), language: z.string() })
  .partial()
  .catch({});

/** An action that is carried out, or taken back, in an owner's name. Records name the member who did it. */
type Order = {
  world: World;
  ownerId: string;
  by: ReturnType<typeof memberIn>;
  proposal: Proposal;
  action: ProposalAction;
};

type Deed = {
  /** How the answer calls it. Without one the client has nothing to tell. */
  outcome?: string;
  /** How the circle's log calls it when a member did it, if it does more than approve. */
  verb?: "sent" | "added" | "changed";
  run?: (order: Order) => void;
  /** Only what has one can be taken back. A letter that was sent has none. */
  undo?: (order: Order) => void;
};

/** Of what this service keeps no records, the card itself is the only trace. */
const noted = (outcome: string): Deed => ({ outcome, undo: () => {} });

/**
 * A fixed pair, so that it can be spread into the task store's methods as owner and task id.
 */
const taskOf = ({ ownerId, proposal }: Order) => [ownerId, taskIdOf(proposal.id)] as const;

/**
 * `ask` can be accepted but does nothing. An event and a reminder share `removeEvent`, because
 * both are stored under the id from `eventIdOf`.
 */
const deeds: Readonly<Record<string, Deed>> = {
  ask: {},
  draft_reply: { outcome: "reply_sent", verb: "sent", run: sendReply },
  calendar_create: { outcome: "event_added", verb: "added", run: addEvent, undo: removeEvent },
  calendar_update: { outcome: "event_changed", verb: "changed", run: changeEvent, undo: restoreEvent },
  save_contact: { outcome: "contact_saved", run: saveContact, undo: forgetContact },
  merge_contacts: noted("contacts_merged"),
  task: { outcome: "task_added", run: addTask, undo: removeTask },
  reminder: { outcome: "reminder_set", run: addReminder, undo: removeEvent },
  set_level: noted("level_set"),
  set_rhythm: { outcome: "rhythm_set", run: changeContact, undo: restoreContact },
  set_language: { outcome: "language_set", run: changeContact, undo: restoreContact },
  renewal_renewed: { outcome: "renewal_renewed", run: renew, undo: restoreExpiry },
  renewal_track: { outcome: "renewal_tracked", run: track, undo: untrack },
  renewal_not_mine: { outcome: "renewal_removed", run: disown, undo: untrack },
  bill_paid: {
    outcome: "bill_paid",
    run: (order) => order.world.tasks.settle(...taskOf(order)),
    undo: (order) => order.world.tasks.unsettle(...taskOf(order)),
  },
  subscription_not_mine: noted("subscription_not_mine"),
};

/** What accepting an action does. Opening a link or reviewing a plan is no such thing. */
export function deedOf({ kind }: ProposalAction): Deed {
  // Looks at the table's own keys only, so a kind such as `constructor` is refused and doesn't
  // find what every object inherits.
  const deed = Object.hasOwn(deeds, kind) ? deeds[kind] : undefined;
  if (!deed) throw new Refusal(422, { detail: `An action of the kind ${kind} can't be accepted.` });
  return deed;
}

const failed = () => new Refusal(409, { code: "action_failed" });

/** Some letters leave something to do behind. */
function sendReply(order: Order) {
  // Goes first, so that a draft refused for an unknown chat leaves the card's task unsettled.
  sendDraft(order);
  order.world.tasks.settle(...taskOf(order));
  // The follow-up uses the same task id as the card, so settling after this would hit the new
  // task.
  if (order.action.text) addTask(order);
}

function sendDraft({ world, ownerId, action }: Order) {
  const { channel, to = "", cc, bcc, subject = "", body = "", attachments = [] } = action;
  if (channel === "gmail" || channel === "outlook") {
    // The draft names its files by id, and they are looked up among the owner's own media.
    const files = attachments.map(({ id }) => world.media.get(ownerId, id));
    return sendMail(world, ownerId, {
      to,
      cc,
      bcc,
      subject,
      text: body,
      attachments: files,
      source: channel,
    });
  }
  // A message goes only to a chat that the owner already has, found by its exact title.
  if (!world.messengers.all(ownerId).some(({ title }) => title === to)) throw failed();
  sendMessage(world, ownerId, to, body);
}

/**
 * With a text of its own, the action gives the task its title, and the card's title becomes the
 * summary. A text "Call the joiner" on a card "Quote received" makes a task "Call the joiner" with
 * the summary "Quote received". Without a text, the card's title and reason are used.
 */
function addTask({ world, ownerId, by, proposal, action }: Order) {
  world.tasks.add(ownerId, {
    id: taskIdOf(proposal.id),
    title: action.text ?? proposal.title,
    summary: action.text ? proposal.title : (proposal.reason ?? null),
    due_date: action.at ?? null,
    by,
    inner: { areas: areasOfCard(proposal) },
  });
}

function removeTask(order: Order) {
  order.world.tasks.remove(...taskOf(order));
}

/**
 * The same card gives the same id each time, which is how an undo finds the event.
 */
const eventIdOf = ({ id }: Proposal) => idOf("event", id);

function addEvent({ world, ownerId, proposal, action }: Order) {
  const { start, end } = action.event ?? {};
  if (!start || !end) throw failed();
  // Later entries win: the action's fields replace the defaults, and the id comes last so that the
  // action can't choose it.
  world.events.put(ownerId, {
    ...plainEvent,
    title: "",
    ...action.event,
    start,
    end,
    id: eventIdOf(proposal),
  });
}

function addReminder({ world, ownerId, proposal, action }: Order) {
  world.events.remind(ownerId, { id: eventIdOf(proposal), title: proposal.title, at: action.at });
}

function removeEvent({ world, ownerId, proposal }: Order) {
  world.events.remove(ownerId, eventIdOf(proposal));
}

function changeEvent({ world, ownerId, action }: Order) {
  // The id is split off because it says which event to change and is no field of the event.
  const { event_id = "", ...change } = action.event ?? {};
  changeKnownEvent(world, ownerId, event_id, change);
}

function restoreEvent({ world, ownerId, proposal, action }: Order) {
  // Without a `before` in the evidence this is an empty object, and the event is stored as it is.
  changeKnownEvent(world, ownerId, action.event?.event_id ?? "", Object(proposal.evidence.before));
}

function changeKnownEvent(world: World, ownerId: string, id: string, change: Partial<CalendarEvent>) {
  const event = world.events.all(ownerId).find((one) => one.id === id);
  if (!event) throw failed();
  // The id is set last, so a change can't turn the event into another record.
  world.events.put(ownerId, { ...event, ...change, id });
}

const identitiesOf = ({ evidence }: Proposal) => identitiesSchema.parse(evidence.identities);

/**
 * The exact name links card and contact. A contact renamed after the card was made is no longer
 * found.
 */
const findContact = ({ world, ownerId, proposal }: Order) =>
  world.contacts.all(ownerId).find(({ name }) => name === proposal.evidence.contact);

/** Saves somebody new, or another way to reach somebody who is known. */
function saveContact(order: Order) {
  const { world, ownerId, by, proposal } = order;
  // A known contact keeps its id and fields and only gains identities. A new one gets an id from
  // the card.
  const contact = findContact(order) ?? {
    ...plainContact,
    id: idOf("contact", proposal.id),
    name: String(proposal.evidence.contact),
  };
  const identities = [...contact.identities, ...identitiesOf(proposal)];
  world.contacts.put(ownerId, { ...contact, identities, by });
}

function forgetContact(order: Order) {
  const { world, ownerId, by, proposal } = order;
  const contact = findContact(order);
  // A contact that is already gone leaves nothing to take back, so this ends quietly where a
  // missing event would be refused.
  if (!contact) return;
  const saved = identitiesOf(proposal);
  // Takes out only what this card brought. If a contact had one identity and the card added a
  // second, the first stays. If none is left, the contact goes as well.
  const identities = contact.identities.filter(
    ({ kind, value }) => !saved.some((one) => one.kind === kind && one.value === value),
  );
  if (identities.length > 0) world.contacts.put(ownerId, { ...contact, identities, by });
  else world.contacts.remove(ownerId, contact.id);
}

/**
 * Does nothing when no contact was found, and doesn't refuse either.
 */
const noteHabit = ({ world, ownerId, by }: Order, contact: Contact | undefined, habit: Partial<Contact>) =>
  contact && world.contacts.put(ownerId, { ...contact, ...habit, by });

function changeContact(order: Order) {
  noteHabit(order, findContact(order), habitSchema.parse(order.proposal.evidence.habit));
}

function restoreContact(order: Order) {
  const habit = habitSchema.parse(order.proposal.evidence.habit);
  // A habit is noted only where there was none, so undoing empties its fields: `{ language: "ar"
  // }` becomes `{ language: null }`.
  const nothing = Object.fromEntries(Object.keys(habit).map((name) => [name, null]));
  noteHabit(order, findContact(order), nothing);
}

function changeRenewal({ world, ownerId, by, proposal }: Order, change: Partial<Renewal>) {
  // The card's `inner` part names the renewal, not the action.
  const renewal = world.renewals.all(ownerId).find(({ id }) => id === proposal.inner.renewal);
  if (!renewal) throw failed();
  world.renewals.put(ownerId, { ...renewal, ...change, by });
}

function renew(order: Order) {
  const { at } = order.action;
  if (!at) throw failed();
  changeRenewal(order, { expires_on: at });
}

function restoreExpiry(order: Order) {
  changeRenewal(order, { expires_on: String(order.proposal.evidence.expires_on) });
}

function track(order: Order) {
  changeRenewal(order, { state: "active" });
}

function disown(order: Order) {
  // Marks the renewal and keeps its record, which `untrack` needs to bring it back.
  changeRenewal(order, { state: "removed" });
}

/** As it was before its owner said anything: only found, or already tracked. */
function untrack(order: Order) {
  // Undoing on a `renewal_found` card gives `found`, on a card of another kind `active`.
  changeRenewal(order, { state: order.proposal.kind === "renewal_found" ? "found" : "active" });
}
