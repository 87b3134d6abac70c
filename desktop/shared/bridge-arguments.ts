// What the main process tells the bridge script of a window when it starts.

/** Followed by the address of the application's own page. */
export const HOME_ADDRESS_ARGUMENT = "--orvik-home=";
/** Present where crash reports are on. */
export const CRASH_REPORTS_ARGUMENT = "--orvik-crash-reports";
