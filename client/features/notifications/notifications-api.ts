import { z } from "zod";
import { pushSubscriptionsPath } from "~/client/api/browser-push";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { answerList } from "~/client/api/valid-items";

export const { useQuery: usePushConfig } = defineQuery({
  path: "/v1/push/config",
  answer: z.object({ enabled: z.boolean(), public_key: z.string().nullish() }),
});

/** The browsers in which the user turned notifications on. */
export const { useQuery: usePushSubscriptions } = defineQuery({
  path: pushSubscriptionsPath,
  answer: answerList(z.object({ endpoint: z.string() })),
});

export const { useMutation: useSendTestPush } = defineMutation({
  name: "sendTestPush",
  path: "/v1/push/test",
  answer: z.unknown(),
});

/** The key of this browser's own subscription among the cached queries. */
export const BROWSER_PUSH_SUBSCRIPTION_QUERY_KEY = ["web-push", "browser-subscription"] as const;
