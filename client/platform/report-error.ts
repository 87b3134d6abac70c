type ErrorReporter = (error: unknown) => void;

let reporter: ErrorReporter | null = null;

/** Installs the crash client where reports are on. */
export function setErrorReporter(report: ErrorReporter): void {
  reporter = report;
}

/** Hands on an error that the page got over, so that somebody hears of it. */
export function reportError(error: unknown): void {
  if (reporter) reporter(error);
  else console.error(error);
}
