import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { fileSizeParts } from "./file-size";

/** A file's kind and size, such as "PDF document · 1.5 MB". */
export function FileMetaText({ kind, bytes }: { kind: string; bytes: number }) {
  const { t } = useTranslation("chat");
  const { value, unitKey } = fileSizeParts(bytes);
  return t("media.fileMeta", {
    kind: isolated(kind),
    size: t("media.sizeLabel", { value, unit: t(unitKey) }),
  });
}
