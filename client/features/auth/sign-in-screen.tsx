/*
 * Runs the sign-in page from the password to the first screen after it. The state lives in
 * usePasswordSignIn: while it holds no second step the ordinary card is shown, afterwards the
 * two-factor card, and both end in the same enter function. The search of the route steers the
 * rest: mode selects the circle sign-in, redirect the destination, and notice a message about a
 * password reset.
 */
import { getRouteApi, useNavigate } from "@tanstack/react-router";
import { useEffect } from "react";
import { isAdminHost } from "~/client/base/host";
import { authRoutes, circleChoosePath } from "~/client/base/paths";
import { refreshQueries } from "~/client/base/query-cache";
import { toast } from "~/client/base/toast";
import type { TextKey } from "~/client/i18n/catalogue";
import { translate } from "~/client/i18n/i18n";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { homeRoute } from "./landing";
import { SignInCard } from "./sign-in/sign-in-card";
import { usePasswordSignIn } from "./sign-in/use-password-sign-in";
import { clearCircleSignIn, markCircleSignIn } from "./social-return";

const route = getRouteApi(authRoutes.login);

/** Few accounts have a second step, so its screen arrives while the first one is being checked. */
const TwoFactorSignInCard = lazyLayer(
  ["auth"],
  async () => (await import("./sign-in/two-factor-sign-in-card")).TwoFactorSignInCard,
);

export function LoginScreen() {
  const { mode, redirect } = route.useSearch();
  const navigate = useNavigate();
  // On the admin host the circle mode is ignored, even when the address asks for it.
  const isCircle = mode === "circle" && !isAdminHost();
  useResetNotice();
  useEffect(() => {
    // Removes a mark left by a circle sign-in that was begun and given up, so that it does not
    // carry over into an ordinary one. It also runs when the user switches from the circle card
    // back to the normal one.
    if (!isCircle) clearCircleSignIn();
  }, [isCircle]);

  async function enter(): Promise<void> {
    refreshQueries("/v1/me", "/v1/auth/mfa");
    // The circle wins over a redirect. With mode circle and redirect /a the user lands on
    // circleChoosePath, with the redirect alone on /a, and with neither on the home route.
    await navigate({ href: isCircle ? circleChoosePath : (redirect ?? homeRoute()) });
  }

  // The preload is not awaited, so a slow download of the two-factor card does not hold up the
  // password check.
  const signIn = usePasswordSignIn({
    beforeSignIn() {
      if (isCircle) markCircleSignIn();
      void TwoFactorSignInCard.preload();
    },
    onSignedIn: enter,
  });

  if (!signIn.secondStep) return <SignInCard signIn={signIn} isCircle={isCircle} returnTo={redirect} />;
  // Closing and starting over are the same action here, since the password card is what lies
  // behind this one.
  return (
    <TwoFactorSignInCard
      signIn={signIn.secondStep}
      onSignedIn={enter}
      onRestart={signIn.restart}
      onClose={signIn.restart}
    />
  );
}

/**
 * The keys must match the notice values that loginSearchSchema lets through, because the notice is
 * used directly to look up its entry.
 */
const resetNotices = {
  "password-reset": { show: toast.success, text: "auth:login.passwordResetNotice" },
  "password-reset-cleanup-failed": {
    show: toast.warning,
    text: "auth:login.passwordResetCleanupFailedNotice",
  },
} satisfies Record<string, { show: typeof toast.success; text: TextKey }>;

/** Says once how a password reset ended; the cleaned address says nothing when it is loaded again. */
function useResetNotice(): void {
  const { notice } = route.useSearch();
  const navigate = route.useNavigate();
  useEffect(() => {
    if (!notice) return;
    const { show, text } = resetNotices[notice];
    show(translate(text), { id: notice });
    // Removes the notice alone, so mode and redirect survive. Replacing the entry keeps the
    // address with the notice out of the history.
    void navigate({ search: (search) => ({ ...search, notice: undefined }), replace: true });
  }, [notice, navigate]);
}
