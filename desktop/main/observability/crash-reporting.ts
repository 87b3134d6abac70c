import { IPCMode, init } from "@sentry/electron/main";
import { app } from "electron";
import { scrub } from "~/desktop/shared/scrub";
import { crashReportAddress, resolveEnvironment } from "./crash-settings";
import { errorFields, log } from "./log";

const TRACES_SAMPLE_RATE = 0;

/**
 * Memory images and screenshots can't be scrubbed. The bridge script brings the page's side of the client itself, so
 * nothing is injected into pages; that side doesn't watch for pages that hang.
 */
const leftOut = ["SentryMinidump", "Screenshots", "PreloadInjection", "RendererEventLoopBlock"];

/** The processing data holds live objects of the client; it is never sent. */
function scrubEvent<E extends { sdkProcessingMetadata?: unknown }>(event: E): E {
  const { sdkProcessingMetadata } = event;
  return { ...scrub({ ...event, sdkProcessingMetadata: undefined }), sdkProcessingMetadata };
}

/** Starts crash reports where an address for them is set; says whether it did. */
export function initCrashReporting(): boolean {
  if (!crashReportAddress) {
    log.info("crash reporting is disabled: no address is configured");
    return false;
  }
  const environment = resolveEnvironment(app.isPackaged);
  try {
    init({
      dsn: crashReportAddress,
      release: `orvik@${app.getVersion()}`,
      environment,
      ipcMode: IPCMode.Classic,
      integrations: (defaults) => defaults.filter(({ name }) => !leftOut.includes(name)),
      tracesSampleRate: TRACES_SAMPLE_RATE,
      enableRuntimeChannelInjection: false,
      attachStacktrace: true,
      dataCollection: { userInfo: false },
      // Whole traces, so that each passes the scrubbing below.
      traceLifecycle: "static",
      beforeSend: scrubEvent,
      beforeSendTransaction: scrubEvent,
      beforeBreadcrumb: scrub,
    });
  } catch (error) {
    // The application is worth more than its reports.
    log.error("crash reporting could not start", errorFields(error));
    return false;
  }
  log.info("crash reporting is enabled", { environment });
  return true;
}
