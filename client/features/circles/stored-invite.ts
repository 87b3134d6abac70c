import { z } from "zod";
import { type PageAddress, pageAddress } from "~/client/api/session/start-address";
import { appHostKind } from "~/client/base/host";
import { circleJoinPath, withoutTrailingSlash } from "~/client/base/paths";
import { onUserLeft } from "~/client/base/session";
import { readSessionValue, removeSessionValue, writeSessionValue } from "~/client/base/session-values";

/* The invite whose link opened this tab. It waits here until its circle is joined. */

const storageKey = "orvik.circle-invite";
const tokenParameter = "t";
const tokenMaxLength = 128;

const inviteTokenSchema = z.string().trim().min(1).max(tokenMaxLength);
const storedInviteSchema = z.object({
  token: inviteTokenSchema,
  /** The user has left to sign in, and joins as soon as they have. */
  afterSignIn: z.boolean(),
});
export type StoredCircleInvite = z.infer<typeof storedInviteSchema>;

export function readStoredCircleInvite(): StoredCircleInvite | null {
  const stored = readSessionValue(storageKey);
  // The guard of every screen asks, and most tabs have none.
  if (stored === null) return null;
  try {
    return storedInviteSchema.parse(JSON.parse(stored));
  } catch {
    return null;
  }
}

const writeStoredCircleInvite = (invite: StoredCircleInvite) =>
  writeSessionValue(storageKey, JSON.stringify(invite));

export const clearStoredCircleInvite = () => removeSessionValue(storageKey);

export const isCircleInviteAfterSignIn = () => readStoredCircleInvite()?.afterSignIn === true;
export const markCircleInviteAfterSignIn = () => setAfterSignIn(true);
export const clearCircleInviteAfterSignIn = () => setAfterSignIn(false);

function setAfterSignIn(afterSignIn: boolean): void {
  const invite = readStoredCircleInvite();
  if (invite) writeStoredCircleInvite({ ...invite, afterSignIn });
}

// Whoever goes to sign in as somebody else takes the invite along.
onUserLeft(() => {
  if (!isCircleInviteAfterSignIn()) clearStoredCircleInvite();
});

/** Takes an invite's token out of the address, where the history would keep it. Runs before the router exists. */
export function takeInviteTokenFromUrl({ href, replace }: PageAddress = pageAddress()): void {
  const address = new URL(href);
  const isWebPage = /^https?:$/.test(address.protocol);
  if (!isWebPage || withoutTrailingSlash(address.pathname) !== circleJoinPath) return;

  const fragment = new URLSearchParams(address.hash.slice(1));
  const tokens = fragment.getAll(tokenParameter);
  if (tokens.length === 0) return;
  fragment.delete(tokenParameter);
  address.hash = fragment.toString();
  replace(address.href);

  if (appHostKind(address.hostname) !== "chat") return;
  // Two tokens may be an attempt to slip one past the other, so neither counts.
  const token = inviteTokenSchema.safeParse(tokens.length === 1 ? tokens[0] : null).data;
  if (token) writeStoredCircleInvite({ token, afterSignIn: false });
  else clearStoredCircleInvite();
}
