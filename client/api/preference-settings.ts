import { refreshQueries } from "~/client/base/query-cache";
import { isApiError } from "./errors";
import { showFailure } from "./notices";
import {
  defaultPreferences,
  type PreferenceChanges,
  type PreferenceName,
  type ProactiveCategory,
  type ProactiveLevel,
  type PushKind,
  pushKindsOf,
  type UserPreferences,
  withPushKind,
  withPushKinds,
} from "./preference-values";
import { useUpdatePreferences, useUserPreferences } from "./preferences";

/*
 * The preferences as the settings' rows use them. Each shows its default until the stored ones have arrived, and
 * a change as soon as it is made; one that the service refuses is taken back and says so. What is being saved may be
 * changed again: changes go out one after another, so the newest choice is the one that stays.
 */

const showSaveFailure = (error: Error) => void showFailure(error, "settings:experimental.saveFailed");

/** What the service answers by a preference, and so answers anew once that has changed. */
const followers: { [Name in PreferenceName]?: string } = { recap_wrapped: "/v1/recap" };

/** Saves some preferences together. */
export const useSavePreferences = () =>
  useUpdatePreferences({ mutation: { onError: showSaveFailure } }).mutate;

export function usePreference<Name extends PreferenceName>(name: Name) {
  const { data } = useUserPreferences();
  const follower = followers[name];
  const { mutateAsync } = useUpdatePreferences({
    mutation: { onSuccess: () => follower && refreshQueries(follower), onError: showSaveFailure },
  });
  return {
    value: (data ?? defaultPreferences)[name],
    isDisabled: data === undefined,
    /** Null takes the preference back to its default. Tells whether it was saved. */
    set: (value: UserPreferences[Name] | null): Promise<boolean> =>
      mutateAsync({ [name]: value } satisfies PreferenceChanges).then(
        () => true,
        () => false,
      ),
  };
}

/** Whether pinning and archiving a chat stay in this client or happen in Telegram too. */
export function useMessengerPinScope() {
  const { value: scope, set: setScope, isDisabled } = usePreference("messenger_pin_scope");
  return { scope, setScope, isDisabled };
}

/** Which of the assistant's models answers. */
export function useModelTier() {
  const { value: tier, set: setTier, isDisabled } = usePreference("model_tier");
  return { tier, setTier, isDisabled };
}

/** How much of the assistant's reasoning an answer shows. */
export function useFeedbackView() {
  const { value: view, set: setView, isDisabled } = usePreference("feedback_view");
  return { view, setView, isDisabled };
}

/** What the composer's microphone makes: a voice message, or text. */
export function useVoiceInputMode() {
  const { value: mode, set: setMode, isDisabled } = usePreference("voice_input_mode");
  return { mode, setMode, isDisabled };
}

function useOnOffPreference(name: "mcp_directory" | "mail_spam_analysis" | "messenger_mark_read") {
  const { value, set, isDisabled } = usePreference(name);
  return { isEnabled: value === "on", setEnabled: (isOn: boolean) => set(isOn ? "on" : "off"), isDisabled };
}

/** Whether the sources show the directory of public MCP servers. */
export const useMcpDirectoryPreference = () => useOnOffPreference("mcp_directory");
/** Whether mail offers to check recent messages for spam. */
export const useMailSpamAnalysisSetting = () => useOnOffPreference("mail_spam_analysis");

/** Whether a messenger hears which chats were read here. */
export const useMessengerMarkRead = () => useOnOffPreference("messenger_mark_read");

/** Whether the user hears of an outside account that needs connecting again. */
export function useConnectionAlerts() {
  const { value: isOn, set: setOn, isDisabled } = usePreference("connection_alerts");
  return { isOn, setOn, isDisabled };
}

/** How far the assistant goes by itself in each category. */
export function useProactiveLevels() {
  const { data } = useUserPreferences();
  const save = useSavePreferences();
  return {
    isKnown: data !== undefined,
    levelOf: (category: ProactiveCategory): ProactiveLevel =>
      (data ?? defaultPreferences)[`proactive_level_${category}`],
    setLevel: (category: ProactiveCategory, level: ProactiveLevel) =>
      save({ [`proactive_level_${category}`]: level }),
  };
}

/** When a meeting's preparation arrives, and for which meetings. */
export function useMeetingPrepPreferences() {
  const { data } = useUserPreferences();
  const { mutate } = useUpdatePreferences({
    mutation: { onError: (error) => (isApiError(error) ? void showFailure(error) : showSaveFailure(error)) },
  });
  const { meeting_prep_minutes: minutes, meeting_prep_internal: internal } = data ?? defaultPreferences;
  return {
    isKnown: data !== undefined,
    minutes,
    internal,
    setMinutes: (meeting_prep_minutes: typeof minutes) => mutate({ meeting_prep_minutes }),
    setInternal: (meeting_prep_internal: boolean) => mutate({ meeting_prep_internal }),
  };
}

/** The kinds of notification that browsers get. */
export function usePushKinds() {
  const { data } = useUserPreferences();
  const { mutateAsync } = useUpdatePreferences();
  return {
    kinds: pushKindsOf(data ?? defaultPreferences),
    isKnown: data !== undefined,
    /** Resolves once the choice is saved; telling of a failure is the caller's. */
    setKinds: (chosen: readonly PushKind[]) => mutateAsync(withPushKinds(chosen)),
    setKind: (kind: PushKind, isOn: boolean) =>
      void mutateAsync(withPushKind(kind, isOn)).catch((error) =>
        showFailure(error, "settings:notifications.pushFailed"),
      ),
  };
}
