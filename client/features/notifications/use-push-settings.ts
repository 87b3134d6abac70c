import { useMutation, useQuery } from "@tanstack/react-query";
import { pushSubscriptionsPath } from "~/client/api/browser-push";
import { isAbortError } from "~/client/api/errors";
import { showFailure, showNotice } from "~/client/api/notices";
import { queryClient, readAnew } from "~/client/base/query-cache";
import { reportError } from "~/client/platform/report-error";
import { PushPermissionDenied, publicKeyOf } from "~/client/platform/subscribe-push";
import { currentPushSubscription, notificationPermission, pushSupport } from "~/client/platform/web-push";
import {
  BROWSER_PUSH_SUBSCRIPTION_QUERY_KEY,
  usePushConfig,
  usePushSubscriptions,
  useSendTestPush,
} from "./notifications-api";
import { turnOffBrowserPush, turnOnBrowserPush } from "./push/browser-push-switch";
import { pushBlockedReason } from "./push-blocker";

export type PushOutcome = "enabled" | "denied" | "failed";
export type PushSettings = ReturnType<typeof usePushSettings>;

/** Notifications in this browser: whether they are on, what stands in their way, and how that changes. */
export function usePushSettings() {
  const support = pushSupport();
  const isSupported = support === "supported";
  const config = usePushConfig();
  const subscriptions = usePushSubscriptions({ query: { enabled: isSupported } });
  const browser = useQuery({
    queryKey: BROWSER_PUSH_SUBSCRIPTION_QUERY_KEY,
    queryFn: readBrowser,
    enabled: isSupported,
    staleTime: Number.POSITIVE_INFINITY,
    // Its settings are changed outside the page.
    refetchOnWindowFocus: "always",
  });
  const publicKey = config.data?.public_key;
  const isOn =
    browser.data?.publicKey === publicKey &&
    (subscriptions.data?.some(({ endpoint }) => endpoint === browser.data?.endpoint) ?? false);

  const change = useMutation({
    mutationFn: (isWanted: boolean) => (isWanted ? enable(publicKey).then(tellPushOutcome) : disable()),
    onError: (error) => showFailure(error, "settings:notifications.pushFailed"),
  });
  const test = useSendTestPush({
    mutation: {
      onSuccess: () => showNotice("success", "settings:notifications.pushTestSent"),
      onError: (error) => showFailure(error, "settings:notifications.pushFailed"),
    },
  });

  const reads = [config, subscriptions, browser];
  return {
    blocker: pushBlockedReason({
      support,
      isServerEnabled: config.data?.enabled,
      permission: browser.data?.permission,
    }),
    isKnown: !isSupported || reads.every(({ data }) => data !== undefined),
    hasFailed: isSupported && reads.some(({ data, isError }) => data === undefined && isError),
    retry: () => {
      for (const { isError, refetch } of reads) if (isError) void refetch();
    },
    enabled: isOn,
    /** What the user has chosen last, also while it is being done. */
    isWanted: change.isPending ? change.variables : isOn,
    hasAnySubscription: Boolean(subscriptions.data?.length),
    /** Tells what came of it instead of showing a notice. Must be called by the user's press. */
    enable: () => enable(publicKey),
    setEnabled: change.mutate,
    isTesting: test.isPending,
    sendTest: () => test.mutate(),
  };
}

async function readBrowser() {
  const subscription = await currentPushSubscription();
  return {
    permission: notificationPermission(),
    endpoint: subscription?.endpoint,
    publicKey: subscription ? publicKeyOf(subscription) : undefined,
  };
}

const readState = () =>
  Promise.all([
    readAnew(pushSubscriptionsPath),
    queryClient.refetchQueries({ queryKey: BROWSER_PUSH_SUBSCRIPTION_QUERY_KEY }),
  ]);

async function enable(publicKey: string | null | undefined): Promise<PushOutcome> {
  if (!publicKey) return "failed";
  try {
    await turnOnBrowserPush(publicKey);
    return "enabled";
  } catch (error) {
    if (isAbortError(error)) throw error;
    if (error instanceof PushPermissionDenied) return "denied";
    reportError(error);
    return "failed";
  } finally {
    await readState();
  }
}

const outcomeNotices = {
  enabled: { kind: "success", text: "settings:notifications.pushEnabled" },
  denied: { kind: "error", text: "settings:notifications.pushDenied" },
  failed: { kind: "error", text: "settings:notifications.pushFailed" },
} as const satisfies Record<PushOutcome, object>;

export async function tellPushOutcome(outcome: PushOutcome): Promise<void> {
  const { kind, text } = outcomeNotices[outcome];
  await showNotice(kind, text);
}

async function disable(): Promise<void> {
  try {
    await turnOffBrowserPush();
  } finally {
    await readState();
  }
}
