import { useTranslation } from "~/client/i18n/use-translation";
import { fileSizeParts } from "~/client/ui/file-size";

/** Such as "214 KB" or "1.4 MB". */
export function FileSize({ bytes }: { bytes: number }) {
  const { t } = useTranslation("chat");
  const { value, unitKey } = fileSizeParts(bytes);
  return <bdi>{t("media.sizeLabel", { value, unit: t(unitKey) })}</bdi>;
}
