import { z } from "zod";
import { createStore } from "zustand";
import { keepForUser } from "~/client/base/kept-for-user";
import { AuthSessionStore } from "~/client/base/session";
import { reportError } from "~/client/platform/report-error";
import { unsubscribeBrowserPush } from "~/client/platform/web-push";
import { defineMutation } from "./endpoint";

/*
 * The notifications that a browser shows while no page is open. They are those of the user who turned them on, and
 * end when that user leaves or somebody else comes.
 */

export const pushSubscriptionsPath = "/v1/push/subscriptions";

export const { fetch: deletePushSubscription } = defineMutation({
  name: "deletePushSubscription",
  method: "DELETE",
  path: ({ endpoint }: { endpoint: string }) => [pushSubscriptionsPath, { endpoint }] as const,
  answer: z.unknown(),
});

/** Where the notifications of this browser's user arrive. */
export const PushEndpointStore = createStore<{ endpoint?: string }>()(() => ({}));
keepForUser(PushEndpointStore, "orvik.push", z.object({ endpoint: z.string().optional() }));

export const ownPushEndpoint = (): string | undefined => PushEndpointStore.getState().endpoint;

let latest = new AbortController();

/** The newest choice wins: what an earlier one still waits for is given up. */
export function beginPushChoice(): AbortSignal {
  latest.abort();
  latest = new AbortController();
  return latest.signal;
}

function endPushOfOthers(): void {
  if (ownPushEndpoint()) return;
  beginPushChoice();
  unsubscribeBrowserPush().catch(reportError);
}

AuthSessionStore.subscribe(({ accountId }, before) => {
  if (accountId !== before.accountId) endPushOfOthers();
});
