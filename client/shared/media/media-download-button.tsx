/*
 * Draws an icon button that downloads one media record when it is pressed. The filename goes into
 * its label, so that several such buttons on a screen can be told apart by those who hear them.
 */
import { Download } from "lucide-react";
import type { MediaRecord } from "~/client/api/media";
import { useMediaDownload } from "~/client/api/media-download";
import { useTranslation } from "~/client/i18n/use-translation";
import { IconButton } from "~/client/ui/icon-button";

interface MediaDownloadButtonProps {
  media: Pick<MediaRecord, "id" | "filename">;
  className?: string;
}

export function MediaDownloadButton({ media, className }: MediaDownloadButtonProps) {
  const { t } = useTranslation("chat");
  const { download } = useMediaDownload();
  return (
    <IconButton
      icon={Download}
      label={t("media.download", { name: media.filename })}
      variant="ghost"
      size="icon-sm"
      className={className}
      onClick={() => void download(media)}
    />
  );
}
