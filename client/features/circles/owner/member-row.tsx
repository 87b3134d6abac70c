/*
 * Fills a CirclePersonRow with one member's details and the buttons to change or remove them. The
 * row acts on nothing itself: onChange and onRemove get no argument, so the caller has to bind
 * them to this member.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Avatar, AvatarFallback, nameInitials } from "~/client/ui/avatar";
import { Badge } from "~/client/ui/badge";
import { Button } from "~/client/ui/button";
import { TextWithAddress } from "~/client/ui/text-with-address";
import type { CircleMember } from "../circle-api";
import { CirclePersonRow } from "./person-row";

interface CircleMemberRowProps {
  member: CircleMember;
  isCurrent: boolean;
  onChange: () => void;
  onRemove: () => void;
}

export function CircleMemberRow({ member, isCurrent, onChange, onRemove }: CircleMemberRowProps) {
  // The buttons' aria-labels take the member's name, because their visible words are the same in
  // each row and wouldn't tell a screen reader's user whom they concern.
  const { t } = useTranslation("circle");
  // The name stands in a bdi element, so one written in the other direction doesn't reorder the
  // text around it. A missing email leaves the detail empty.
  const { name, email, preset, status } = member;
  return (
    <CirclePersonRow
      isCurrent={isCurrent}
      leading={
        <Avatar>
          <AvatarFallback aria-hidden>{nameInitials(name)}</AvatarFallback>
        </Avatar>
      }
      title={<bdi className="min-w-0">{name}</bdi>}
      preset={preset}
      marks={status === "paused" && <Badge variant="outline">{t("members.paused")}</Badge>}
      detail={email && <TextWithAddress>{email}</TextWithAddress>}
      actions={
        <>
          <Button
            variant="outline"
            size="sm"
            aria-label={t("members.changeLabel", { name })}
            onClick={onChange}
          >
            {t("members.change")}
          </Button>
          <Button
            variant="ghost"
            size="sm"
            aria-label={t("members.removeLabel", { name })}
            className="text-danger-text md:-me-3"
            onClick={onRemove}
          >
            {t("members.remove")}
          </Button>
        </>
      }
    />
  );
}
