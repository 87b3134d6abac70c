import { createAuthenticatorSecret } from "~/service/auth/authenticator";
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, places } from "~/service/sample/cast";
import type { NewAccount } from "./accounts";
import { hashPassword } from "./password-hash";

const password = "amber-lantern-42";
/** Made once for all of them and every service that starts: it takes longer than the rest of a start. */
const passwordHash = hashPassword(password);

/** The sign-in of the person whose life fills the service. It opens made-up data only. */
export const samplePerson = { email: cast.maya.email, password } as const;

const staff = [cast.amina, cast.jonas];

/** Everybody who can sign in with that password. */
export const signIns = [cast.maya, cast.omar, cast.lina, ...staff];

const { karim, dalia, khalid, huda, samir, elena, rita, joana, tariq, reem, aigul, joseph } = cast;

/** The rest of the people around Maya who use ORVIK, and some who have never heard of her. */
const others = [
  ...[karim, dalia, khalid, huda, samir, elena, rita, joana, tariq, reem, aigul, joseph],
  ...[
    ["Kwame Osei", "k.osei@example.com"],
    ["Daniel Brandt", "daniel.brandt@example.org"],
    ["Aisha Malik", "aisha.malik@example.com"],
    ["Farid Hakimi", "farid.h@example.net"],
    ["Sofia Rossi", "sofia.rossi@example.org"],
    ["Noor Rahman", "noor.rahman@example.net"],
    ["Rania Khoury", "rania.k@example.com"],
    ["Ольга Белова", "olga.belova@example.com"],
    ["Hassan Qureshi", "h.qureshi@example.org"],
    ["Mei Tanaka", "mei.tanaka@example.com"],
    ["ليلى المنصوري", "layla.m@example.net"],
    ["Peter Novak", "peter.novak@example.org"],
    ["Grace Adeyemi", "grace.adeyemi@example.com"],
    ["Tomás Vidal", "tomas.vidal@example.net"],
    ["Ines Laurent", "ines.laurent@example.org"],
    ["سالم الحمادي", "salem.h@example.com"],
    ["Anika Sharma", "anika.sharma@example.net"],
    ["Jakob Weiss", "jakob.weiss@example.org"],
    ["Nadia Benali", "nadia.benali@example.com"],
    ["Bilal Siddiqui", "bilal.s@example.net"],
    ["Chloe Martin", "chloe.martin@example.org"],
  ].map(([name = "", email = ""]) => ({ id: idOf(email), name, email })),
];

/** What an account has in which somebody has settled. */
const settled = {
  emailVerified: true,
  language: "en",
  timezone: "Asia/Dubai",
  preferences: { onboarding_completed: true, proactive_prayer_city: "dubai", travel_mode: "car" },
} as const;

/** They share a line there. */
const studio: { id: string }[] = [cast.maya, cast.lina, dalia];
const studiosAddress = "198.51.100.7";

const mayasPlaces = { home_address: places.home, office_address: places.studio };

export function sampleAccounts(clock: Clock): NewAccount[] {
  // All but those who have the password sign in with Google.
  const people = [...signIns, ...others];
  return people.map((person, index) => ({
    ...settled,
    id: person.id,
    email: person.email,
    displayName: person.name,
    password: index < signIns.length ? passwordHash : null,
    createdAt: Date.parse(clock.at(2 * (index - people.length), "14:05")),
    addresses: new Set([`192.0.2.${10 + index}`, ...(studio.includes(person) ? [studiosAddress] : [])]),
    ...(staff.some(({ id }) => id === person.id) && { isStaff: true, twoFactor: newTwoFactor() }),
    isOwner: person === cast.amina,
    emailVerified: person.email !== "aisha.malik@example.com",
    ...(person === cast.maya && { preferences: { ...settled.preferences, ...mayasPlaces } }),
  }));
}

const newTwoFactor = () => ({
  secret: createAuthenticatorSecret(),
  lastStep: 0,
  recoveryCodes: new Set<string>(),
});
