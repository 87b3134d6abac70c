import { createAuthenticatorSecret } from "~/service/auth/authenticator";
import { cast } from "~/service/sample/cast";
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

/** What an account has in which somebody has settled. */
const settled = {
  emailVerified: true,
  language: "en",
  timezone: "Asia/Dubai",
  preferences: { onboarding_completed: true, proactive_prayer_city: "dubai", travel_mode: "car" },
} as const;

export function sampleAccounts(): NewAccount[] {
  // The two others belong to Maya's circle and sign in with Google.
  return [...signIns, cast.karim, cast.dalia].map((person) => ({
    ...settled,
    id: person.id,
    email: person.email,
    displayName: person.name,
    password: signIns.includes(person) ? passwordHash : null,
    ...(staff.includes(person) && { isStaff: true, twoFactor: newTwoFactor() }),
  }));
}

const newTwoFactor = () => ({
  secret: createAuthenticatorSecret(),
  lastStep: 0,
  recoveryCodes: new Set<string>(),
});
