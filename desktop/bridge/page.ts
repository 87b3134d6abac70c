import { CRASH_REPORTS_ARGUMENT, HOME_ADDRESS_ARGUMENT } from "~/desktop/shared/bridge-arguments";

/** Whether this document is one of the application's own pages, and not one embedded in it. */
export function isOwnPage(): boolean {
  const home = process.argv.find((argument) => argument.startsWith(HOME_ADDRESS_ARGUMENT));
  if (!home || window.top !== window) return false;
  const { protocol, host } = new URL(home.slice(HOME_ADDRESS_ARGUMENT.length));
  return location.protocol === protocol && location.host === host;
}

export function areCrashReportsOn(): boolean {
  return process.argv.includes(CRASH_REPORTS_ARGUMENT);
}
