import { z } from "zod";
import {
  beginPushChoice,
  deletePushSubscription,
  PushEndpointStore,
  pushSubscriptionsPath,
} from "~/client/api/browser-push";
import { defineMutation } from "~/client/api/endpoint";
import { inTurn } from "~/client/api/in-turn";
import { type BrowserPushSubscription, subscribeBrowserPush } from "~/client/platform/subscribe-push";
import { unsubscribeBrowserPush } from "~/client/platform/web-push";

const { fetch: createPushSubscription } = defineMutation({
  name: "createPushSubscription",
  path: pushSubscriptionsPath,
  body: (subscription: BrowserPushSubscription) => subscription,
  answer: z.unknown(),
});

/** Must be called by the user's press, or the browser doesn't ask them. */
export async function turnOnBrowserPush(publicKey: string): Promise<void> {
  const subscription = await subscribeBrowserPush(publicKey, beginPushChoice());
  PushEndpointStore.setState({ endpoint: subscription.endpoint });
  await inTurn(pushSubscriptionsPath, () => createPushSubscription(subscription));
}

/** Nothing is shown here any more, also when the service refuses to forget this browser. */
export async function turnOffBrowserPush(): Promise<void> {
  beginPushChoice();
  const endpoint = await unsubscribeBrowserPush();
  PushEndpointStore.setState({ endpoint: undefined });
  if (endpoint) await inTurn(pushSubscriptionsPath, () => deletePushSubscription({ endpoint }));
}
