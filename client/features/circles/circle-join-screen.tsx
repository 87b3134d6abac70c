import { useQuery } from "@tanstack/react-query";
import { getRouteApi } from "@tanstack/react-router";
import { useEffect, useState } from "react";
import { AuthSessionStore } from "~/client/base/session";
import { AuthOutcomeCard } from "~/client/features/auth/auth-card";
import { AuthWaiting } from "~/client/features/auth/auth-waiting";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { invitePreviewOptions } from "./circle-api";
import { DeadInviteCard } from "./join/dead-invite-card";
import { InviteCard } from "./join/invite-card";
import { classifyInviteFailure } from "./join/invite-failure";
import {
  clearCircleInviteAfterSignIn,
  readStoredCircleInvite,
  type StoredCircleInvite,
} from "./stored-invite";

const route = getRouteApi("/_circle/circle/join");

/** Where the mailed link of an invite leads. */
export function CircleJoinScreen() {
  const [invite] = useState(takeUpInvite);
  useLinkInSameTab();
  return invite ? <OpenedInvite invite={invite} /> : <DeadInviteCard reason="missing" />;
}

/** Whoever went to sign in and came back without is asked anew. */
function takeUpInvite(): StoredCircleInvite | null {
  if (AuthSessionStore.getState().token === null) clearCircleInviteAfterSignIn();
  return readStoredCircleInvite();
}

/** A link that is opened where one is open already changes the fragment alone, which loads no page. */
function useLinkInSameTab(): void {
  useEffect(() => {
    const loadAnew = () => location.reload();
    window.addEventListener("hashchange", loadAnew);
    return () => window.removeEventListener("hashchange", loadAnew);
  }, []);
}

function OpenedInvite({ invite }: { invite: StoredCircleInvite }) {
  const { t } = useTranslation("circle");
  const { data: preview, error, isFetching, refetch } = useQuery(invitePreviewOptions(invite.token));
  const failure = error && classifyInviteFailure(error);
  // Also when it was open before: an invite can end while somebody signs up.
  if (failure?.kind === "dead") return <DeadInviteCard reason={failure.reason} />;
  if (preview) return <InviteCard invite={invite} preview={preview} />;
  if (!failure) return <AuthWaiting label={t("join.loading")} />;
  return (
    <UnavailableInvite
      messageKey={failure.kind === "other" ? failure.messageKey : "errors:common.unexpected"}
      isRetrying={isFetching}
      onRetry={refetch}
    />
  );
}

interface UnavailableInviteProps {
  messageKey: TextKey;
  isRetrying: boolean;
  onRetry: () => unknown;
}

function UnavailableInvite({ messageKey, isRetrying, onRetry }: UnavailableInviteProps) {
  const { t } = useTranslation("circle");
  const { sessionHydration } = route.useRouteContext();
  // Whoever doesn't want to wait for the service may go elsewhere.
  useEffect(clearCircleInviteAfterSignIn, []);

  async function retry(): Promise<void> {
    // What kept the invite from coming may have kept the session as well.
    await sessionHydration.retryBoot();
    onRetry();
  }

  return (
    <AuthOutcomeCard title={t("join.unavailable.title")} description={t(messageKey)}>
      <Button size="lg" className="w-full" busy={isRetrying} onClick={retry}>
        {t("join.retry")}
      </Button>
    </AuthOutcomeCard>
  );
}
