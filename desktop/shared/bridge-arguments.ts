// What the main process tells the bridge script of a window when it starts.

/** Followed by the address of the application's own page. */
export const homeAddressArgument = "--orvik-home=";
/** Present where crash reports are on. */
export const crashReportsArgument = "--orvik-crash-reports";
