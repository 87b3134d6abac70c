type LogLevel = "info" | "warn" | "error";
/** What varies between records of one message: names, counts, codes. */
type LogFields = Readonly<Record<string, string | number | boolean | null | undefined>>;
type LogWriter = (level: LogLevel, message: string, fields?: LogFields) => void;

let write: LogWriter = () => {};

/** Says where records go; until then they are dropped. */
export function setLogWriter(writer: LogWriter) {
  write = writer;
}

/** The main process's log. Messages are fixed English texts; what varies goes into the fields. */
export const log = {
  info: (message: string, fields?: LogFields) => write("info", message, fields),
  warn: (message: string, fields?: LogFields) => write("warn", message, fields),
  error: (message: string, fields?: LogFields) => write("error", message, fields),
};

/** A thrown value as log fields. */
export function errorFields(error: unknown) {
  return error instanceof Error
    ? { name: error.name, message: error.message }
    : { name: "Error", message: "unknown failure" };
}
