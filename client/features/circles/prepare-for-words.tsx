import { useTranslation } from "~/client/i18n/use-translation";
import { TheirWords } from "~/client/ui/foreign-text";

/** What a button says that leaves something to the circle's owner. A long name is cut. */
export function PrepareForWords({ owner }: { owner: string }) {
  const { t } = useTranslation("circle");
  return <TheirWords words={owner} line={(name) => t("prepare.button", { owner: name })} />;
}
