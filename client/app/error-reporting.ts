import { isDesktopShell } from "~/client/platform/bridge";
import { reportError, setErrorReporter } from "~/client/platform/report-error";
import { scrub } from "~/desktop/shared/scrub";

const TRACES_SAMPLE_RATE = 0.1;

const errorReportingOptions = {
  tracesSampleRate: TRACES_SAMPLE_RATE,
  replaysSessionSampleRate: 0,
  replaysOnErrorSampleRate: 0,
  beforeSend: scrub,
  beforeBreadcrumb: scrub,
};

/**
 * Starts the page's side of crash reports inside the desktop application. Its reports leave through the main
 * process only, so without that channel there are none; a browser never has any.
 */
export function initErrorReporting(): boolean {
  if (!isDesktopShell() || !("__SENTRY_IPC__" in window)) return false;
  import("@sentry/electron/renderer").then(({ init, captureException }) => {
    init(errorReportingOptions);
    setErrorReporter(captureException);
  }, reportError);
  return true;
}
