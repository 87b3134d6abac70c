import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { app, type WebPreferences } from "electron";
import { crashReportAddress } from "~/desktop/main/observability/crash-settings";
import { CRASH_REPORTS_ARGUMENT, HOME_ADDRESS_ARGUMENT } from "~/desktop/shared/bridge-arguments";
import { getRendererUrl } from "./addresses";

/** The page settings of every window. */
export const WEB_PREFERENCES: WebPreferences = {
  preload: join(dirname(fileURLToPath(import.meta.url)), "bridge.cjs"),
  additionalArguments: [
    HOME_ADDRESS_ARGUMENT + getRendererUrl(app.isPackaged),
    ...(crashReportAddress ? [CRASH_REPORTS_ARGUMENT] : []),
  ],
  contextIsolation: true,
  nodeIntegration: false,
  sandbox: true,
  backgroundThrottling: false,
};
