/*
 * Supplies the connections that the sample people start out with. The returned function looks an
 * account up in the cast and gives Maya her own list, everybody else three accounts made from
 * their phone and email, and an unknown account none.
 */
import type { Clock } from "~/service/core/clock";
import { cast, type Person, studioAddress } from "~/service/sample/cast";
import type { Connection } from "./store";

type Accounts = readonly (readonly [id: Connection["id"], label: string])[];

const mayas: Accounts = [
  ["telegram", "@maya_example"],
  ["whatsapp", cast.maya.phone],
  ["google", cast.maya.email],
  ["outlook", studioAddress],
  ["notion", "Haddad Saab"],
];

const accountsOf = ({ phone, email }: Person): Accounts => [
  ["telegram", phone],
  ["whatsapp", phone],
  ["google", email],
];

/** Everybody in Maya's world has connected what their chats and mails come from. */
export function sampleConnections(clock: Clock) {
  // Worked out once, when the service is set up, so all sample connections share the same moment.
  const connectedAt = clock.since(-160, "09:40");
  return (accountId: string): Connection[] => {
    const person = Object.values(cast).find(({ id }) => id === accountId);
    if (!person) return [];
    // Comparing objects works because `person` was found in `cast` itself and is no copy.
    const accounts = person === cast.maya ? mayas : accountsOf(person);
    return accounts.map(([id, label]) => ({ id, label, connectedAt }));
  };
}
