import { createHmac, timingSafeEqual } from "node:crypto";
import { z } from "zod";
import { Refusal } from "~/service/core/refusal";

/** How long after a launch the app may still renew its session. */
const launchDataSeconds = 24 * 60 * 60;

const hmac = (key: string | Buffer, text: string) => createHmac("sha256", key).update(text).digest();

/** Telegram's signature: over every other field, in alphabetical order. */
function signatureOf(data: URLSearchParams, botToken: string): Buffer {
  const signed = new URLSearchParams(data);
  signed.delete("hash");
  signed.sort();
  const lines = Array.from(signed, ([name, value]) => `${name}=${value}`);
  return hmac(hmac("WebAppData", botToken), lines.join("\n"));
}

/** What Telegram hands a mini app when one of its users opens it. */
export function signLaunchData(user: { id: number }, signedAt: number, botToken: string): string {
  const data = new URLSearchParams({
    auth_date: String(Math.floor(signedAt / 1000)),
    user: JSON.stringify(user),
  });
  data.set("hash", signatureOf(data, botToken).toString("hex"));
  return data.toString();
}

const userSchema = z.object({ id: z.number() });

/** The Telegram user who launched the app; refuses what Telegram hasn't signed, or signed too long ago. */
export function readLaunchData(launchData: string, now: number, botToken: string): number {
  const data = new URLSearchParams(launchData);
  const given = Buffer.from(data.get("hash") ?? "", "hex");
  const expected = signatureOf(data, botToken);
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) {
    throw new Refusal(401, { code: "telegram_data_invalid" });
  }
  if ((Number(data.get("auth_date")) + launchDataSeconds) * 1000 <= now) {
    throw new Refusal(401, { code: "telegram_data_expired" });
  }
  return userSchema.parse(JSON.parse(data.get("user") ?? "null")).id;
}
