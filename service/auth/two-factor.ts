import { randomInt } from "node:crypto";
import { authenticatorCode, authenticatorStep } from "./authenticator";

export type TwoFactor = {
  secret: string;
  /** The step of the last code taken: neither it nor an older one is taken again. */
  lastStep: number;
  recoveryCodes: Set<string>;
};

const recoveryCodeCount = 10;
const recoveryAlphabet = "0123456789abcdefghijklmnopqrstuvwxyz";

/** Ten codes in groups of four, as people copy them. */
export function createRecoveryCodes(): string[] {
  const group = () => Array.from({ length: 4 }, () => recoveryAlphabet.charAt(randomInt(36))).join("");
  return Array.from({ length: recoveryCodeCount }, () => [group(), group(), group(), group()].join("-"));
}

export function recoveryCodeSet(codes: string[]): Set<string> {
  return new Set(codes.map(plainRecoveryCode));
}

/** The step whose code this is, or null. A phone's clock may be one step off. */
export function stepOfCode(secret: string, code: string, now: number): number | null {
  const current = authenticatorStep(now);
  return [current, current - 1, current + 1].find((step) => authenticatorCode(secret, step) === code) ?? null;
}

/** A code that the authenticator app would show and that hasn't been taken. */
export function unusedCode({ secret, lastStep }: TwoFactor, now: number): string {
  return authenticatorCode(secret, Math.max(authenticatorStep(now), lastStep + 1));
}

/** Takes an authenticator or recovery code, each only once. */
export function takeSecondFactor(twoFactor: TwoFactor, code: string, now: number): boolean {
  if (!/^\d{6}$/.test(code)) return twoFactor.recoveryCodes.delete(plainRecoveryCode(code));
  const step = stepOfCode(twoFactor.secret, code, now);
  if (step === null || step <= twoFactor.lastStep) return false;
  twoFactor.lastStep = step;
  return true;
}

function plainRecoveryCode(code: string): string {
  return code.replaceAll("-", "").toLowerCase();
}
