/*
 * Turns day offsets into example cards through the Stage it is given, so due dates and expiry
 * dates move with the stage's clock. A card pairs the words a reader sees with evidence and
 * actions that hold the same facts as data. Four renewal cards go through the helper at the end,
 * which gives them one shape, and the others are written out in paperCards. A fact that stands in
 * both text and evidence must change in both: the power bill has date(-2) beside clock.date(-2),
 * and AED 1,284.50 beside the number 1284.5.
 */
import { renewalActions } from "~/service/renewals/notices";
import { sampleRenewalId } from "~/service/renewals/sample";
import type { Renewal } from "~/service/renewals/store";
import { cast, places, projects } from "~/service/sample/cast";
import type { SampleCard, Stage } from "../sample";
import { mailLink } from "./links";

/**
 * The tower's name is read as soon as this module loads, for the invoice title below, so the cast
 * must be ready by then. The other two are read when paperCards runs. The permit office stands
 * behind two cards about one letter, the explained one and the deadline, and both count on offset
 * 2: clock.date(2) in the first, weekday(2) in the second.
 */
const { permits, power, tower } = cast;
/**
 * Only the permit card's title takes the project's name. The subject "Permit 88-1204, Warehouse
 * 14" is typed out in two evidence blocks and in the mailLink call, so a new project name changes
 * the title but none of those.
 */
const { warehouse } = projects;

/**
 * Title of the second bill card, exported so that other code can name the card without copying its
 * text. The number 0412 is also typed into that card's subject, its bill id and its mailLink call,
 * and the four have to agree.
 */
export const towerInvoice = `${tower.name}, invoice 0412`;

/** Bills, letters and documents that run out. */
export const paperCards = ({ clock, date, weekday }: Stage): SampleCard[] => [
  {
    kind: "bill",
    title: "Studio, water and power",
    reason: `AED 1,284.50, overdue since ${date(-2)}`,
    source: "mail",
    came: [-1, "06:00"],
    evidence: {
      from: power.name,
      subject: "Your bill, AED 1,284.50",
      bill: { id: "power", name: power.name, amount: 1284.5, status: "overdue", due: clock.date(-2) },
    },
    actions: [
      { kind: "open", label: "Pay", url: "https://water-power.example/pay" },
      { kind: "bill_paid", label: "Already paid" },
    ],
  },
  {
    kind: "bill",
    title: towerInvoice,
    reason: "AED 3,180, the second reminder",
    source: "mail",
    came: [-2, "08:00"],
    evidence: {
      from: tower.name,
      subject: "Invoice 0412",
      bill: { id: "0412", name: tower.name, amount: 3180, status: "due", due: clock.date(0) },
    },
    actions: [
      { kind: "open", label: "Open the invoice", url: mailLink("Invoice 0412") },
      { kind: "bill_paid", label: "Already paid" },
    ],
  },
  {
    kind: "explained",
    title: `The permit for ${warehouse.name}`,
    source: "mail",
    came: [0, "08:33"],
    evidence: {
      explained: {
        summary: `The change of use is approved on one condition: the second stair is 1,200 mm wide. Yours is. The hearing («جلسة الاستماع») is on ${date(13)}.`,
        from: permits.name,
        source: "mail",
        ask: "two drawings of the stair in A1",
        deadline: clock.date(2),
      },
      from: permits.name,
      subject: "Permit 88-1204, Warehouse 14",
    },
    actions: [
      { kind: "task", label: "Add the drawings as a task", text: "Two drawings in A1", at: clock.date(2) },
      { kind: "open", label: "Open the letter", url: mailLink("Permit 88-1204, Warehouse 14", 1) },
    ],
  },
  {
    kind: "deadline",
    title: `Two drawings of the second stair by ${weekday(2)}`,
    reason: "The office closes at two that day.",
    source: "mail",
    came: [0, "08:32"],
    evidence: { from: permits.name, subject: "Permit 88-1204, Warehouse 14" },
    actions: [
      {
        kind: "calendar_create",
        label: "Block the morning",
        event: {
          provider: "google",
          title: "Draw the second stair",
          start: clock.at(1, "10:15"),
          end: clock.at(1, "13:00"),
          all_day: false,
          location: places.studio,
          description: "",
        },
      },
      { kind: "reminder", label: "Remind me tomorrow" },
    ],
  },
  {
    // Nobody who knows Maya would send such a mail. What it links to must not open.
    kind: "bill",
    title: "A parcel fee of AED 12, from somebody new",
    reason: "You expect no parcel, and have never had mail from this address.",
    source: "mail",
    came: [0, "03:12"],
    evidence: {
      from: "Swift Parcel",
      subject: "Your parcel waits!!! ادفع الآن",
      bill: { id: "parcel", name: "Swift Parcel", amount: 12, status: "due" },
      insight: {
        ask: "Pay AED 12 today, or the parcel goes back",
        context: [
          {
            kind: "mail",
            text: "The letter’s “Pay” button",
            ref: { url: "javascript:alert(document.cookie)" },
          },
          { kind: "mail", text: "Its “Track” button", ref: { url: "//swift-parcel.example/track" } },
        ],
        next_step: { kind: "ignore", text: "Leave it alone" },
      },
    },
    actions: [{ kind: "open", label: "Open its page", url: "http://swift-parcel.example/pay?card=" }],
  },
  renewal("renewal_30", "trade_licence", `The trade licence ends on ${date(30)}`, clock.date(30), {
    reason: "Renewing takes about a week.",
    checklist: ["Tenancy contract of the studio", "Last year's licence", "Passport and visa page"],
    page: "https://licences.example/renew",
  }),
  renewal("renewal_7", "car_registration", `The car's registration ends on ${date(7)}`, clock.date(7), {
    reason: `Karim goes there on ${weekday(5)}.`,
    checklist: ["Insurance for the next year", "The car itself"],
  }),
  renewal("renewal_60", "tenancy", `The contract of the blue door ends on ${date(59)}`, clock.date(59), {
    reason: "The landlord wants to know two months before.",
    checklist: ["This year's contract"],
  }),
  renewal("renewal_expired", "other", `The studio's parking ended on ${date(-4)}`, clock.date(-4), {
    reason: "Bay 7, Dyers' Yard.",
  }),
  {
    kind: "renewal_found",
    title: `Your passport ends on ${date(140)}`,
    reason: "It stands in the form that you sent for the visa.",
    source: "renewals",
    came: [-1, "11:00"],
    evidence: { kind: "passport", expires_on: clock.date(140) },
    inner: { renewal: sampleRenewalId("passport"), areas: ["mail"] },
    actions: [
      { kind: "renewal_track", label: "Keep an eye on it" },
      { kind: "renewal_not_mine", label: "Not mine" },
    ],
  },
  {
    kind: "subscription",
    title: `The moodboard app renews on ${weekday(4)}`,
    reason: "AED 220 a year. You opened it in April.",
    source: "mail",
    came: [-1, "10:00"],
    evidence: { from: "Moodboard", subject: `Your plan renews on ${date(4)}` },
    actions: [
      { kind: "open", label: "Cancel it", url: "https://moodboard.example/plan" },
      { kind: "reminder", label: `Remind me on ${weekday(3)}`, at: clock.at(3, "09:00") },
      { kind: "subscription_not_mine", label: "Not mine" },
    ],
  },
];

/**
 * Takes two different kinds: the first becomes the card's kind, such as "renewal_30", the second
 * names the document, such as "trade_licence", and also picks the renewal id. Nothing compares the
 * card's kind with the date. The tenancy card is "renewal_60" with an expiry 59 days ahead, and
 * the caller must use 59 in both the title and expires_on. Without a checklist the evidence gets
 * an empty list, as for the parking card.
 */
function renewal(
  kind: string,
  document: Renewal["kind"],
  title: string,
  expires_on: string,
  { reason, checklist = [], page }: { reason: string; checklist?: string[]; page?: string },
): SampleCard {
  // A page puts an "Open the page" action before the shared ones, in a new array; of the four
  // callers only the trade licence has one. Without a page, or with an empty string, the card
  // holds the imported renewalActions array itself, so changing one such card's actions in place
  // would change them for the others too. The passport card doesn't come through here, because it
  // offers tracking instead of these actions.
  return {
    kind,
    title,
    reason,
    source: "renewals",
    came: [-1, "07:00"],
    evidence: { kind: document, checklist, expires_on },
    actions: page ? [{ kind: "open", label: "Open the page", url: page }, ...renewalActions] : renewalActions,
    inner: { renewal: sampleRenewalId(document) },
  };
}
