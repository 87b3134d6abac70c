import { formatNumber } from "~/client/i18n/formats";
import { translate } from "~/client/i18n/i18n";
import { reportError } from "~/client/platform/report-error";

/** The story, with fonts that can write it: its numbers are measured before they are drawn. */
export async function loadStory() {
  const [{ WrappedPlayer }, { loadStoryFonts }] = await Promise.all([
    import("./wrapped-player"),
    import("./fit-text"),
  ]);
  const texts = [
    translate("recap:wrapped.wrapped"),
    translate("recap:wrapped.aside"),
    formatNumber(1234567890),
  ];
  // Without its own fonts it is still worth seeing.
  await loadStoryFonts(texts.join("")).catch(reportError);
  return WrappedPlayer;
}
