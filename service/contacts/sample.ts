/*
 * Builds the contacts that two of the sample people start with; any other account gets an empty
 * list. Each entry joins a person of the cast, who brings name, role and addresses, with notes
 * written here. `createNotes` does the joining once it has been given the clock. Exchanges and
 * birthdays are given as days counted from the service's first, so they keep their distance from
 * today whenever the service starts.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, type Person, vips } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import { type Contact, type Identity, plainContact } from "./store";

/**
 * Maya and Omar play two parts: their ids decide at the end whose list is built, and each is a
 * contact in the other's list.
 */
const { maya, omar, khalid, samir, sahl, permits } = cast;

/** What an owner has noted about somebody besides who they are and how to reach them. */
type Notes = {
  /**
   * A fact's id is made from its text alone, not from the person. Keep texts different within one
   * account, since the store's `changeFact` looks for the id and stops at the first contact that
   * has it.
   */
  facts: string[];
  /** The last exchange, by the messenger that they use, else by mail. */
  last: [day: number, time: string];
  /**
   * Ways to reach them beyond those that the cast gives; they come after these in the list.
   */
  more?: Identity[];
} & Partial<Pick<Contact, "birthday" | "keep_in_touch" | "language">>;

/**
 * The messenger comes first and mail last. There is no default case, so a new kind of messenger in
 * the cast fails to compile here until it has a case of its own.
 */
function channelsOf({ name, chats, phone, email }: Person): Identity[] {
  const mail: Identity = { kind: "email", value: email };
  switch (chats) {
    case "telegram": {
      // "Nabil Mourad" would become "nabil_mourad_example".
      const handle = `${name.toLowerCase().replaceAll(" ", "_")}_example`;
      return [{ kind: "telegram", value: handle }, { kind: "phone", value: phone }, mail];
    }
    case "whatsapp":
      // The WhatsApp number is the phone number, so it isn't listed a second time as a phone.
      return [{ kind: "whatsapp", value: phone }, mail];
    case null:
      // Without a messenger only mail is listed; the phone number is not used.
      return [mail];
  }
}

/**
 * The spreads go from general to particular: defaults for everything, then the optional notes,
 * then what the cast and the clock give. `facts`, `last` and `more` are taken out first because
 * they need converting and must not reach the contact raw. `since` moves today's times back if the
 * service starts before the sample morning ends at 10:20: with a start at 09:00 they move by 80
 * minutes, so 09:31 becomes 08:11 and doesn't lie in the future.
 */
const createNotes =
  (clock: Clock) =>
  (person: Person, { facts, last, more = [], ...notes }: Notes): Contact => ({
    ...plainContact,
    ...notes,
    id: person.id,
    name: person.name,
    note: person.role,
    identities: [...channelsOf(person), ...more],
    last_in_touch: { at: clock.since(...last), channel: person.chats ?? "email" },
    facts: facts.map((content) => ({ id: idOf("memory", content), content, by: null })),
  });

/** Whom Maya knows, first those whom she answers first. */
function mayas(clock: Clock): Contact[] {
  const about = createNotes(clock);
  // Words the one fact that names a day, so that it moves with the clock too.
  const { date } = createDayNames(clock);
  // Takes month and day from the clock and the year from the argument. If the first day is
  // 2026-10-21, `birthday(1, "1981")` gives "1981-10-22" and `birthday(79)` gives "--01-08", the
  // form for an unknown year. A negative day is a birthday just past.
  const birthday = (day: number, year = "-") => `${year}-${clock.date(day).slice(5)}`;
  // In `last`, day 0 is the service's first day and -12 is twelve days before it. Times are local
  // to the sample people, at +04:00.
  return [
    about(cast.karim, {
      facts: [
        "Teaches until three, then reads his messages",
        "Sends lists, and “done” when they are",
        "Cooks on Thursdays",
        "Forgets the car's papers until somebody reminds him",
      ],
      birthday: birthday(152, "1983"),
      last: [0, "08:02"],
      more: [{ kind: "phone", value: "+971500000195", label: "school" }],
    }),
    about(cast.lina, {
      facts: [
        "Asks two questions at a time; answer both",
        "Sketches on paper and sends a photo of it",
        "Rings clients before noon, suppliers after",
        "Wants a budget with its total first",
      ],
      birthday: birthday(-4, "1986"),
      last: [0, "09:12"],
    }),
    about(cast.omar, {
      facts: [
        "Reads plans on paper only",
        "Takes sugar, two",
        "His cousin sells tiles in Deira",
        "Answers with a photo sooner than with a sentence",
      ],
      birthday: birthday(1, "1981"),
      keep_in_touch: "monthly",
      last: [0, "08:40"],
    }),
    about(cast.khalid, {
      facts: [
        "Has his best ideas after midnight",
        "Throws pots himself and measures in hands",
        "Wants two kilns, one of them for children's work",
      ],
      language: "ar",
      last: [-1, "23:50"],
      more: [{ kind: "website", value: "clay-yard.example" }],
    }),
    about(cast.huda, {
      facts: [
        "Wants to see every stone before it is cut",
        "Has one more question, always after the goodbye",
        "Reads quotes with a ruler, line by line",
      ],
      last: [0, "09:31"],
    }),
    about(cast.adel, {
      facts: ["Wants the kitchen lighter than Huda does", "Jokes about a bill and pays it the same day"],
      last: [-6, "20:15"],
    }),
    about(cast.samir, {
      facts: [
        "Gives five years on hinges if one asks",
        "Writes exact dates, then rings to confirm them",
        "His workshop is loud until four",
      ],
      last: [0, "07:55"],
    }),
    about(cast.elena, {
      facts: [
        "Operates in the mornings; call after two",
        "Wants every switch at 90 cm",
        "Keeps the balcony for her mother's tomatoes",
      ],
      birthday: birthday(79),
      language: "ru",
      last: [-1, "14:20"],
    }),
    about(cast.rita, {
      facts: [
        "Her guest room is on the fourth floor, without a lift",
        "Speaks French when she is tired",
        "Keeps a spare key at the café downstairs",
      ],
      birthday: birthday(121, "1984"),
      last: [-12, "19:05"],
    }),
    about(cast.salma, {
      facts: ["Would rather be rung than written to", "Says “nothing important” when it is"],
      birthday: birthday(46, "1952"),
      keep_in_touch: "two_weeks",
      last: [-3, "18:20"],
    }),
    about(cast.dina, {
      facts: ["Plans by the hour; send times, not days", "Lives ten minutes from the sea"],
      birthday: birthday(203, "1988"),
      last: [-2, "21:10"],
    }),
    about(cast.reem, {
      facts: ["Has the spare keys, next door", "Waters the lemon tree while nobody is at home"],
      keep_in_touch: "quarterly",
      last: [0, "07:30"],
    }),
    about(cast.joana, {
      facts: ["Ships on Tuesdays", "Names her glazes after the weather", "Fires the blue ones last"],
      keep_in_touch: "monthly",
      language: "pt",
      last: [-34, "11:45"],
    }),
    about(cast.salem, { facts: ["Sees people before nine or after six"], last: [-40, "08:10"] }),
    about(cast.rana, {
      facts: ["Moves a class for whoever writes before noon", "Teaches in Lisbon every August"],
      last: [-9, "12:00"],
    }),
    about(cast.school, {
      facts: ["One letter, one date", "Answers between eight and two"],
      last: [-5, "13:40"],
    }),
    about(cast.dalia, {
      facts: ["Numbers her points; answer by number", "Wants to hear of the studio, not of work"],
      keep_in_touch: "monthly",
      last: [-45, "10:30"],
    }),
    about(cast.yusuf, {
      facts: [
        `Begins on ${date(18)}`,
        "Thanks twice; once is enough in return",
        "Knows Lina's way of naming files",
      ],
      last: [-4, "16:05"],
    }),
    about(cast.joseph, {
      facts: ["Is there at the hour he says", "Brings the A1 rolls himself"],
      last: [-21, "15:10"],
    }),
    about(cast.power, { facts: ["Counts a payment two days after it was made"], last: [-2, "06:00"] }),
    about(cast.teak, { facts: ["“Early next week” means Wednesday"], last: [-3, "09:50"] }),
    about(cast.gulf, { facts: ["Sends offers on Fridays, always attached"], last: [-5, "17:25"] }),
    about(cast.sahl, { facts: ["Ten percent less for whoever comes with Omar"], last: [-7, "08:00"] }),
    about(cast.stone, {
      facts: ["Cuts on Mondays and Thursdays", "Wants sizes in millimetres"],
      last: [-4, "11:15"],
    }),
    about(cast.permits, {
      facts: ["Reference first, then the question", "Shut on Fridays from noon"],
      last: [0, "08:15"],
    }),
    about(cast.aigul, {
      facts: ["Linen takes her three weeks", "Hems a hand's width above the floor"],
      last: [-8, "13:30"],
    }),
    about(cast.tariq, {
      facts: ["Counts every box when it leaves and when it arrives", "Drives over from Sharjah on Fridays"],
      last: [-1, "10:05"],
    }),
    about(cast.tower, {
      facts: ["The goods lift is booked a day before", "Wants the invoice's number in the subject"],
      last: [-1, "09:00"],
    }),
  ];
}

/** Whom Omar knows, as Maya sees it who minds his desk. */
function omars(clock: Clock): Contact[] {
  const about = createNotes(clock);
  // Khalid, Samir, Sahl and the permits office are in Maya's list too, under the same ids, because
  // an id comes from the person. Facts and last exchanges are written separately for each owner.
  return [
    about(maya, {
      facts: ["Draws in the mornings; ring after noon", "Wants dimensions in millimetres"],
      last: [0, "08:40"],
    }),
    about(khalid, { facts: ["Comes by without a word, mostly on Saturdays"], last: [-1, "17:00"] }),
    about(samir, { facts: ["Delivers before eight or not at all"], last: [-2, "07:20"] }),
    about(sahl, { facts: ["Holds tiles for a week without a deposit"], last: [-1, "12:10"] }),
    about(permits, { facts: ["The lady at the second window knows the stairs"], last: [0, "08:15"] }),
  ];
}

/** Reached by no channel through which ORVIK writes. */
const nabil: Contact = {
  ...plainContact,
  id: idOf("contact", "Nabil Mourad"),
  name: "Nabil Mourad",
  note: "Dalia's brother, made the studio's page",
  identities: [{ kind: "github", value: "nabil-mourad" }],
};

/** Everybody whom an account's owner knows. */
export const sampleContacts =
  (clock: Clock) =>
  (accountId: string): Contact[] => {
    // Omar's contacts skip the VIP step below and keep the default of false.
    if (accountId === omar.id) return omars(clock);
    if (accountId !== maya.id) return [];
    // Compares ids, because a contact is a new object and never the person from the cast.
    const isVip = ({ id }: Contact) => vips.some((person) => person.id === id);
    // The mark is set after the contacts are built, over the default from `plainContact`. Nabil is
    // added behind them and stays without it, as the VIP route would also refuse somebody who has
    // only a GitHub name.
    return [...mayas(clock).map((contact) => ({ ...contact, vip: isVip(contact) })), nabil];
  };
