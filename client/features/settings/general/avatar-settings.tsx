/*
 * Shows the profile picture with buttons to replace or remove it. A chosen file is checked against
 * the rules here before it is uploaded; a broken rule is shown in place of the hint, while a
 * failed request goes to showFailure. Removing is an ordinary profile update that sets the address
 * of the picture to null.
 */
import { Trash2, Upload } from "lucide-react";
import { useState } from "react";
import { type Profile, useUpdateMe, useUploadAvatar } from "~/client/api/me";
import { showFailure } from "~/client/api/notices";
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { type FileProblem, type FileRules, fileProblem } from "~/client/shared/file-rules";
import { ProfileAvatar } from "~/client/shared/profile-avatar";
import { FileButton } from "~/client/ui/file-button";
import { IconButton } from "~/client/ui/icon-button";

/**
 * The limit is 5 × 1024 × 1024 = 5,242,880 bytes. The extensions also fill the file picker's
 * accept list, as ".png,.jpg,.jpeg,.webp".
 */
const avatarRules: FileRules = {
  maxBytes: 5 * 1024 * 1024,
  extensions: [".png", ".jpg", ".jpeg", ".webp"],
};

/**
 * The Record type demands a text for each FileProblem, so a new kind of problem does not compile
 * until it has one here.
 */
const AVATAR_ERROR_KEYS: Record<FileProblem, KeyIn<"settings">> = {
  empty: "profile.avatarError.empty",
  "too-large": "profile.avatarError.tooLarge",
  "wrong-type": "profile.avatarError.wrongType",
};

function useAvatarEditor() {
  const [problem, setProblem] = useState<FileProblem>();
  const onError = (error: Error) => void showFailure(error);
  const upload = useUploadAvatar({ mutation: { onError } });
  const update = useUpdateMe({ mutation: { onError } });
  return {
    problem,
    isUploading: upload.isPending,
    isBusy: upload.isPending || update.isPending,
    choose(file: File) {
      const found = fileProblem(file, avatarRules);
      // Set even when nothing was found, which clears the message of an earlier file.
      setProblem(found);
      if (!found) upload.mutate({ file });
    },
    remove() {
      // A complaint about a file that was turned down has no meaning once the picture is removed.
      setProblem(undefined);
      update.mutate({ avatar_url: null });
    },
  };
}

export function AvatarSettings({ profile }: { profile: Profile }) {
  const { t } = useTranslation("settings");
  const { problem, isUploading, isBusy, choose, remove } = useAvatarEditor();
  return (
    <div className="mb-7 flex items-center gap-4">
      <ProfileAvatar profile={profile} className="size-14 text-xl" />
      <div className="min-w-0 flex-1">
        <p className="font-medium text-row-title">{t("profile.avatarLabel")}</p>
        {problem ? (
          <p role="alert" className="text-balance text-danger-text text-meta">
            {t(AVATAR_ERROR_KEYS[problem])}
          </p>
        ) : (
          <p className="text-balance text-faint text-meta">{t("profile.avatarHint")}</p>
        )}
      </div>
      <FileButton
        data-focus-next
        icon={Upload}
        label={t(isUploading ? "profile.avatarUploading" : "profile.avatarUpload")}
        isLabelShown
        pickerLabel={t("profile.avatarPickerLabel")}
        accept={avatarRules.extensions.join(",")}
        variant="outline"
        size="sm"
        busy={isBusy}
        onFiles={([file]) => file && choose(file)}
      />
      {profile.avatar_url && (
        <IconButton
          icon={Trash2}
          label={t("profile.avatarRemove")}
          variant="ghost"
          size="icon-md"
          aria-disabled={isBusy}
          className="-me-2 text-danger-text"
          onClick={remove}
        />
      )}
    </div>
  );
}
