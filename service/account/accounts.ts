/*
 * Keeps the accounts in memory, in one map by id that `createAccounts` fills with the sample
 * accounts before it returns. `get` and `findByEmail` return the stored object itself, so a route
 * that sets a field on it changes the account for everybody. `handOut` and `forget` are what the
 * export and the deletion call on a store.
 */
import { randomUUID } from "node:crypto";
import type { TwoFactor } from "~/service/auth/two-factor";
import type { Clock } from "~/service/core/clock";
import type { PasswordHash } from "./password-hash";
import { sampleAccounts } from "./sample";

export const languages = ["en", "ru", "ar"] as const;
export type Language = (typeof languages)[number];

export type Account = {
  readonly id: string;
  email: string;
  emailVerified: boolean;
  /** Null for an account that only signs in with Google. */
  password: PasswordHash | null;
  displayName: string | null;
  language: Language | null;
  timezone: string | null;
  consentPrompt: "sign_up" | "updated" | null;
  avatar: { version: string; type: string; bytes: Uint8Array<ArrayBuffer> } | null;
  preferences: Record<string, unknown>;
  twoFactor: TwoFactor | null;
  /** Whether the administration is open to it. */
  isStaff: boolean;
  /** Of the staff, one who may also hand out an account's data for a legal case. */
  isOwner: boolean;
  /** The Internet addresses that it has signed up or in from. */
  readonly addresses: Set<string>;
  readonly createdAt: number;
};

export type NewAccount = Pick<Account, "email"> & Partial<Account>;

export function createAccounts(clock: Clock) {
  const byId = new Map<string, Account>();

  const accounts = {
    create(given: NewAccount): Account {
      // `given` comes after the defaults, so a sample account keeps its own id and date. The email
      // comes last, so that the spread can't put back the raw spelling.
      const account: Account = {
        id: randomUUID(),
        emailVerified: false,
        password: null,
        displayName: null,
        language: null,
        timezone: null,
        consentPrompt: null,
        avatar: null,
        preferences: {},
        twoFactor: null,
        isStaff: false,
        isOwner: false,
        addresses: new Set(),
        createdAt: clock.now(),
        ...given,
        email: normalizeEmail(given.email),
      };
      byId.set(account.id, account);
      return account;
    },
    all: () => [...byId.values()],
    get: (id: string) => byId.get(id),
    findByEmail(email: string) {
      const wanted = normalizeEmail(email);
      return [...byId.values()].find((account) => account.email === wanted);
    },
    // Leaves out the password hash, the second factor and the addresses: the profile only tells
    // whether there is a password.
    handOut(id: string) {
      const account = byId.get(id);
      if (!account) return null;
      const { preferences, avatar } = account;
      // "image/png" becomes "photo.png". Without an avatar, `photo` is null.
      const photo = avatar && { filename: avatar.type.replace("image/", "photo."), bytes: avatar.bytes };
      return { ...profileOf(account), preferences, photo };
    },
    forget: (id: string) => byId.delete(id),
  };
  for (const account of sampleAccounts(clock)) accounts.create(account);
  return accounts;
}

export function normalizeEmail(email: string): string {
  return email.trim().toLowerCase();
}

/** The account as its owner's client reads it. */
export function profileOf(account: Account) {
  // The avatar's version is part of its address, so a new picture gets a new address.
  return {
    id: account.id,
    email: account.email,
    email_verified: account.emailVerified,
    has_password: account.password !== null,
    display_name: account.displayName,
    avatar_url: account.avatar && `/v1/me/avatar/${account.avatar.version}`,
    language: account.language,
    timezone: account.timezone,
    consent_prompt: account.consentPrompt,
  };
}
