import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";

/** What an owner can share, in the order of every list that shows it. */
export const CIRCLE_AREAS = [
  "calendar",
  "tasks",
  "mail",
  "messengers",
  "contacts",
  "memory",
  "needs_you",
  "chat",
] as const;
export type CircleArea = (typeof CIRCLE_AREAS)[number];

/** From nothing to everything: each level includes those before it. */
export const ACCESS_LEVELS = ["off", "view", "prepare", "send"] as const;
export type AccessLevel = (typeof ACCESS_LEVELS)[number];

export type CircleGrants = Record<CircleArea, AccessLevel>;

export const circlePresetSchema = z.enum(["assistant", "family", "custom"]);
export type CirclePreset = z.infer<typeof circlePresetSchema>;
export const DEFAULT_CIRCLE_PRESET: CirclePreset = "assistant";

export const areaLabelKey = (area: CircleArea) => `circle:areas.${area}.label` as const satisfies TextKey;

export const levelAtLeast = (level: AccessLevel, required: AccessLevel): boolean =>
  ACCESS_LEVELS.indexOf(level) >= ACCESS_LEVELS.indexOf(required);

/** What these areas hold never leaves the service, so that there is nothing to send. */
const areasWithoutSend = ["tasks", "contacts", "memory"] as const;
type SendArea = Exclude<CircleArea, (typeof areasWithoutSend)[number]>;
export const areaCanSend = (area: CircleArea): area is SendArea =>
  !areasWithoutSend.some((known) => known === area);

// biome-ignore format: reads best as a table
const presets: Record<CirclePreset, CircleGrants> = {
  assistant: { calendar: "prepare", tasks: "prepare", mail: "prepare", messengers: "prepare", contacts: "prepare", memory: "off", needs_you: "prepare", chat: "prepare" },
  family: { calendar: "view", tasks: "prepare", mail: "off", messengers: "off", contacts: "view", memory: "off", needs_you: "prepare", chat: "prepare" },
  custom: { calendar: "off", tasks: "off", mail: "off", messengers: "off", contacts: "off", memory: "off", needs_you: "off", chat: "off" },
};
export const presetGrants = (preset: CirclePreset): CircleGrants => ({ ...presets[preset] });

/** What some levels are called: stored ones that differ from their preset's were chosen by hand. */
export const presetOf = (preset: CirclePreset, grants: CircleGrants): CirclePreset =>
  CIRCLE_AREAS.every((area) => grants[area] === presets[preset][area]) ? preset : "custom";

const accessLevelSchema = z.enum(ACCESS_LEVELS).catch("off");

/** A level for each area. What is missing or unknown reads as off. */
export const circleGrantsSchema: z.ZodType<CircleGrants, CircleGrants> = z
  .object({
    calendar: accessLevelSchema,
    tasks: accessLevelSchema,
    mail: accessLevelSchema,
    messengers: accessLevelSchema,
    contacts: accessLevelSchema,
    memory: accessLevelSchema,
    needs_you: accessLevelSchema,
    chat: accessLevelSchema,
  })
  .catch(presetGrants("custom"));
