import { readDeviceRecord, writeDeviceValue } from "./device-storage";
import { readSessionValue, writeSessionValue } from "./session-values";

/** Whether the prompt was answered since the browser was opened. */
const PUSH_PROMPT_SEEN_KEY = "orvik.push-prompt.seen";
/** Who never wants to be asked in this browser again, also after signing out. */
const PUSH_PROMPT_DECLINED_KEY = "orvik.push-prompt.declined";

export type PushPromptAnswer = "later" | "never";

export const isPushPromptAnswered = (): boolean => readSessionValue(PUSH_PROMPT_SEEN_KEY) !== null;

function readDeclined(): string[] {
  const ids = readDeviceRecord(PUSH_PROMPT_DECLINED_KEY);
  return Array.isArray(ids) ? ids.filter((id) => typeof id === "string") : [];
}

const writeDeclined = (ids: string[]) => writeDeviceValue(PUSH_PROMPT_DECLINED_KEY, JSON.stringify(ids));

export const hasDeclinedPush = (accountId: string): boolean => readDeclined().includes(accountId);

export function notePushPromptAnswer(answer: PushPromptAnswer, accountId: string): void {
  writeSessionValue(PUSH_PROMPT_SEEN_KEY, "1");
  if (answer === "never" && !hasDeclinedPush(accountId)) writeDeclined([...readDeclined(), accountId]);
}

/** For an account that is no more. */
export function forgetPushPromptAnswer(accountId: string): void {
  if (hasDeclinedPush(accountId)) writeDeclined(readDeclined().filter((id) => id !== accountId));
}
