import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { app, type WebPreferences } from "electron";
import { crashReportAddress } from "~/desktop/main/observability/crash-settings";
import { crashReportsArgument, homeAddressArgument } from "~/desktop/shared/bridge-arguments";
import { getRendererUrl } from "./addresses";

/** The page settings of every window. */
export const WEB_PREFERENCES: WebPreferences = {
  preload: join(dirname(fileURLToPath(import.meta.url)), "bridge.cjs"),
  additionalArguments: [
    homeAddressArgument + getRendererUrl(app.isPackaged),
    ...(crashReportAddress ? [crashReportsArgument] : []),
  ],
  contextIsolation: true,
  nodeIntegration: false,
  sandbox: true,
  backgroundThrottling: false,
};
