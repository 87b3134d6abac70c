/** Where crash reports go; empty where there are none. */
export const crashReportAddress = (process.env.ORVIK_CRASH_REPORT_DSN ?? "").trim();

export function resolveEnvironment(isPackaged: boolean): string {
  return process.env.ORVIK_CRASH_REPORT_ENVIRONMENT || (isPackaged ? "production" : "development");
}
