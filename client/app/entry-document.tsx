/*
 * Renders the page's entry document to a string, without a session. The texts are loaded first;
 * then a request handler creates the router, renders it and hands back a response, whose body is
 * the result. The caller's assets reach the document through the router's manifest.
 */
import { createMemoryHistory, createRouter } from "@tanstack/react-router";
import { createRequestHandler, RouterServer, renderRouterToString } from "@tanstack/react-router/ssr/server";
import { noSession } from "~/client/api/session/hydration";
import { queryClient } from "~/client/base/query-cache";
import { loadTexts } from "~/client/i18n/i18n";
import { firstNamespaces } from "./first-screen";
import { routeTree } from "./route-tree";
import { routerOptions } from "./router-options";

export interface EntryAssets {
  script: string;
  preloads: string[];
  css: string[];
}

/** Renders the entry document: the root's shell with the pending view in place, as the page then hydrates it. */
export async function renderEntryDocument({ script, preloads, css }: EntryAssets): Promise<string> {
  // Has to be finished before the render starts, which would otherwise lack these texts.
  await loadTexts(firstNamespaces);
  const handler = createRequestHandler({
    request: new Request("http://localhost/"),
    createRouter: () =>
      createRouter({
        ...routerOptions,
        routeTree,
        context: { queryClient, sessionHydration: noSession },
        history: createMemoryHistory(),
        isShell: true,
      }),
    // The assets hang on the root route, the one that a shell renders. The script is `async`, so
    // it may run before the document has been parsed to its end.
    getRouterManifest: () => ({
      routes: {
        __root__: { preloads, css, scripts: [{ attrs: { type: "module", async: true, src: script } }] },
      },
    }),
  });
  const response = await handler(({ router, responseHeaders }) =>
    renderRouterToString({ router, responseHeaders, children: <RouterServer router={router} /> }),
  );
  return await response.text();
}
