/*
 * Renders the composer's paperclip button, which opens a file picker for several files at once and
 * passes the chosen ones to `onFiles` unchecked.
 */
import { Paperclip } from "lucide-react";
import { tourTargets } from "~/client/features/onboarding/tour-steps";
import { useTranslation } from "~/client/i18n/use-translation";
import { FileButton } from "~/client/ui/file-button";
import { ATTACHMENT_EXTENSIONS } from "./attachment-queue";

interface AttachButtonProps {
  onFiles: (files: FileList) => void;
}

/**
 * `accept` is built from the same list that the queue checks against, so the picker and the check
 * name the same extensions.
 */
export function AttachButton({ onFiles }: AttachButtonProps) {
  const { t } = useTranslation("chat");
  return (
    <FileButton
      icon={Paperclip}
      label={t("composer.attachFile")}
      pickerLabel={t("media.pickerLabel")}
      data-tour={tourTargets.attach}
      variant="ghost"
      size="icon-md"
      className="text-muted"
      multiple
      accept={ATTACHMENT_EXTENSIONS.join(",")}
      onFiles={onFiles}
    />
  );
}
