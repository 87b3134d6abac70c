import { onUserLeft } from "~/client/base/session";
import { readSessionValue, removeSessionValue, writeSessionValue } from "~/client/base/session-values";

/** Whoever has been led through their first connections in this tab isn't shown around as well. */
const ONBOARDING_CONNECT_RAN_KEY = "orvik.onboarding-connect.ran";

export const hasRunOnboardingConnect = () => readSessionValue(ONBOARDING_CONNECT_RAN_KEY) !== null;
export const markOnboardingConnectRan = () => writeSessionValue(ONBOARDING_CONNECT_RAN_KEY, "1");

/** Whoever signs up into somebody's circle is asked for their own accounts once they come to their own space. */
const postponedKey = "orvik.onboarding-connect.postponed";

export const postponeConnections = () => writeSessionValue(postponedKey, "1");
onUserLeft(() => removeSessionValue(postponedKey));

/** Says once whether the question is still to be asked. */
export function takePostponedConnections(): boolean {
  const isPostponed = readSessionValue(postponedKey) !== null;
  removeSessionValue(postponedKey);
  return isPostponed;
}
