import { z } from "zod";
import { createStore } from "zustand";
import { reportError } from "~/client/platform/report-error";
import {
  type BrowserPushSubscription,
  subscribeBrowserPush,
  unsubscribeBrowserPush,
} from "~/client/platform/web-push";
import { keepForUser } from "~/client/stores/kept-for-user";
import { AuthSessionStore } from "~/client/stores/session";
import { defineMutation } from "./endpoint";
import { inTurn } from "./in-turn";

/*
 * The notifications that a browser shows while no page is open. They are those of the user who turned them on, and
 * end when that user leaves or somebody else comes.
 */

export const pushSubscriptionsPath = "/v1/push/subscriptions";

const { fetch: createPushSubscription } = defineMutation({
  name: "createPushSubscription",
  path: pushSubscriptionsPath,
  body: (subscription: BrowserPushSubscription) => subscription,
  answer: z.unknown(),
});

export const { fetch: deletePushSubscription } = defineMutation({
  name: "deletePushSubscription",
  method: "DELETE",
  path: ({ endpoint }: { endpoint: string }) => [pushSubscriptionsPath, { endpoint }] as const,
  answer: z.unknown(),
});

/** Where the notifications of this browser's user arrive. */
const PushEndpointStore = createStore<{ endpoint?: string }>()(() => ({}));
keepForUser(PushEndpointStore, "orvik.push", z.object({ endpoint: z.string().optional() }));

export const ownPushEndpoint = (): string | undefined => PushEndpointStore.getState().endpoint;

let latest = new AbortController();

/** The newest choice wins: what an earlier one still waits for is given up. */
function beginChoice(): AbortSignal {
  latest.abort();
  latest = new AbortController();
  return latest.signal;
}

/** Must be called by the user's press, or the browser doesn't ask them. */
export async function turnOnBrowserPush(publicKey: string): Promise<void> {
  const subscription = await subscribeBrowserPush(publicKey, beginChoice());
  PushEndpointStore.setState({ endpoint: subscription.endpoint });
  await inTurn(pushSubscriptionsPath, () => createPushSubscription(subscription));
}

/** Nothing is shown here any more, also when the service refuses to forget this browser. */
export async function turnOffBrowserPush(): Promise<void> {
  beginChoice();
  const endpoint = await unsubscribeBrowserPush();
  PushEndpointStore.setState({ endpoint: undefined });
  if (endpoint) await inTurn(pushSubscriptionsPath, () => deletePushSubscription({ endpoint }));
}

function endPushOfOthers(): void {
  if (ownPushEndpoint()) return;
  beginChoice();
  unsubscribeBrowserPush().catch(reportError);
}

AuthSessionStore.subscribe(({ accountId }, before) => {
  if (accountId !== before.accountId) endPushOfOthers();
});
