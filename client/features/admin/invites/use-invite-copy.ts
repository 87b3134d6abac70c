import { toast } from "~/client/base/toast";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCopyToClipboard } from "~/client/ui/copy-to-clipboard";
import { inviteLink } from "./invite-rules";

/** Hands out a code, alone or as the link with which one signs up. */
export function useInviteCopy() {
  const { t } = useTranslation("admin");
  const { copy } = useCopyToClipboard();
  return {
    async copyCode(code: string) {
      if (await copy(code)) toast.success(t("invites.copied", { code }));
    },
    async copyLink(code: string) {
      if (await copy(inviteLink(code))) toast.success(t("invites.linkCopied"));
    },
  };
}
