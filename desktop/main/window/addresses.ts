import { APP_ORIGIN } from "~/desktop/main/protocol/page-protocol";

const defaultPageServer = "http://localhost:3000";

/** The address that windows load: the built client, or the page server of a development run. */
export function getRendererUrl(isPackaged: boolean): string {
  const servesBuiltClient = isPackaged || process.env.ORVIK_SERVE_BUILT_CLIENT === "1";
  return servesBuiltClient ? `${APP_ORIGIN}/` : process.env.ORVIK_PAGE_SERVER_URL || defaultPageServer;
}

/** The address of one route; the built client keeps its routes in the fragment. */
export function getRendererRouteUrl(isPackaged: boolean, route: string): string {
  const base = getRendererUrl(isPackaged);
  return base.startsWith("http") ? new URL(route, base).href : `${base.replace(/\/$/, "")}/#${route}`;
}
