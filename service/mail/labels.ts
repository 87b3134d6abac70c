/*
 * Keeps a fixed table of labels and tells from it which ones an account has in a mailbox and
 * whether a mail is under one of them. No label is stored with a mail: it follows from sender and
 * recipients at each call, so a changed row applies to old mails too.
 */
import { cast, type Person } from "~/service/sample/cast";
import type { Mail } from "./routes";

export type LabelSource = Mail["source"];

const { adel, dina, elena, gulf, huda, joana, karim, khalid, permits, power } = cast;
const { rita, sahl, salem, samir, school, stone, teak, tower } = cast;

/** Maya's own labels in Gmail and folders in Outlook. A rule of hers puts there what these people write and get. */
// biome-ignore format: reads best as a table
const labels: readonly { source: LabelSource; id: string; name: string; people: Person[] }[] = [
  { source: "gmail", id: "Label_1", name: "Family", people: [karim, dina] },
  { source: "gmail", id: "Label_2", name: "Class 4B", people: [school] },
  { source: "gmail", id: "Label_3", name: "Health", people: [salem] },
  { source: "gmail", id: "Label_4", name: "Lisbon", people: [rita, joana] },
  { source: "gmail", id: "Label_5", name: "Marina flat", people: [elena] },
  { source: "gmail", id: "Label_6", name: "Newsletters", people: [sahl] },
  { source: "gmail", id: "Label_7", name: "عائلة ناصر", people: [huda, adel] },
  { source: "outlook", id: "AQMk-1", name: "Bills", people: [power, tower] },
  { source: "outlook", id: "AQMk-2", name: "Joiners and stone", people: [samir, teak, gulf, stone] },
  { source: "outlook", id: "AQMk-3", name: "Permits", people: [permits] },
  { source: "outlook", id: "AQMk-4", name: "Warehouse 14", people: [khalid, permits] },
];

/**
 * The people behind a label stay in here; callers get its id and name alone.
 */
export const labelsOf = (ownerId: string, source: LabelSource) =>
  ownerId === cast.maya.id
    ? labels.filter((label) => label.source === source).map(({ id, name }) => ({ id, name }))
    : [];

export function isLabelled({ source, sender_email, recipients }: Mail, labelId: string): boolean {
  // An unknown id finds nothing. The source is then undefined, which equals no mailbox, and the
  // answer is false.
  const label = labels.find(({ id }) => id === labelId);
  // Senders are matched by address, recipients by a name anywhere in one string. A mail in Gmail
  // is never under "Permits", which belongs to Outlook.
  return (
    label?.source === source &&
    label.people.some(({ name, email }) => email === sender_email || recipients.includes(name))
  );
}
