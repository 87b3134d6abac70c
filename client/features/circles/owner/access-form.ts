import { z } from "zod";
import type { KeyIn, TextKey } from "~/client/i18n/catalogue";
import {
  type AccessLevel,
  areaCanSend,
  type CircleArea,
  type CirclePreset,
  presetGrants,
} from "~/client/shared/circle/levels";
import type { AccessChanges, CircleAccessChoice } from "../circle-api";

const emailMaxLength = 254;
const emailMessage: TextKey = "circle:invite.errors.email";

export const circleInviteSchema = z.object({
  email: z.string().trim().max(emailMaxLength, emailMessage).pipe(z.email(emailMessage)),
});

/** A member's address stands beside what they are let into and isn't theirs to change. */
export const memberAccessSchema = z.object({ email: z.string() });

export const presetChoice = (preset: CirclePreset): CircleAccessChoice => ({
  preset,
  grants: presetGrants(preset),
});

/** The same with one level set by hand. */
export const withLevel = (
  { grants }: AccessChanges,
  area: CircleArea,
  level: AccessLevel,
): AccessChanges => ({ preset: "custom", grants: { ...grants, [area]: level } });

/** The warning under a level that lets somebody act as the user. It takes the name of who has joined already. */
export function sendWarningKey(
  area: CircleArea,
  level: AccessLevel,
  { isNamed, sendsEnabled }: { isNamed: boolean; sendsEnabled: boolean },
): KeyIn<"circle"> | null {
  if (level !== "send" || !areaCanSend(area)) return null;
  const who = isNamed ? "named" : "unnamed";
  return sendsEnabled ? `areas.${area}.sendWarning.${who}` : `levels.sendPending.${who}`;
}
