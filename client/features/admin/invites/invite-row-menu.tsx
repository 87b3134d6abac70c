/*
 * The menu at the end of an invite's row: it copies the code or its link, and ends the invite. The
 * invite and its status decide whether ending is called revoking or deleting, and the icon, the
 * label and the message afterwards all follow from that one choice.
 */
import { Ban, Copy, Ellipsis, Link2, Trash2 } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";
import { IconButton } from "~/client/ui/icon-button";
import { type Invite, useDeleteInviteMutation } from "../endpoints/accounts";
import { type InviteStatus, inviteEndAction } from "./invite-rules";
import { useInviteCopy } from "./use-invite-copy";

/**
 * Shared with InviteRow, which hands both on. The status is given and not worked out here, so row
 * and menu can't disagree about it.
 */
export interface InviteRowProps {
  invite: Invite;
  status: InviteStatus;
}

/** How a code ends: what it is called, and what is said afterwards. */
const endings = {
  revoke: { icon: Ban, done: "invites.revoked" },
  delete: { icon: Trash2, done: "invites.deleted" },
} as const;

export function InviteRowMenu({ invite, status }: InviteRowProps) {
  const { t } = useTranslation("admin");
  const { copyCode, copyLink } = useInviteCopy();
  const { code } = invite;
  const ending = inviteEndAction(invite, status);
  const { icon: EndIcon, done } = endings[ending];
  // One mutation serves both endings and is sent nothing but the code. Revoking and deleting
  // differ here only in what the person reads.
  const { mutate: end, isPending } = useDeleteInviteMutation({
    mutation: {
      onSuccess: () => toast.success(t(done)),
      onError: (error) => void showFailure(error),
    },
  });
  // The code can be copied whatever the status, its link only while the invite is active. The last
  // item is disabled while the request runs, so the same code isn't sent twice.
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <IconButton
          icon={Ellipsis}
          label={t("invites.rowMenu", { code })}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
        />
      </DropdownMenuTrigger>
      <DropdownMenuContent align="end">
        <DropdownMenuItem onSelect={() => void copyCode(code)}>
          <Copy aria-hidden />
          {t("invites.copyCode")}
        </DropdownMenuItem>
        {status === "active" && (
          <DropdownMenuItem onSelect={() => void copyLink(code)}>
            <Link2 aria-hidden />
            {t("invites.copyLink")}
          </DropdownMenuItem>
        )}
        <DropdownMenuSeparator />
        <DropdownMenuItem variant="destructive" disabled={isPending} onSelect={() => end({ code })}>
          <EndIcon aria-hidden />
          {t(`invites.${ending}`)}
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  );
}
