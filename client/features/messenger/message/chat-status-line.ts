import { formatListMoment } from "~/client/i18n/formats";
import type { Translate } from "~/client/i18n/use-translation";

interface ChatDetail {
  /** Of a group, or the subscribers of a channel. */
  members?: number | null | undefined;
  /** When the other person of a private chat was last there. */
  status?: string | null | undefined;
  /** Comes with the status "offline". */
  last_seen?: string | null | undefined;
}

const presenceKeys = {
  online: "chat.status.online",
  recently: "chat.status.recently",
  last_week: "chat.status.lastWeek",
  last_month: "chat.status.lastMonth",
  offline: "chat.status.recently",
} as const;

const memberKeys = { group: "chat.status.members", channel: "chat.status.subscribers" } as const;

/** Who is there: the line under a chat's title. */
export function chatStatusLine(
  t: Translate<"messenger">,
  kind: "user" | "bot" | "group" | "channel",
  { members, status, last_seen }: ChatDetail = {},
): string {
  if (kind === "bot") return t("kinds.bot");
  if (kind !== "user") {
    return typeof members === "number" ? t(memberKeys[kind], { count: members }) : t(`kinds.${kind}`);
  }
  const time = status === "offline" && formatListMoment(last_seen ?? "");
  if (time) return t("chat.status.lastSeen", { time });
  return t(isPresence(status) ? presenceKeys[status] : "kinds.user");
}

const isPresence = (status: string | null | undefined): status is keyof typeof presenceKeys =>
  Object.hasOwn(presenceKeys, status ?? "");
