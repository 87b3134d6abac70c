import type { TextKey, TextValues } from "~/client/i18n/catalogue";

/** The same wait in seconds, minutes and hours. */
const countdowns = {
  retry: ["settings:data.retryIn", "settings:data.retryInMinutes", "settings:data.retryInHours"],
  send: ["settings:data.code.sendIn", "settings:data.code.sendInMinutes", "settings:data.code.sendInHours"],
  resend: [
    "settings:data.code.resendIn",
    "settings:data.code.resendInMinutes",
    "settings:data.code.resendInHours",
  ],
} satisfies Record<string, [TextKey, TextKey, TextKey]>;

/** How long one has to wait, with the text that says so. */
export function countdownText(
  subject: keyof typeof countdowns,
  seconds: number,
): readonly [TextKey, TextValues] {
  const [inSeconds, inMinutes, inHours] = countdowns[subject];
  if (seconds > 3600) return [inHours, { count: Math.ceil(seconds / 3600) }];
  if (seconds > 60) return [inMinutes, { count: Math.ceil(seconds / 60) }];
  return [inSeconds, { seconds }];
}
