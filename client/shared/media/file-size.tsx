import { useTranslation } from "~/client/i18n/use-translation";
import { fileSizeParts } from "~/client/ui/file-size";

/** The size of a file in mails, messages and drives, which all count by 1,024: "214 KB" or "1.4 MB". */
export function FileSize({ bytes }: { bytes: number }) {
  const { t } = useTranslation("chat");
  const { value, unitKey } = fileSizeParts(bytes, 1024);
  return <bdi>{t("media.sizeLabel", { value, unit: t(unitKey) })}</bdi>;
}
