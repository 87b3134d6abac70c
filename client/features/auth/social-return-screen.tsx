/*
 * Turns the state of a provider's return into one of three views: waiting, the second-factor card,
 * or a failure card with a link onward. The hook does the exchange and, without a second step, the
 * navigation too, so this screen mostly renders. Texts and link targets of the failures come from
 * one table keyed by status.
 */
import { useNavigate } from "@tanstack/react-router";
import { chatWebUrl } from "~/client/base/host";
import { authRoutes, circleJoinPath } from "~/client/base/paths";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { AuthOutcomeCard } from "./auth-card";
import { AuthWaiting } from "./auth-waiting";
import { AuthAnchor, AuthLink } from "./card/auth-links";
import { TwoFactorSignInCard } from "./sign-in/two-factor-sign-in-card";
import { type SocialReturnFailure, useSocialReturn } from "./sign-in/use-social-return";

/** Where a provider's sign-in comes back to. */
export function SocialReturnScreen() {
  const { t } = useTranslation("auth");
  const navigate = useNavigate();
  const { state, enter } = useSocialReturn();

  // There is no state for success: the waiting view stays until the hook's navigation leaves this
  // screen.
  if (state.status === "pending") {
    return <AuthWaiting label={t("social.completing")} />;
  }
  if (state.status === "two-factor") {
    // Restarting leads to the login page, since the hook makes its exchange only once per mount.
    // Replacing the entry keeps this address out of the history.
    return (
      <TwoFactorSignInCard
        signIn={state.signIn}
        onSignedIn={enter}
        onRestart={() => void navigate({ to: authRoutes.login, replace: true })}
      />
    );
  }
  // Both other states have returned by now, so the status is narrowed to a failure and the lookup
  // finds an entry.
  const { title, description, to, linkLabel } = failures[state.status];
  // Only links to sign-up may need another host. "invite_required" therefore asks chatWebUrl,
  // whereas "error" points to login and gets an AuthLink.
  const chatHostAddress = to === authRoutes.signUp ? chatWebUrl(to) : null;
  return (
    <AuthOutcomeCard title={t(title)} description={t(description)}>
      {chatHostAddress ? (
        <AuthAnchor href={chatHostAddress}>{t(linkLabel)}</AuthAnchor>
      ) : (
        <AuthLink to={to}>{t(linkLabel)}</AuthLink>
      )}
    </AuthOutcomeCard>
  );
}

interface FailureTexts {
  title: TextKey;
  description: TextKey;
  to: string;
  linkLabel: TextKey;
}

/**
 * satisfies demands an entry for each failure, so a reason added to returnReasons won't compile
 * until it has its texts here.
 */
const failures = {
  circle_invite_address: {
    title: "auth:social.circleInviteTitle",
    description: "auth:social.circleInviteDescription",
    to: circleJoinPath,
    linkLabel: "auth:social.backToInvite",
  },
  invite_required: {
    title: "auth:social.inviteTitle",
    description: "auth:social.inviteRequired",
    to: authRoutes.signUp,
    linkLabel: "auth:social.toSignup",
  },
  invite_invalid: {
    title: "auth:social.inviteTitle",
    description: "auth:social.inviteInvalid",
    to: authRoutes.signUp,
    linkLabel: "auth:social.toSignup",
  },
  mfa_required: {
    title: "auth:social.mfaRequiredTitle",
    description: "errors:api.mfaRequired",
    to: authRoutes.login,
    linkLabel: "auth:social.backToLogin",
  },
  error: {
    title: "auth:social.failedTitle",
    description: "auth:social.failedDescription",
    to: authRoutes.login,
    linkLabel: "auth:social.backToLogin",
  },
} satisfies Record<SocialReturnFailure, FailureTexts>;
