/*
 * Shows staff what they have to do about their second factor before the console opens. The status
 * query and the two flags of the caller go through adminTwoFactorView, and the view that comes
 * back picks one card: waiting, error, enrolment or signing in again. Nothing is kept here: a
 * finished enrolment is reported through onEnabled, and the lock goes up through onLockChange and
 * comes back as `held`.
 */
import { AuthCard } from "~/client/features/auth/auth-card";
import { AuthFrame } from "~/client/features/auth/auth-layout";
import { AuthWaiting } from "~/client/features/auth/auth-waiting";
import { TwoFactorEnrolment } from "~/client/features/auth/two-factor-enrolment";
import { useSignInAgain } from "~/client/features/auth/use-sign-in-again";
import { useTwoFactorStatus } from "~/client/features/auth/use-two-factor-status";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { adminTwoFactorView } from "./two-factor-view";

interface AdminTwoFactorGateProps {
  onEnabled: () => void;
  /**
   * Whether the identity query is running. With a session that has passed its second factor this
   * means waiting; without it, signing in again.
   */
  checking: boolean;
  held: boolean;
  onLockChange: (held: boolean) => void;
}

/** Nobody works here without a second factor. */
export function AdminTwoFactorGate(props: AdminTwoFactorGateProps) {
  return (
    <AuthFrame>
      <AdminTwoFactorStep {...props} />
    </AuthFrame>
  );
}

/**
 * The keys name their catalogue, because one of the texts comes from "errors" while the caller's
 * `t` is set to "admin". `satisfies` checks the keys and still keeps them literal for `t`.
 */
const signInAgainTexts = {
  reauth: { title: "admin:twoFactor.reauthTitle", subtitle: "errors:api.mfaReauthRequired" },
  session: { title: "admin:twoFactor.sessionTitle", subtitle: "admin:twoFactor.sessionDescription" },
} satisfies Record<string, Record<string, TextKey>>;

function AdminTwoFactorStep({ onEnabled, checking, held, onLockChange }: AdminTwoFactorGateProps) {
  const { t } = useTranslation("admin");
  const state = adminTwoFactorView(useTwoFactorStatus({ onlyWhenChanged: true }), { checking, held });
  // There is no default case, so a view added to AdminTwoFactorView needs its own case here, or
  // nothing is returned for it.
  switch (state.view) {
    case "waiting":
      return <AuthWaiting label={t("surfaceGate.checking")} />;
    case "error":
      return (
        <AuthCard title={t("surfaceGate.errorTitle")} subtitle={t("twoFactor.loadFailed")}>
          <Button size="lg" className="w-full" busy={state.retrying} onClick={state.retry}>
            {t("surfaceGate.retry")}
          </Button>
          <SignInAgainButton variant="outline" />
        </AuthCard>
      );
    // Also the view while `held` is set, even once the status says "on". That keeps the enrolment
    // mounted with its recovery codes; another view would take them off the screen.
    case "set-up":
      return (
        <AuthCard title={t("twoFactor.title")} subtitle={t("twoFactor.description")}>
          <TwoFactorEnrolment onDone={onEnabled} onLockChange={onLockChange} />
        </AuthCard>
      );
    case "sign-in-again": {
      const { title, subtitle } = signInAgainTexts[state.reason];
      return (
        <AuthCard title={t(title)} subtitle={t(subtitle)}>
          <SignInAgainButton />
        </AuthCard>
      );
    }
  }
}

function SignInAgainButton({ variant }: { variant?: "outline" }) {
  const { t } = useTranslation("auth");
  const { pending, signInAgain } = useSignInAgain();
  return (
    <Button size="lg" variant={variant} className="w-full" busy={pending} onClick={signInAgain}>
      {t("twoFactor.signInAgain")}
    </Button>
  );
}
