/*
 * Shows who invites and into what, and offers the actions that fit whoever is looking: joining for
 * a signed-in user, signing in or up for a visitor. The join hook supplies the session state and
 * the outcome of joining; a dead invite or a finished join replaces the whole card.
 */
import { useState } from "react";
import { AuthCard } from "~/client/features/auth/auth-card";
import { AuthWaiting } from "~/client/features/auth/auth-waiting";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { TextWithAddress } from "~/client/ui/text-with-address";
import type { CircleInvitePreview } from "../circle-api";
import { presetNameKeys } from "../picker/preset-names";
import type { StoredCircleInvite } from "../stored-invite";
import { DeadInviteCard } from "./dead-invite-card";
import { InviteAreasPanel } from "./invite-areas-panel";
import { JoinActions } from "./join-actions";
import { useCircleJoin } from "./use-circle-join";
import { VisitorActions } from "./visitor-actions";

interface InviteCardProps {
  invite: StoredCircleInvite;
  preview: CircleInvitePreview;
}

/** An invite as it can be accepted: who invites, into what, and how one joins. */
export function InviteCard({ invite, preview }: InviteCardProps) {
  const { t } = useTranslation("circle");
  const { isSignedIn, join, isJoining, hasJoined, failure } = useCircleJoin(invite, preview);
  // The sign-up leads on from here by itself, and its user is signed in before it has.
  const [isSigningUp, setSigningUp] = useState(false);
  // The preview may have loaded well and the invite still turn out dead on joining, for instance
  // when it expired in between. Failures that can be mended go on to the join actions instead.
  if (failure?.kind === "dead") return <DeadInviteCard reason={failure.reason} />;
  if (hasJoined) return <AuthWaiting label={t("join.entering")} />;

  const { ownerName, ownerEmail, preset } = preview;
  const owner = isolated(ownerName);
  // Being signed in isn't enough to switch to the join actions. While a sign-up runs, the visitor
  // actions must stay mounted, or the flow would be cut off as soon as its session appears.
  return (
    <AuthCard
      isLong={isSigningUp}
      title={t("join.title", { owner })}
      subtitle={
        <TextWithAddress>
          {t("join.invitedBy", { owner, email: ownerEmail, preset: t(presetNameKeys[preset]) })}
        </TextWithAddress>
      }
      aside={<InviteAreasPanel {...preview} />}
    >
      {isSignedIn && !isSigningUp ? (
        <JoinActions ownerName={ownerName} failure={failure} isJoining={isJoining} onJoin={join} />
      ) : (
        <VisitorActions
          circleInvite={{ token: invite.token, invitedEmail: preview.invitedEmail }}
          isSigningUp={isSigningUp}
          onSignUp={setSigningUp}
        />
      )}
    </AuthCard>
  );
}
