/*
 * Builds links to the chat screen with the app's own route tree and router options, over a history
 * in memory. The circle of the current address is carried into a link unless the link's search
 * says otherwise.
 */
import { createMemoryHistory, createRouter } from "@tanstack/react-router";
import { expect, it } from "vitest";
import { noSession } from "~/client/api/session/hydration";
import { queryClient } from "~/client/base/query-cache";
import { routeTree } from "./route-tree";
import type {} from "./router";
import { routerOptions } from "./router-options";

function hrefFrom(address: string, search: object) {
  const router = createRouter({
    ...routerOptions,
    routeTree,
    context: { queryClient, sessionHydration: noSession },
    history: createMemoryHistory({ initialEntries: [address] }),
  });
  return router.buildLocation({ to: "/chat", search }).href;
}

// A `circle` key that is present but undefined drops the circle, while a missing key keeps it.
// `cm_AB12` goes too, as it doesn't fit the pattern of an identifier.
it.each([
  ["/chat?circle=cm_ab12", { settings: "privacy" }, "/chat?settings=privacy&circle=cm_ab12"],
  ["/chat?circle=cm_ab12", { circle: undefined, draft: 5 }, "/chat?draft=5"],
  ["/chat?circle=cm_ab12", { circle: "cm_cd34", proactivity: true }, "/chat?proactivity=true&circle=cm_cd34"],
  ["/chat?circle=cm_AB12", {}, "/chat"],
])("from %s, a link with the search %j leads to %s", (address, search, href) => {
  expect(hrefFrom(address, search)).toBe(href);
});
