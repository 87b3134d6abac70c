import { useTranslation } from "~/client/i18n/use-translation";

const kib = 1024;
const mib = kib * kib;

/** Such as "214 KB" or "1.4 MB". */
export function FileSize({ bytes }: { bytes: number }) {
  const { t } = useTranslation("mail");
  if (bytes >= mib) return `${(bytes / mib).toFixed(1)} ${t("units.mb")}`;
  return `${(bytes / kib).toFixed(bytes < 10 * kib ? 1 : 0)} ${t("units.kb")}`;
}
