import { resolve } from "node:path";
import { app } from "electron";
import { isWindows } from "~/desktop/main/system/os";
import { type DeepLink, deepLinkReceivedPushSchema } from "~/desktop/shared/contracts/deep-link";

const DEEP_LINK_SCHEME = "orvik";
const DEEP_LINK_HOST = "app";

/** The link that an address stands for, or null. Such an address holds a credential: it never goes into the log. */
export function parseDeepLink(address: string): DeepLink | null {
  if (!URL.canParse(address)) return null;
  const { protocol, host, pathname, searchParams } = new URL(address);
  if (protocol !== `${DEEP_LINK_SCHEME}:` || host !== DEEP_LINK_HOST) return null;
  const link = { route: pathname, token: searchParams.get("token") };
  return deepLinkReceivedPushSchema.safeParse(link).data ?? null;
}

/** The first link on a command line, or null. */
export function extractDeepLinkFromArgv(commandLine: readonly string[]): DeepLink | null {
  for (const argument of commandLine) {
    const link = parseDeepLink(argument);
    if (link) return link;
  }
  return null;
}

/** Has the system open such links with this application. */
export function registerDeepLinkProtocolClient() {
  const script = process.argv[1];
  if (isWindows && !app.isPackaged && script) {
    // Windows would start the bare runtime, which doesn't know what to run.
    app.setAsDefaultProtocolClient(DEEP_LINK_SCHEME, process.execPath, [resolve(script)]);
  } else {
    app.setAsDefaultProtocolClient(DEEP_LINK_SCHEME);
  }
}
