import { app } from "electron";
import { autoUpdater } from "electron-updater";
import { UPDATE_FEED_URL } from "~/desktop/main/build-settings";
import { handle } from "~/desktop/main/ipc/serve";
import { errorFields, log } from "~/desktop/main/observability/log";
import { markAppQuitting, setIsQuitting } from "~/desktop/main/window/app-life";
import { sendUpdaterStatusToRenderer } from "~/desktop/main/window/main-window";
import type { UpdaterStatus } from "~/desktop/shared/contracts/updater";

const UPDATE_FIRST_CHECK_DELAY_MS = 15_000;
const UPDATE_CHECK_INTERVAL_MS = 6 * 60 * 60 * 1000;

let status: UpdaterStatus = { state: "idle" };
/** The version being downloaded. */
let pendingVersion: string | null = null;
/** The version that waits to be installed. From then on that is the status, whatever a later check reports. */
let downloadedVersion: string | null = null;
/** Whether there is an updater: only an installed application can replace itself. */
let installed = false;
let isInstalling = false;
let lastFailure: unknown;

const updaterLog = {
  info: (message: unknown) => log.info("updater", { message: String(message) }),
  warn: (message: unknown) => log.warn("updater", { message: String(message) }),
  error: (message: unknown) => log.error("updater", { message: String(message) }),
};

export function getUpdaterStatus(): UpdaterStatus {
  return status;
}

function setStatus(newStatus: UpdaterStatus) {
  status = newStatus;
  sendUpdaterStatusToRenderer(status);
}

/** The outcome of a check or a download, which changes nothing about an update that is already here. */
function report(outcome: UpdaterStatus) {
  setStatus(downloadedVersion === null ? outcome : { state: "ready", version: downloadedVersion });
}

const ownMachine = /^(?:(?:.+\.)?localhost|127(?:\.\d+){3}|\[::1\])$/;

/** What comes from the feed is installed and run, so nobody on the way may change it. */
function isFeedSafe(): boolean {
  const { protocol, hostname } = new URL(UPDATE_FEED_URL);
  const isSafe = protocol === "https:" || ownMachine.test(hostname);
  if (!isSafe) log.error("the update feed is not https; there are no updates", { feed: UPDATE_FEED_URL });
  return isSafe;
}

/** Looks for new versions from now on and downloads them in the background. */
export function initAutoUpdater() {
  if (!app.isPackaged || !isFeedSafe()) {
    setStatus({ state: "error", code: "unavailable" });
    return;
  }
  installed = true;
  autoUpdater.logger = updaterLog;
  autoUpdater.autoDownload = true;
  autoUpdater.autoInstallOnAppQuit = true;
  autoUpdater.setFeedURL({ provider: "generic", url: UPDATE_FEED_URL });
  log.info("updater armed", { feed: UPDATE_FEED_URL });

  autoUpdater.on("checking-for-update", () => report({ state: "checking" }));
  autoUpdater.on("update-not-available", () => {
    pendingVersion = null;
    report({ state: "up-to-date" });
  });
  autoUpdater.on("update-available", ({ version }) => {
    pendingVersion = version;
    report({ state: "downloading", version, percent: 0 });
  });
  autoUpdater.on("download-progress", ({ percent }) => {
    if (pendingVersion === null) return;
    report({ state: "downloading", version: pendingVersion, percent: Math.max(0, Math.min(100, percent)) });
  });
  autoUpdater.on("update-downloaded", ({ version }) => {
    downloadedVersion = version;
    setStatus({ state: "ready", version });
  });
  autoUpdater.on("error", fail);

  setTimeout(checkForUpdates, UPDATE_FIRST_CHECK_DELAY_MS).unref();
  setInterval(checkForUpdates, UPDATE_CHECK_INTERVAL_MS).unref();
}

/** A failure of a check or a download arrives as an event and as a rejection. */
function fail(error: unknown) {
  if (error === lastFailure) return;
  lastFailure = error;
  log.warn("updater failed", errorFields(error));
  if (isInstalling) {
    isInstalling = false;
    setIsQuitting(false);
    setStatus({ state: "error", code: "failed" });
  } else {
    report({ state: "error", code: "failed" });
  }
}

/** Starts a check; its outcome arrives as statuses. */
export function checkForUpdates() {
  if (!installed) return;
  if (downloadedVersion === null) void checkFeed();
  // The download of a still newer version would first remove the one that is here.
  else setStatus({ state: "ready", version: downloadedVersion });
}

async function checkFeed() {
  try {
    const check = await autoUpdater.checkForUpdates();
    await check?.downloadPromise;
  } catch (error) {
    fail(error);
  }
}

export function installUpdate() {
  if (downloadedVersion === null) return;
  isInstalling = true;
  // The windows are closed first, and would only hide.
  markAppQuitting();
  autoUpdater.quitAndInstall();
}

export function registerUpdaterHandlers() {
  handle("updater:get-status", getUpdaterStatus);
  handle("updater:check", checkForUpdates);
  handle("updater:install", installUpdate);
}
