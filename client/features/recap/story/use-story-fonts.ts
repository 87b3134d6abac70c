import { use } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { reportError } from "~/client/platform/report-error";
import { loadStoryFonts } from "./fit-text";

const loading = new Map<string, Promise<void>>();

/** The component waits for fonts that can write the story: its numbers are measured before they are drawn. */
export function useStoryFonts(): void {
  const { t } = useTranslation("recap");
  const texts = [t("wrapped.wrapped"), t("wrapped.aside"), formatNumber(1234567890)].join("");
  // Without its own fonts it is still worth seeing.
  const load = loading.get(texts) ?? loadStoryFonts(texts).catch(reportError);
  loading.set(texts, load);
  use(load);
}
