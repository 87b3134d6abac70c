/*
 * Derives a 32-byte scrypt hash with a fresh salt per password, and checks a password by deriving
 * again with the stored salt; an account without one matches nothing.
 */
import { randomBytes, scryptSync, timingSafeEqual } from "node:crypto";

export type PasswordHash = { salt: Buffer; hash: Buffer };

export function hashPassword(password: string): PasswordHash {
  const salt = randomBytes(16);
  return { salt, hash: derive(password, salt) };
}

export function isPassword(account: { password: PasswordHash | null }, password: string): boolean {
  return (
    account.password !== null &&
    timingSafeEqual(account.password.hash, derive(password, account.password.salt))
  );
}

function derive(password: string, salt: Buffer): Buffer {
  return scryptSync(password, salt, 32, { N: 2048 });
}
