/*
 * Builds example cards about getting to meetings, with times given as minutes from the stage's
 * present through soon and as days through clock. wayCards returns the list for one person and
 * linasWay a single card for the same visit by public transport. The visit starts at soon(70) in
 * three cards, two in the list and Lina's, so moving it means changing them all. inner.passesAt is
 * the moment a card is out of date, in milliseconds: the start for the two leave cards, the
 * meeting's end at 130 for the preparation, and the late arrival at 300 for the clash.
 */
import { cast, places, projects } from "~/service/sample/cast";
import type { SampleCard, Stage } from "../sample";
import { addressed, chatLink, contactLink, dayLink, mailId, mailLink } from "./links";

/**
 * Omar, Khalid and Lina fill the first three entries of the preparation card, each with a contact
 * link and a last message. The two inspectors get only the permit office's email and no contact
 * link. The card's total of 7 is typed, not counted: five entries in people and two in others, so
 * adding or removing somebody means changing it too. The lighting plan is due at clock.at(0,
 * "18:00") here and in the reply cards, and both should move together. Samir is the one who is
 * told about the delay.
 */
const { khalid, lina, omar, permits, samir } = cast;
/**
 * Gives the visit its name; the route and the destination come from places.warehouse instead. The
 * numbers of a trip have to add up, since nothing here computes them. By car, leaving at 30 and
 * driving 35 minutes arrives at 65, five before the start at 70. Lina leaves at 15 and needs 50,
 * which also makes 65, and her legs of 9, 14, 18, 6 and 3 minutes sum to those 50. For the clash,
 * 265 plus 35 is 300, twenty after the start at 280, hence late_minutes 20.
 */
const { warehouse } = projects;

/**
 * Encoding keeps a place with spaces, commas or an ampersand inside the destination parameter:
 * "Yard 3 & 4" becomes "Yard%203%20%26%204", where a bare ampersand would end the value early. The
 * link carries neither a starting point nor a travel mode, so the car trip and Lina's trip to the
 * warehouse open the same address, and the mode and origin in the evidence don't reach it. An
 * empty place would still give a link, only with no destination in it.
 */
const routeTo = (place: string) =>
  `https://www.google.com/maps/dir/?api=1&destination=${encodeURIComponent(place)}`;

/** The next meetings: when to leave, who will be there, and what can't be reached in time. */
export const wayCards = ({ clock, soon, date, file }: Stage): SampleCard[] => [
  {
    kind: "leave_by",
    title: `Leave for ${warehouse.name}`,
    source: "calendar",
    urgency: "urgent",
    came: [0, "10:15"],
    inner: { passesAt: Date.parse(soon(70)) },
    evidence: {
      trip: {
        title: `Site visit, ${warehouse.name}`,
        start: soon(70),
        location: "Al Quoz",
        leave_at: soon(30),
        arrive_at: soon(65),
        origin: { kind: "office", name: "Haddad Saab", at: soon(30) },
        destination: { kind: "other", name: places.warehouse },
        mode: "car",
        minutes: 35,
        salik_gates: 1,
      },
    },
    actions: [
      { kind: "open", label: "Open the route", url: routeTo(places.warehouse) },
      { kind: "ask", label: "Tell Omar", prompt: `Tell ${omar.name} that I'm on my way` },
    ],
  },
  {
    kind: "meeting_prep",
    title: `Site visit, ${warehouse.name}`,
    source: "calendar",
    came: [0, "10:10"],
    inner: { passesAt: Date.parse(soon(130)) },
    evidence: {
      start: soon(70),
      end: soon(130),
      prep: {
        collapsed: true,
        total: 7,
        agenda: ["The second stair, in steel", "No lift until February", `Permit drawings by ${date(2)}`],
        files: [
          { source: "invite", name: file("Second stair.csv").filename, url: mailLink("The second stair", 2) },
        ],
        people: [
          {
            name: omar.name,
            address: omar.email,
            contact_url: contactLink(omar),
            last: {
              channel: "whatsapp",
              at: clock.since(0, "09:47"),
              snippet: "Lift is closed until noon",
              out: false,
              url: chatLink(omar),
            },
            promises: [
              {
                proposal_id: "lighting-plan",
                text: "the lighting plan",
                by: "me",
                due: clock.at(0, "18:00"),
                tracked: true,
                url: mailLink("Lighting plan", 0),
              },
              {
                proposal_id: "lift-price",
                text: "a price for the lift",
                by: "them",
                due: clock.at(1, "12:00"),
                url: mailLink("No lift before February", 0),
              },
            ],
            files: [
              { source: "mail", name: "Tile stock.csv", url: mailLink("Tiles for the Nasser kitchen", 1) },
            ],
          },
          {
            name: khalid.name,
            address: khalid.email,
            contact_url: contactLink(khalid),
            last: {
              channel: "telegram",
              at: clock.since(0, "08:57"),
              summary: "Rang with an idea for Warehouse 14 and says «لا شيء عاجل»",
              out: false,
              url: chatLink(khalid),
            },
            promises: [],
            files: [],
          },
          {
            name: lina.name,
            address: lina.email,
            contact_url: contactLink(lina),
            last: {
              channel: "outlook",
              at: clock.since(-2, "11:05"),
              subject: "Re: The second stair",
              snippet: "Steel, 17 risers of 170. It starts at the north wall, four metres from the kilns.",
              out: true,
              url: mailLink("The second stair", 2),
            },
            promises: [
              {
                proposal_id: "a1",
                text: "the A1 sheets",
                by: "them",
                due: clock.at(2, "12:00"),
                tracked: false,
              },
            ],
            files: [],
          },
          // The inspectors share their office's address.
          {
            name: "Noura Idris",
            address: permits.email,
            last: {
              channel: "outlook",
              at: clock.since(0, "08:31"),
              subject: "Permit 88-1204, Warehouse 14",
              out: false,
              url: mailLink("Permit 88-1204, Warehouse 14", 1),
            },
            promises: [],
            files: [
              {
                source: "mail",
                name: "Permit 88-1204.pdf",
                url: mailLink("Permit 88-1204, Warehouse 14", 1),
              },
            ],
          },
          { name: "Hamad Sayegh", address: permits.email, promises: [], files: [] },
        ],
        others: [
          { name: "The electrician", address: "+971 50 000 0144" },
          { name: "", address: "crane@farouk.example" },
        ],
      },
    },
    actions: [{ kind: "open", label: "Open the meeting", url: dayLink(clock.date(0)) }],
  },
  {
    kind: "back_to_back",
    title: "You'll be late at Al Noor",
    source: "calendar",
    urgency: "urgent",
    came: [0, "09:40"],
    inner: { passesAt: Date.parse(soon(300)) },
    evidence: {
      contact: samir.name,
      trip: {
        title: "Al Noor workshop",
        start: soon(280),
        location: "Al Quoz",
        leave_at: soon(265),
        arrive_at: soon(300),
        late_minutes: 20,
        origin: { kind: "home", name: places.home, at: soon(265) },
        destination: { kind: "other", name: places.joinery },
        mode: "car",
        minutes: 35,
      },
    },
    actions: [
      {
        kind: "draft_reply",
        label: "Send",
        channel: "whatsapp",
        to: samir.name,
        body: "Dear Samir, I'll be with you twenty minutes later than we said.",
      },
      { kind: "open", label: "Open the route", url: routeTo(places.joinery) },
    ],
  },
  {
    kind: "meeting_follow_up",
    title: `${omar.name} wants to see the tiles tomorrow`,
    source: "whatsapp",
    came: [0, "10:13"],
    evidence: { from: omar.name, chat: "Nasser kitchen", contact: omar.name },
    actions: [
      {
        kind: "calendar_create",
        label: "Add to the calendar",
        event: {
          provider: "google",
          title: `Tile samples with ${omar.name}`,
          start: clock.at(1, "11:00"),
          end: clock.at(1, "11:30"),
          all_day: false,
          location: "The studio",
          description: "He brings two of the 14 m².",
        },
      },
      {
        kind: "draft_reply",
        label: "Ask for another day",
        channel: "gmail",
        reply_to: mailId("Tiles for the Nasser kitchen", 1),
        to: addressed(omar),
        subject: "Re: Tiles for the Nasser kitchen",
        body: "Omar, tomorrow is full. Could we look at them in Deira the day after?",
      },
    ],
  },
];

/** Lina has no car. */
export const linasWay = ({ soon }: Stage): SampleCard => ({
  kind: "leave_by",
  title: `Leave for ${warehouse.name}`,
  source: "calendar",
  urgency: "urgent",
  came: [0, "10:15"],
  inner: { passesAt: Date.parse(soon(70)) },
  evidence: {
    trip: {
      title: `Site visit, ${warehouse.name}`,
      start: soon(70),
      location: "",
      leave_at: soon(15),
      arrive_at: soon(65),
      origin: { kind: "office", name: "Haddad Saab", at: soon(15) },
      destination: { kind: "other", name: places.warehouse },
      mode: "public_transport",
      minutes: 50,
      legs: [
        { mode: "walk", minutes: 9 },
        { mode: "metro", line: "green", minutes: 14, origin: "Al Jaddaf", destination: "Creek" },
        { mode: "metro", line: "red", minutes: 18, origin: "Creek", destination: "Al Quoz" },
        { mode: "bus", line: "F26", minutes: 6 },
        { mode: "walk", minutes: 3 },
      ],
    },
  },
  actions: [
    { kind: "open", label: "Open the route", url: routeTo(places.warehouse) },
    { kind: "open", label: "Ride instead", url: "https://m.uber.com/ul/?action=setPickup" },
  ],
});
