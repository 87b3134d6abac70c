import type { AuthMethod } from "~/client/stores/session";
import type { Profile } from "./me";

export interface ConsentAccount {
  email: string;
  /** Stands for the account's picture. */
  initial: string;
  /** Whether the account is entered through Google. */
  google: boolean;
}

/** What the consent screen shows of the account that is about to accept the terms. */
export function consentAccountSummary(
  { email, display_name, has_password }: Profile,
  method: AuthMethod | null,
): ConsentAccount {
  const [initial = ""] = display_name?.trim() || email;
  return { email, initial: initial.toUpperCase(), google: !has_password || method === "google" };
}
