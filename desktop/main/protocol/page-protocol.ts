import { dirname, join } from "node:path";
import { fileURLToPath, pathToFileURL } from "node:url";
import { net, protocol } from "electron";
import { errorFields, log } from "~/desktop/main/observability/log";
import { RESPONSE_HEADERS } from "./headers";
import { resolveFile } from "./paths";

const APP_SCHEME = "app";
const APP_HOST = "orvik";
export const APP_ORIGIN = `${APP_SCHEME}://${APP_HOST}`;

const SCHEME_PRIVILEGES = {
  standard: true,
  secure: true,
  supportFetchAPI: true,
  allowServiceWorkers: true,
  corsEnabled: false,
  stream: true,
};

/** Beside the folder of the main script. */
const BUILT_CLIENT_ROOT = join(dirname(fileURLToPath(import.meta.url)), "..", "dist", "client");

/** Must run before the application is ready. */
export function registerAppScheme() {
  protocol.registerSchemesAsPrivileged([{ scheme: APP_SCHEME, privileges: SCHEME_PRIVILEGES }]);
}

/** Serves the built client to the windows. */
export function registerAppProtocol(clientRoot = BUILT_CLIENT_ROOT) {
  protocol.handle(APP_SCHEME, (request) => answerPageRequest(clientRoot, request.url));
}

export async function answerPageRequest(clientRoot: string, address: string): Promise<Response> {
  const file = resolveFile(clientRoot, new URL(address).pathname);
  if (file.blocked) return new Response("Forbidden", { status: 403, headers: RESPONSE_HEADERS });

  try {
    const { status, statusText, headers, body } = await net.fetch(pathToFileURL(file.path).href);
    const ownHeaders = new Headers(headers);
    for (const [name, value] of Object.entries(RESPONSE_HEADERS)) ownHeaders.set(name, value);
    return new Response(body, { status, statusText, headers: ownHeaders });
  } catch (error) {
    log.error("page file could not be read", errorFields(error));
    return new Response("ORVIK's pages are missing. Build them with npm run build, or install ORVIK again.", {
      status: 404,
      headers: { ...RESPONSE_HEADERS, "Content-Type": "text/plain; charset=utf-8" },
    });
  }
}
