import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";

const text = z.string().catch("");

const followUpSchema = z.object({
  id: z.string().min(1),
  /** A snooze brings something back at its time, a reminder only when nobody has replied by then. */
  kind: z.enum(["snooze", "remind"]),
  state: text,
  due_at: text,
  /** Whose reply is awaited. */
  who: text,
  title: text,
  /** The circle's member who set it. */
  actor_name: z.string().nullish().catch(null),
});
export type FollowUp = z.infer<typeof followUpSchema>;
export type FollowUpKind = FollowUp["kind"];

const followUps = answerList(followUpSchema);

const FOLLOW_UP_STALE_MS = 30_000;

export const { useQuery: useMailFollowUps } = defineQuery({
  path: (messageId: string) => apiPath`/v1/mail/messages/${messageId}/follow-ups`,
  answer: z.object({
    timers: followUps,
    /** To whom the user wrote last in this conversation. */
    sent: z.object({ to: z.string() }).nullish().catch(null),
  }),
  staleTime: FOLLOW_UP_STALE_MS,
});

/** Serves the chats of every messenger, as all at Telegram's address do. */
export const { useQuery: useTelegramDialogFollowUps } = defineQuery({
  path: (chatId: string) => apiPath`/v1/messenger/telegram/dialogs/${chatId}/follow-ups`,
  answer: followUps,
  staleTime: FOLLOW_UP_STALE_MS,
});

export const FOLLOW_UP_PRESETS = ["3h", "tonight", "tomorrow", "in_2_days", "next_week"] as const;

/** The service makes a time of a preset. */
type FollowUpTime = { preset: (typeof FOLLOW_UP_PRESETS)[number] } | { until: string };

/** What a timer is set on. The label is how its dialog calls it. */
export type FollowUpTarget = { label: string } & (
  | { area: "mail"; messageId: string }
  | { area: "chat"; chatId: string }
  | { area: "chatMessage"; chatId: string; messageId: string | number }
);

export interface FollowUpRequest {
  kind: FollowUpKind;
  target: FollowUpTarget;
  time: FollowUpTime;
}

function timerPath({ kind, target }: FollowUpRequest): string {
  if (target.area === "mail") return apiPath`/v1/mail/messages/${target.messageId}/${kind}`;
  if (target.area === "chat") return apiPath`/v1/messenger/telegram/dialogs/${target.chatId}/${kind}`;
  return apiPath`/v1/messenger/telegram/dialogs/${target.chatId}/messages/${target.messageId}/${kind}`;
}

/** Where rows and timers change with them: the timers of a mail or a chat lie below its own path. */
const refreshes = ["/v1/mail/messages", "/v1/messenger/telegram/dialogs", "/v1/proposals"];

export const { useMutation: useSetFollowUp } = defineMutation({
  name: "setFollowUp",
  path: timerPath,
  body: ({ time }) => time,
  answer: z.unknown(),
  refreshes,
});

export type FollowUpArea = "mail" | "chat";

interface SetTimer {
  area: FollowUpArea;
  timerId: string;
}

const setTimerPath = ({ area, timerId }: SetTimer): string =>
  area === "mail"
    ? apiPath`/v1/mail/follow-ups/${timerId}`
    : apiPath`/v1/messenger/telegram/follow-ups/${timerId}`;

export const { useMutation: useCancelFollowUp } = defineMutation({
  name: "cancelFollowUp",
  method: "DELETE",
  path: setTimerPath,
  answer: z.unknown(),
  refreshes,
});

/** The user has seen that something came back. */
export const { useMutation: useMarkFollowUpSeen } = defineMutation({
  name: "markFollowUpSeen",
  path: (timer: SetTimer) => `${setTimerPath(timer)}/seen`,
  answer: z.unknown(),
  refreshes,
});
