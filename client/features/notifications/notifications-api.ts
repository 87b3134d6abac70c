import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import type { TextKey } from "~/client/i18n/catalogue";
import {
  type BrowserPushSubscription,
  notificationPermission,
  type PushSupport,
} from "~/client/platform/web-push";

export const { useQuery: usePushConfig } = defineQuery({
  path: "/v1/push/config",
  answer: z.object({ enabled: z.boolean(), public_key: z.string().nullish() }),
});

const subscriptionsPath = "/v1/push/subscriptions";

/** The browsers in which the user turned notifications on. */
export const { queryKey: pushSubscriptionsQueryKey, useQuery: usePushSubscriptions } = defineQuery({
  path: subscriptionsPath,
  answer: z.array(z.object({ endpoint: z.string() })),
});

export const { fetch: createPushSubscription, useMutation: useCreatePushSubscription } = defineMutation({
  name: "createPushSubscription",
  path: subscriptionsPath,
  body: (subscription: BrowserPushSubscription) => subscription,
  answer: z.unknown(),
  refreshes: [subscriptionsPath],
});

export const { fetch: deletePushSubscription, useMutation: useDeletePushSubscription } = defineMutation({
  name: "deletePushSubscription",
  method: "DELETE",
  path: ({ endpoint }: { endpoint: string }) => [subscriptionsPath, { endpoint }] as const,
  answer: z.unknown(),
  refreshes: [subscriptionsPath],
});

export const { fetch: sendTestPush, useMutation: useSendTestPush } = defineMutation({
  name: "sendTestPush",
  path: "/v1/push/test",
  answer: z.unknown(),
});

/** The key of this browser's own subscription among the cached queries. */
export const BROWSER_PUSH_SUBSCRIPTION_QUERY_KEY = ["web-push", "browser-subscription"] as const;

/** What keeps notifications off in this browser, and the text that says so. */
export const PUSH_BLOCKER_TEXT_KEYS = {
  desktop: "settings:notifications.pushDesktop",
  unsupported: "settings:notifications.pushUnsupported",
  server: "settings:notifications.pushServerOff",
  denied: "settings:notifications.pushDeniedHint",
} satisfies Record<string, TextKey>;
export type PushBlocker = keyof typeof PUSH_BLOCKER_TEXT_KEYS;

export function pushBlockedReason(
  support: PushSupport,
  isServerEnabled: boolean | undefined,
): PushBlocker | null {
  if (support !== "supported") return support;
  if (isServerEnabled === false) return "server";
  return notificationPermission() === "denied" ? "denied" : null;
}
