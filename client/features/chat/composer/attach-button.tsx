import { Paperclip } from "lucide-react";
import { useRef } from "react";
import { tourTargets } from "~/client/features/onboarding/tour-steps";
import { useTranslation } from "~/client/i18n/use-translation";
import { IconButton } from "~/client/ui/icon-button";
import { ATTACHMENT_EXTENSIONS } from "./attachment-queue";

interface AttachButtonProps {
  onFiles: (files: FileList) => void;
}

export function AttachButton({ onFiles }: AttachButtonProps) {
  const { t } = useTranslation("chat");
  const picker = useRef<HTMLInputElement>(null);
  return (
    <>
      <input
        ref={picker}
        type="file"
        multiple
        hidden
        accept={ATTACHMENT_EXTENSIONS.join(",")}
        aria-label={t("media.pickerLabel")}
        onChange={({ currentTarget }) => {
          if (currentTarget.files) onFiles(currentTarget.files);
          currentTarget.value = "";
        }}
      />
      <IconButton
        icon={Paperclip}
        label={t("composer.attachFile")}
        data-tour={tourTargets.attach}
        variant="ghost"
        size="icon-md"
        className="text-muted"
        onClick={() => picker.current?.click()}
      />
    </>
  );
}
