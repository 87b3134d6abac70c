import type { KeyIn } from "~/client/i18n/catalogue";
import type { CirclePreset } from "~/client/shared/circle/levels";

/** What somebody is in a circle. */
export const presetNameKeys = {
  assistant: "context.preset.assistant",
  family: "context.preset.family",
  custom: "context.preset.custom",
} satisfies Record<CirclePreset, KeyIn<"circle">>;
