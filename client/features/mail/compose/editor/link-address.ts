const safeSchemes = ["http:", "https:", "mailto:"];
const bareMailAddress = /^[^\s@/:]+@[^\s@/:]+\.[^\s@/:]+$/;

/** The address that a link in a mail gets, or null when what was typed can't be one. */
export function linkAddress(typed: string): string | null {
  const text = typed.trim();
  if (text === "") return null;
  const readings = bareMailAddress.test(text) ? [`mailto:${text}`] : [text, `https://${text}`];
  const whole = readings.find((reading) => URL.canParse(reading));
  if (whole === undefined) return null;
  const url = new URL(whole);
  if (!safeSchemes.includes(url.protocol)) return null;
  const isWhole = url.protocol === "mailto:" ? url.pathname !== "" : !url.username && !url.password;
  return isWhole ? url.href : null;
}
