/*
 * Draws one invite that nobody has accepted yet, with its address, its preset, its expiry and the
 * areas it would open, and lets the user send it again or cancel it. Each button has its own
 * mutation, and both report through notices rather than in the row. While one request runs, its
 * button is busy and the other is marked as disabled.
 */
import { Mail } from "lucide-react";
import { showFailure, showNotice } from "~/client/api/notices";
import { formatList, formatShortDate } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { areaLabelKey, CIRCLE_AREAS } from "~/client/shared/circle/levels";
import { Button } from "~/client/ui/button";
import { singlePress } from "~/client/ui/stray-presses";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { type CircleInvite, useCancelInvite, useResendInvite } from "../circle-api";
import { CirclePersonRow } from "./person-row";

export function PendingInviteRow({ invite }: { invite: CircleInvite }) {
  const { t } = useTranslation("circle");
  const { id, email, preset, grants, expires_at, expired } = invite;
  // The filter runs over the fixed list of areas, so the names come in that order whatever the
  // order of keys in `grants`. With two areas granted and the others "off", just those two are
  // named.
  const openAreas = CIRCLE_AREAS.filter((area) => grants[area] !== "off");
  // The mutation takes the bare id of the invite. The row keeps no result of its own and goes on
  // drawing the invite it is given.
  const resend = useResendInvite({
    mutation: {
      onSuccess: () => showNotice("success", "circle:invite.resent"),
      onError: (error) => showFailure(error),
    },
  });
  // Kept apart from `resend` so that each pending state can mark its own button as busy and the
  // opposite one as disabled.
  const cancel = useCancelInvite({
    mutation: {
      onSuccess: () => showNotice("success", "circle:invite.cancelled"),
      onError: (error) => showFailure(error),
    },
  });
  // Whether the invite has expired is read from its own flag, not worked out from `expires_at` and
  // the local clock. An expired invite loses its date but keeps both buttons.
  return (
    <CirclePersonRow
      leading={
        <span className="flex size-8 items-center justify-center rounded-full border border-border-strong border-dashed text-faint">
          <Mail aria-hidden className="size-3.5" />
        </span>
      }
      title={<TextWithAddress>{email}</TextWithAddress>}
      preset={preset}
      detail={
        <>
          {expired ? (
            <span className="block text-feed-status-awaiting-text">{t("invite.expired")}</span>
          ) : (
            <span className="block">{t("invite.expires", { date: formatShortDate(expires_at) })}</span>
          )}
          <span className="block text-faint">
            {formatList(openAreas.map((area) => t(areaLabelKey(area))))}
          </span>
        </>
      }
      actions={
        <>
          <Button
            variant="outline"
            size="sm"
            aria-label={t("invite.resendLabel", { email })}
            busy={resend.isPending}
            aria-disabled={cancel.isPending}
            onClick={singlePress(() => resend.mutate(id))}
          >
            {t("invite.resend")}
          </Button>
          <Button
            variant="ghost"
            size="sm"
            aria-label={t("invite.cancelLabel", { email })}
            busy={cancel.isPending}
            aria-disabled={resend.isPending}
            className="text-muted md:-me-3"
            onClick={singlePress(() => cancel.mutate(id))}
          >
            {t("invite.cancel")}
          </Button>
        </>
      }
    />
  );
}
