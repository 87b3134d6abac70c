import { authRegister, authWebRegister } from "~/client/api/auth";
import { awaitSignOut } from "~/client/api/session/sign-out";
import { installSignIn } from "~/client/api/session/tokens";
import { fingerprintOf } from "~/client/base/fingerprint";
import { sessionTransport } from "~/client/platform/bridge";

type Registration = Parameters<typeof authRegister>[0];

const idempotencyKeyHeader = "Idempotency-Key";

/** Creates the account and signs in. */
export async function registerAccount(registration: Registration, idempotencyKey: string): Promise<void> {
  await awaitSignOut();
  const request = { headers: { [idempotencyKeyHeader]: idempotencyKey } };
  const register = sessionTransport() === "cookie" ? authWebRegister : authRegister;
  await installSignIn(await register(registration, request), { method: "password" });
}

/**
 * Gives each attempt its idempotency key. It stays while address and password do, so that an attempt whose answer
 * was lost creates no second account.
 */
export function createSignUpKeys() {
  let last: { valuesFingerprint: string; key: string } | null = null;
  return {
    async keyFor(registration: Registration): Promise<string> {
      const valuesFingerprint = await fingerprintOf([registration.email, registration.password]);
      if (last?.valuesFingerprint !== valuesFingerprint) {
        last = { valuesFingerprint, key: crypto.randomUUID() };
      }
      return last.key;
    },
    forget() {
      last = null;
    },
  };
}
