import { isolated } from "~/client/i18n/formats";
import type { Translate } from "~/client/i18n/use-translation";
import type { ListedMeeting } from "../meetings-api";

const sources = ["zoom", "meet", "teams", "telemost", "other"] as const;
const statuses = ["processing", "ready", "failed"] as const;

/** Where a meeting took place, or what the service calls a place that isn't known here. It stands in a line of facts. */
export function meetingSourceText(t: Translate<"meetings">, source: string): string {
  const known = sources.find((one) => one === source);
  return isolated(known ? t(`source.${known}`) : source);
}

export function meetingStatusText(t: Translate<"meetings">, status: string): string {
  const known = statuses.find((one) => one === status);
  return known ? t(`status.${known}`) : status;
}

/** In whole minutes, never none. */
export const meetingDurationText = (
  t: Translate<"meetings">,
  { duration_s }: Pick<ListedMeeting, "duration_s">,
): string => t("duration", { minutes: Math.max(1, Math.round(duration_s / 60)) });
