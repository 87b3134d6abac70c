/*
 * Offers a visitor two ways to an account: a sign-up form opened in place, or a link to the login
 * screen that names the join page as its way back. The caller holds isSigningUp, and this
 * component asks for a change through onSignUp. Both ways mark the invite first, and leaving the
 * form takes the mark back.
 */
import { Link } from "@tanstack/react-router";
import { ArrowLeft } from "lucide-react";
import { authRoutes, circleJoinPath } from "~/client/base/paths";
import { queryClient } from "~/client/base/query-cache";
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { Button } from "~/client/ui/button";
import { rtlMirrorClass } from "~/client/ui/classes";
import { invitePreviewOptions } from "../circle-api";
import { clearCircleInviteAfterSignIn, markCircleInviteAfterSignIn } from "../stored-invite";

/**
 * Loaded by a dynamic import, apart from this module's own code. The fallback given below keeps a
 * busy button in its place.
 */
const SignUpForm = lazyLayer(
  ["auth"],
  async () => (await import("~/client/features/auth/sign-up-form")).SignUpForm,
);

interface VisitorActionsProps {
  circleInvite: { token: string; invitedEmail: string };
  isSigningUp: boolean;
  onSignUp: (isSigningUp: boolean) => void;
}

/** How somebody who isn't signed in gets an account to join with. */
export function VisitorActions({ circleInvite, isSigningUp, onSignUp }: VisitorActionsProps) {
  const { t } = useTranslation("circle");

  function signUp() {
    markCircleInviteAfterSignIn();
    onSignUp(true);
  }

  function goBack() {
    // Undoes the mark from signUp. If it stayed, a later sign-in could count as made for this
    // invite, and useCircleJoin would then join without a press.
    clearCircleInviteAfterSignIn();
    onSignUp(false);
  }

  // A refused sign-up can mean that the invite is no longer what the cached preview says.
  // Invalidating makes a preview in use load again.
  const checkInvite = () => queryClient.invalidateQueries(invitePreviewOptions(circleInvite.token));

  if (isSigningUp) {
    return (
      <>
        <SignUpForm
          circleInvite={circleInvite}
          onRefused={checkInvite}
          onClose={goBack}
          fallback={
            <Button size="lg" busy>
              {t("join.createAccount")}
            </Button>
          }
        />
        <Button variant="link" className="h-auto self-center p-0" onClick={goBack}>
          <ArrowLeft aria-hidden className={rtlMirrorClass} />
          {t("join.back")}
        </Button>
      </>
    );
  }
  return (
    <div className="flex flex-col gap-3">
      <Button data-focus-next size="lg" className="w-full" onClick={signUp}>
        {t("join.createAccount")}
      </Button>
      <Button asChild variant="outline" size="lg" className="w-full" onClick={markCircleInviteAfterSignIn}>
        <Link to={authRoutes.login} search={{ redirect: circleJoinPath }}>
          {t("join.haveAccount")}
        </Link>
      </Button>
    </div>
  );
}
