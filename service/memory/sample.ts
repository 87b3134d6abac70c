import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, type Person } from "~/service/sample/cast";
import { createDayNames, type DayNames } from "~/service/sample/day-names";
import { type Memory, memoryCategories } from "./routes";

type Fact = string | { content: string; about?: Person; by?: Person };

/** What ORVIK has learned about Maya. */
const factsOf = ({ date, weekday }: DayNames): Record<Memory["category"], Fact[]> => ({
  personal: [
    "Lives in Jumeirah 3, in the house with the blue door",
    "Noor is nine and in class 4B of Harbour School",
    "Grew up in Beirut and Montreal",
    "Allergic to shellfish",
    `The passport expires on ${date(140)}`,
    "Pilates on Monday and Wednesday at 18:00",
    "Friday afternoons belong to the family",
  ],
  contact: [
    { about: cast.omar, content: "Reads plans on paper only" },
    { about: cast.omar, content: "Takes sugar, two" },
    { about: cast.lina, content: "Asks two questions at a time; answer both" },
    { about: cast.huda, content: "Wants to see every stone before it is cut" },
    { about: cast.samir, content: "Gives five years on hinges if one asks" },
    { about: cast.khalid, content: "Has his best ideas after midnight" },
    { about: cast.elena, content: "Operates in the mornings; call after two" },
    { about: cast.reem, content: "Has the spare keys, next door" },
  ],
  preference: [
    "Mornings are for drawing, meetings come after noon",
    "Quotes as a table, the cheapest first",
    "Short answers, no greeting",
    "Millimetres, never centimetres",
    "Oak and limewash rather than veneer and gloss",
    "Arabic with clients, English at work, French with Rita",
    "Aisle seat, hand luggage only",
    "Tea at four",
  ],
  project: [
    `The Nasser kitchen is to be finished by ${date(37)}`,
    "The Nassers' budget is AED 68,000 with the worktop",
    { by: cast.lina, content: "Quote 2231 from Al Noor is the one to beat" },
    "The worktop of the Nassers is terrazzo, 30 mm",
    "The green tiles come from Omar's cousin in Deira",
    "Warehouse 14 needs a second stair, 1,200 mm wide",
    "Warehouse 14 has no lift until February",
    `Marina flat: handover on ${weekday(1)} at 16:00`,
    `Lisbon from ${date(41)} to ${date(46)}, in Rita's guest room`,
    "Flights to Lisbon are to cost less than AED 2,000",
  ],
  general: [
    "The studio is unit 22 in Dyers' Yard, Al Jaddaf",
    "The door code changes on the first of each month",
    "The plotter takes A1; Joseph mends it",
    "Invoices go out on the first of the month",
    "The studio is closed on 2 and 3 December",
    `${cast.yusuf.name} stands in for ${cast.dalia.name} from ${date(18)}`,
    "Parking at the warehouse is free after 22:00",
  ],
});

export function sampleMemories(clock: Clock) {
  const facts = factsOf(createDayNames(clock));
  const memoriesOf = (category: Memory["category"]): Memory[] =>
    facts[category].map((fact) => {
      const { content, about, by } = typeof fact === "string" ? { content: fact } : fact;
      return {
        id: idOf("memory", content),
        content,
        category,
        subject_id: about?.id ?? null,
        by: by ? { name: by.name } : null,
      };
    });
  return (accountId: string) => (accountId === cast.maya.id ? memoryCategories.flatMap(memoriesOf) : []);
}
