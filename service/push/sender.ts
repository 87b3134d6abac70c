import { generateKeyPairSync } from "node:crypto";
import { sign } from "hono/jwt";
import { type BrowserKeys, encryptFor } from "./encrypt";

/** A browser that shows an account's notifications, by the address at which its push service takes them. */
export type PushBrowser = {
  id: string;
  keys: BrowserKeys;
  /** Where the account was signed in when it turned them on. */
  device: string;
};

const contact = "mailto:support@orvik.example";
const keptSeconds = 24 * 60 * 60;
const timeoutMs = 10_000;
const goneStatuses = [404, 410];

/** Hands messages to the push services of browsers, which know the sender by its key (RFC 8292). */
export function createPushSender() {
  const { privateKey } = generateKeyPairSync("ec", { namedCurve: "P-256" });
  const { x = "", y = "", ...key } = privateKey.export({ format: "jwk" });
  const publicKey = Buffer.concat([
    Buffer.of(4),
    Buffer.from(x, "base64url"),
    Buffer.from(y, "base64url"),
  ]).toString("base64url");

  return {
    publicKey,
    /** Resolves to whether the browser is still there. */
    async send({ id: endpoint, keys }: PushBrowser, message: string): Promise<boolean> {
      const claims = {
        aud: new URL(endpoint).origin,
        exp: Math.floor(Date.now() / 1000) + keptSeconds / 2,
        sub: contact,
      };
      const { status } = await fetch(endpoint, {
        method: "POST",
        headers: {
          Authorization: `vapid t=${await sign(claims, { ...key, x, y }, "ES256")}, k=${publicKey}`,
          "Content-Encoding": "aes128gcm",
          "Content-Type": "application/octet-stream",
          TTL: String(keptSeconds),
        },
        body: new Uint8Array(encryptFor(keys, message)),
        signal: AbortSignal.timeout(timeoutMs),
      });
      return !goneStatuses.includes(status);
    },
  };
}
