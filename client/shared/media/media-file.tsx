import { Download, ExternalLink, FileText, type LucideIcon } from "lucide-react";
import type { ReactNode } from "react";
import { type MediaRecord, useMediaRecord } from "~/client/api/media";
import { useMediaDownload } from "~/client/api/media-download";
import { screenPaths } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { FileMetaText } from "~/client/ui/file-meta-text";
import { ForeignText } from "~/client/ui/foreign-text";
import { SurfaceLink } from "../surface-link";
import { fileKindLabel } from "./file-kind";

interface MediaFileChipProps {
  mediaId: string;
  fallbackLabel?: string | undefined;
}

/** A file of which only the identifier is known, and perhaps how somebody called it. */
export function MediaFileChip({ mediaId, fallbackLabel }: MediaFileChipProps) {
  const { t } = useTranslation("chat");
  const { data: file } = useMediaRecord(mediaId);
  return (
    <FileCard file={file ?? { id: mediaId, filename: fallbackLabel || t("media.file"), size_bytes: 0 }} />
  );
}

interface MediaOpenInAppLinkProps {
  /** How somebody called the file. */
  label: string;
  /** The chat in which it stands. */
  conversationId: string;
}

/** Stands for a file where none can be downloaded, and leads to its chat in the full application. */
export function MediaOpenInAppLink({ label, conversationId }: MediaOpenInAppLinkProps) {
  const { t } = useTranslation("chat");
  const name = label || t("media.file");
  return (
    <SurfaceLink
      to={screenPaths.chatSession}
      params={{ sessionId: conversationId }}
      aria-label={t("media.openInFullApp", { name })}
      className={pressableCardClass}
    >
      <FileFace name={name} way={ExternalLink}>
        {name.includes(".") && `${fileKindLabel(name, t)} · `}
        {t("media.openInFullAppHint")}
      </FileFace>
    </SurfaceLink>
  );
}

const cardClass = "flex w-full items-center gap-3 rounded-2xl bg-surface-assistant p-3 pe-4 text-start";
const pressableCardClass = mergeClasses(
  focusRingClass,
  cardClass,
  "transition-colors duration-fast hover:bg-surface-elevated",
);

interface FileCardProps {
  file: Pick<MediaRecord, "id" | "filename" | "size_bytes">;
}

/** Downloads the file when it is pressed. Nothing of it is loaded before. */
export function FileCard({ file: { id, filename: name, size_bytes } }: FileCardProps) {
  const { t } = useTranslation("chat");
  const { downloadById } = useMediaDownload();
  return (
    <button
      type="button"
      aria-label={t("media.download", { name })}
      title={name}
      onClick={() => void downloadById(id)}
      className={pressableCardClass}
    >
      <FileFace name={name} way={Download}>
        {size_bytes > 0 && <FileMetaText kind={fileKindLabel(name, t)} bytes={size_bytes} />}
        {/* On a phone, the arrow at the end says as much. */}
        <span className={size_bytes > 0 ? "max-md:hidden" : undefined}>
          {size_bytes > 0 && " · "}
          {t("media.downloadHint")}
        </span>
      </FileFace>
    </button>
  );
}

interface FileFaceProps {
  name: string;
  /** Tells what a press does. */
  way: LucideIcon;
  children: ReactNode;
}

function FileFace({ name, way: Way, children }: FileFaceProps) {
  return (
    <>
      <span className="flex size-10 shrink-0 items-center justify-center rounded-lg bg-surface-elevated text-muted">
        <FileText aria-hidden className="size-5" strokeWidth={1.5} />
      </span>
      <span className="min-w-0 flex-1">
        <ForeignText className="block font-medium text-row-title">{name}</ForeignText>
        <span className="line-clamp-2 text-muted text-subtitle">{children}</span>
      </span>
      <Way aria-hidden className="size-4.5 shrink-0 text-muted" strokeWidth={1.75} />
    </>
  );
}
