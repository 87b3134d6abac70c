/*
 * Creates the sample account and gives it two small text files.
 */
import type { World } from "~/service/world";

/** The sign-in of the one person who lives in the service from the start. It opens made-up data only. */
export const samplePerson = { email: "maya.haddad@example.com", password: "amber-lantern-42" } as const;

export function addSamplePerson(world: World) {
  // The account comes first, since the files are stored under its id. Sample renewals go to the
  // account whose id equals `cast.maya.id`, which is made from her address, so the address here
  // and the one in the cast must stay the same.
  const maya = world.accounts.create({
    ...samplePerson,
    emailVerified: true,
    displayName: "Maya Haddad",
    language: "en",
    timezone: "Asia/Dubai",
    preferences: { onboarding_completed: true, proactive_prayer_city: "dubai", travel_mode: "car" },
  });
  const files = [
    {
      filename: "Floor plan notes.txt",
      mime: "text/plain;charset=utf-8",
      text: "Warehouse 14\n\nMove the stairs to the north wall.\nKeep the old steel beams in sight.\n",
    },
    {
      filename: "Kitchen budget.csv",
      mime: "text/csv;charset=utf-8",
      text: "Item,AED\nCabinets,18400\nTiles,5200\nLighting,3900\n",
    },
  ];
  for (const { text, ...file } of files) {
    world.media.add({ ...file, accountId: maya.id, bytes: new TextEncoder().encode(text) });
  }
}
