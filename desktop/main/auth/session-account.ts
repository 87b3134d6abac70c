import { z } from "zod";
import { readSession } from "./token-store";

const claimsSchema = z.object({ sub: z.string().min(1) });

/**
 * The account that a token belongs to, or null. The signature isn't examined: this only tells accounts apart on this
 * device.
 */
export function accountFromToken(token: string): string | null {
  const payload = token.split(".")[1];
  if (payload === undefined) return null;
  try {
    const claims: unknown = JSON.parse(Buffer.from(payload, "base64url").toString("utf8"));
    return claimsSchema.safeParse(claims).data?.sub ?? null;
  } catch {
    return null;
  }
}

/** The account of the stored credential, or null. */
export async function readSessionAccount(): Promise<string | null> {
  const session = await readSession();
  return session && accountFromToken(session.token);
}
