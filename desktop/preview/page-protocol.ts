import type { CustomScheme, Protocol } from "electron";
import type { Route } from "playwright-core";
import { Surface } from "./surface";

type SchemeHandler = (request: Request) => Response | Promise<Response>;

const schemes = new Set<string>();
const handlers = new Map<string, SchemeHandler>();
/** The private scheme that a host belongs to, known from the addresses that windows load. */
export const schemeOfHost = new Map<string, string>();

class PageProtocol
  extends Surface
  implements Pick<Protocol, "registerSchemesAsPrivileged" | "isProtocolHandled">
{
  registerSchemesAsPrivileged(customSchemes: CustomScheme[]) {
    for (const { scheme } of customSchemes) schemes.add(scheme);
  }

  handle(scheme: string, handler: SchemeHandler) {
    if (handlers.has(scheme)) throw new Error(`The scheme ${scheme} has a handler already.`);
    handlers.set(scheme, handler);
  }

  unhandle(scheme: string) {
    handlers.delete(scheme);
  }

  isProtocolHandled(scheme: string) {
    return handlers.has(scheme);
  }
}

export const protocol = new PageProtocol();

/**
 * Where the browser finds an address: it can't load a page of a private scheme, so such a page lives at the same host
 * over https, and a route in the fragment becomes a path.
 */
export function toBrowserAddress(address: string): string {
  const { protocol: scheme, host, pathname, search, hash } = new URL(address);
  if (!schemes.has(scheme.slice(0, -1))) return address;
  schemeOfHost.set(host, scheme.slice(0, -1));
  return hash.startsWith("#/")
    ? `https://${host}${hash.slice(1)}`
    : `https://${host}${pathname}${search}${hash}`;
}

/** The address that the main process knows a page of the browser by. */
export function toRuntimeAddress(address: string): string {
  if (!address.startsWith("https://")) return address;
  const scheme = schemeOfHost.get(new URL(address).host);
  return scheme ? address.replace("https", scheme) : address;
}

/** Answers a request to a private scheme by its handler, and lets any other pass to the network. */
export async function answerPageRequest(route: Route) {
  const request = route.request();
  const address = toRuntimeAddress(request.url());
  const handler = handlers.get(new URL(address).protocol.slice(0, -1));
  if (!handler) return route.continue();
  try {
    const body = request.postDataBuffer();
    const answer = await handler(
      new Request(address, {
        method: request.method(),
        headers: request.headers(),
        body: body && new Uint8Array(body),
      }),
    );
    await route.fulfill({
      status: answer.status,
      headers: Object.fromEntries(answer.headers),
      body: Buffer.from(await answer.arrayBuffer()),
    });
  } catch (error) {
    console.error(`No answer to ${address}:`, error);
    await route.abort("failed");
  }
}
