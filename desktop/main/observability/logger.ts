import { app } from "electron";
import logger from "electron-log/main";
import { scrub } from "~/desktop/shared/scrub";
import { errorFields, log, setLogWriter } from "./log";

const MAX_LOG_SIZE_BYTES = 5 * 1024 * 1024;
const LOG_LEVEL = "info";
const SHOW_ERROR_DIALOG = false;

/** Starts the log file, and the catching of errors that nobody else caught. */
export function initLogger() {
  logger.initialize({ preload: false });
  logger.transports.file.maxSize = MAX_LOG_SIZE_BYTES;
  logger.transports.file.level = LOG_LEVEL;
  logger.transports.console.level = app.isPackaged ? false : LOG_LEVEL;
  for (const terminal of [process.stdout, process.stderr]) {
    // Once it is closed, logging the failure there would fail again, without end.
    terminal.on("error", () => {
      logger.transports.console.level = false;
    });
  }
  logger.hooks.push((record) => ({ ...record, data: scrub(record.data) }));
  setLogWriter((level, message, fields) =>
    fields ? logger[level](message, fields) : logger[level](message),
  );
  logger.errorHandler.startCatching({
    showDialog: SHOW_ERROR_DIALOG,
    onError({ error }) {
      log.error("uncaught", errorFields(error));
      return false;
    },
  });
}
