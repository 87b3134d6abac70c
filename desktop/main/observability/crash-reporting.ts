import { IPCMode, init } from "@sentry/electron/main";
import { app } from "electron";
import { crashReportAddress, resolveEnvironment } from "./crash-settings";
import { log } from "./log";
import { scrub } from "~/desktop/shared/scrub";

const TRACES_SAMPLE_RATE = 0;

/**
 * Memory images and screenshots can't be scrubbed. The bridge script brings the page's side of the client itself, so
 * nothing is injected into pages.
 */
const LEFT_OUT = ["SentryMinidump", "Screenshots", "PreloadInjection"];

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
  init({
    dsn: crashReportAddress,
    release: `orvik@${app.getVersion()}`,
    environment,
    ipcMode: IPCMode.Classic,
    integrations: (defaults) => defaults.filter(({ name }) => !LEFT_OUT.includes(name)),
    tracesSampleRate: TRACES_SAMPLE_RATE,
    enableRuntimeChannelInjection: false,
    attachStacktrace: true,
    dataCollection: { userInfo: false },
    beforeSend: scrubEvent,
    beforeSendTransaction: scrubEvent,
    beforeBreadcrumb: scrub,
  });
  log.info("crash reporting is enabled", { environment });
  return true;
}
