/*
 * Shows the form for a new password, or a card saying why the reset link no longer works. The
 * pending token decides how the screen starts. From then on NewPasswordCard can report a dead
 * link, and a later navigation that brings a new token leads back to the form.
 */
import { useRouter } from "@tanstack/react-router";
import { useEffect, useState } from "react";
import { clearPendingResetToken, pendingResetToken } from "~/client/api/session/start-address";
import { authRoutes } from "~/client/base/paths";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { AuthOutcomeCard } from "./auth-card";
import { AuthLink } from "./card/auth-links";
import { NewPasswordCard } from "./password-reset/new-password-card";
import type { DeadLinkStatus } from "./password-reset/reset-failure";

/**
 * The satisfies clause makes the type check fail when a dead-link status lacks its title or
 * description.
 */
const deadLinkTexts = {
  invalid: { title: "auth:resetPassword.invalidTitle", description: "auth:resetPassword.invalidDescription" },
  expired: { title: "auth:resetPassword.expiredTitle", description: "auth:resetPassword.expiredDescription" },
  used: { title: "auth:resetPassword.usedTitle", description: "auth:resetPassword.usedDescription" },
} satisfies Record<DeadLinkStatus, Record<"title" | "description", TextKey>>;

export function ResetPasswordScreen() {
  const { t } = useTranslation("auth");
  const { status, showDeadLink } = useResetStatus();
  if (status === "form") return <NewPasswordCard onDeadLink={showDeadLink} />;
  // The form case has returned above, so the status is one of the three keys of the table.
  const { title, description } = deadLinkTexts[status];
  return (
    <AuthOutcomeCard key={status} title={t(title)} description={t(description)}>
      <AuthLink to={authRoutes.forgotPassword}>{t("resetPassword.requestNewLink")}</AuthLink>
    </AuthOutcomeCard>
  );
}

function useResetStatus() {
  // Read once, on the first render. Opening the screen with no token at all counts as an invalid
  // link.
  const [status, setStatus] = useState<DeadLinkStatus | "form">(() =>
    pendingResetToken() === null ? "invalid" : "form",
  );
  const router = useRouter();

  // The desktop opens a newer link on the screen that still shows what became of the last one.
  useEffect(
    () =>
      router.subscribe("onResolved", () => {
        // Without a pending token the last outcome stays on screen, so an ordinary navigation does
        // not wipe the explanation away.
        if (pendingResetToken() !== null) setStatus("form");
      }),
    [router],
  );

  function showDeadLink(outcome: DeadLinkStatus): void {
    // The token must go as well as the status. Were it still pending, the next resolved navigation
    // would find it and bring back the form for a link already known to be dead.
    clearPendingResetToken();
    setStatus(outcome);
  }

  return { status, showDeadLink };
}
