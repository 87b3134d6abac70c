/*
 * Computes time-based one-time codes and the secrets behind them: a random base32 secret is
 * created, wrapped in an otpauth address for an authenticator app, and later decoded to key the
 * HMAC over a step number. Comparing a typed code with the right step is left to the caller.
 */
import { createHmac, randomBytes } from "node:crypto";

/** Authenticator codes by RFC 6238: six digits, SHA-1, a new one every thirty seconds. */
const stepSeconds = 30;
const digits = 6;
const base32 = "ABCDEFGHIJKLMNOPQRSTUVWXYZ234567";

export function authenticatorStep(now: number): number {
  return Math.floor(now / 1000 / stepSeconds);
}

export function authenticatorCode(secret: string, step: number): string {
  const counter = Buffer.alloc(8);
  counter.writeBigUInt64BE(BigInt(step));
  const mac = createHmac("sha1", decodeBase32(secret)).update(counter).digest();
  // The low four bits of the last byte pick an offset from 0 to 15, so the four bytes read end at
  // index 18 at most, inside the 20-byte digest.
  const offset = (mac.at(-1) ?? 0) & 0xf;
  const value = (mac.readUInt32BE(offset) & 0x7fffffff) % 10 ** digits;
  return String(value).padStart(digits, "0");
}

/** 32 characters, as authenticator apps take them. */
export function createAuthenticatorSecret(): string {
  return Array.from(randomBytes(32), (byte) => base32.charAt(byte % base32.length)).join("");
}

export function authenticatorAddress(secret: string, email: string): string {
  const query = new URLSearchParams({
    secret,
    issuer: "ORVIK",
    digits: String(digits),
    period: String(stepSeconds),
  });
  return `otpauth://totp/${encodeURIComponent(`ORVIK:${email}`)}?${query}`;
}

function decodeBase32(text: string): Buffer {
  const bits = Array.from(text, (letter) => base32.indexOf(letter).toString(2).padStart(5, "0")).join("");
  const bytes = bits.match(/.{8}/g) ?? [];
  return Buffer.from(bytes.map((byte) => Number.parseInt(byte, 2)));
}
