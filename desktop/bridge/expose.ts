import { hookupIpc } from "@sentry/electron/preload-namespaced";
import { contextBridge } from "electron";
import { crashReportsArgument, homeAddressArgument } from "~/desktop/shared/bridge-arguments";
import { platform } from "./platform";

/** Gives the application's own pages the `platform` object, and no other document. */
export function exposePlatform() {
  if (!isOwnPage()) return;
  contextBridge.exposeInMainWorld("platform", platform);
  if (process.argv.includes(crashReportsArgument)) hookupIpc();
}

/** Whether this document is one of the application's own pages, and not one embedded in it. */
function isOwnPage(): boolean {
  const home = process.argv.find((argument) => argument.startsWith(homeAddressArgument));
  if (!home || window.top !== window) return false;
  const { protocol, host } = new URL(home.slice(homeAddressArgument.length));
  return location.protocol === protocol && location.host === host;
}
