import { z } from "zod";
import type { KeyIn, TextKey } from "~/client/i18n/catalogue";
import {
  type AccessLevel,
  areaCanSend,
  type CircleArea,
  type CirclePreset,
  circleGrantsSchema,
  circlePresetSchema,
  DEFAULT_CIRCLE_PRESET,
  presetGrants,
} from "~/client/shared/circle/levels";
import type { CircleAccessChoice } from "../circle-api";

const emailMaxLength = 254;
const emailMessage: TextKey = "circle:invite.errors.email";

const accessFields = { preset: circlePresetSchema, grants: circleGrantsSchema };

/** What a member is let into. Their address stands beside it and isn't theirs to change. */
export const memberAccessSchema = z.object({ email: z.string(), ...accessFields });

export const circleInviteSchema = z.object({
  email: z.string().trim().max(emailMaxLength, emailMessage).pipe(z.email(emailMessage)),
  ...accessFields,
});

const presetChoice = (preset: CirclePreset): CircleAccessChoice => ({
  preset,
  grants: presetGrants(preset),
});

export const newInvite = () => ({ email: "", ...presetChoice(DEFAULT_CIRCLE_PRESET) });

/** A choice as it is with a preset's levels. The preset that it has already takes nothing away. */
export const withPreset = (choice: CircleAccessChoice, preset: CirclePreset): CircleAccessChoice =>
  preset === choice.preset ? choice : presetChoice(preset);

/** A choice as it is with one level set by hand. */
export const withLevel = (
  { grants }: CircleAccessChoice,
  area: CircleArea,
  level: AccessLevel,
): CircleAccessChoice => ({ preset: "custom", grants: { ...grants, [area]: level } });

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
