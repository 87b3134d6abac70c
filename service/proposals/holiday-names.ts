/** By which a card knows the public holiday that it is about. */
export const holidayKey = ({ holiday, year }: { holiday: string; year: number }) => `${holiday} ${year}`;

const numbers = ["No", "One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight", "Nine"];

/** Such as "Three meetings fall on National Day". */
export const holidayTitle = (meetings: number, name: string) =>
  `${numbers[meetings] ?? meetings} ${meetings === 1 ? "meeting falls" : "meetings fall"} on ${name}`;
