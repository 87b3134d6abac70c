/*
 * Leads a user through verifying an email address. The screen picks one of three cards: the
 * session is over, the address is verified, or a code is awaited. Two hooks at the end take the
 * user away from here, one when the session ends by itself and one when the user wants another
 * address. The address left behind, kept in state, is what tells these two apart.
 */
import { Link, useNavigate } from "@tanstack/react-router";
import { type ReactNode, useEffect, useState } from "react";
import { signOutEverywhereOnce } from "~/client/api/session/sign-out";
import { chatWebUrl } from "~/client/base/host";
import { LanguageStore } from "~/client/base/language";
import { authRoutes } from "~/client/base/paths";
import { AuthSessionStore } from "~/client/base/session";
import { languageSearchParam } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { reportError } from "~/client/platform/report-error";
import { Button } from "~/client/ui/button";
import { Spinner } from "~/client/ui/spinner";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { AuthCard } from "./auth-card";
import { useVerifiedProfile } from "./email-verification/use-verified-profile";
import { VerificationCodeForm } from "./email-verification/verification-code-form";
import { homeRoute } from "./landing";

export function VerifyEmailScreen() {
  const { t } = useTranslation("auth");
  const isSignedIn = AuthSessionStore((state) => state.token !== null);
  const profile = useVerifiedProfile(isSignedIn);
  const { leftEmail, leaveAddress } = useAddressChange();
  // Leaving for another address signs the user out too, and that must not count as a lost session.
  // With no token and no address left behind this is true. With no token but an address left
  // behind it is false, so the redirect to the sign-in page does not compete with the way to
  // sign-up.
  const isSessionOver = !isSignedIn && leftEmail === null;
  useSessionOverRedirect(isSessionOver);

  // Shown only for the moment until the redirect, which runs in an effect after this render, has
  // changed the page.
  if (isSessionOver) {
    return (
      <AnnouncedCard
        title={t("verifyEmail.sessionEndedTitle")}
        subtitle={t("verifyEmail.sessionEndedDescription")}
      >
        <Spinner className="mx-auto size-6 text-muted" />
      </AnnouncedCard>
    );
  }
  if (profile?.email_verified) {
    return (
      <AnnouncedCard title={t("verifyEmail.verifiedTitle")} subtitle={t("verifyEmail.verifiedDescription")}>
        <ContinueLink />
      </AnnouncedCard>
    );
  }
  // The address left behind goes first, as the profile may be gone once the sign-out has begun.
  // Until either is known, the card has no subtitle.
  const email = leftEmail ?? profile?.email;
  return (
    <AnnouncedCard
      title={t("verifyEmail.pendingTitle")}
      subtitle={email && <TextWithAddress>{t("verifyEmail.pendingDescription", { email })}</TextWithAddress>}
    >
      <VerificationCodeForm />
      <Button variant="link" className="h-auto self-center p-0" onClick={() => leaveAddress(email ?? "")}>
        {t("verifyEmail.wrongEmail")}
      </Button>
    </AnnouncedCard>
  );
}

interface AnnouncedCardProps {
  title: string;
  subtitle?: ReactNode;
  children: ReactNode;
}

/** Says its title aloud, also when it changes by itself. */
function AnnouncedCard({ title, subtitle, children }: AnnouncedCardProps) {
  return (
    <>
      <p role="status" aria-atomic className="sr-only">
        {title}
      </p>
      <AuthCard title={title} subtitle={subtitle}>
        {children}
      </AuthCard>
    </>
  );
}

/**
 * Takes the focus when it appears, so the keyboard is on the way on even if the card changed while
 * the code form was in use.
 */
function ContinueLink() {
  const { t } = useTranslation("auth");
  const focusRef = useAutoFocusRef<HTMLAnchorElement>();
  return (
    <Button asChild size="lg" className="w-full">
      <Link ref={focusRef} to={homeRoute()}>
        {t("verifyEmail.continueButton")}
      </Link>
    </Button>
  );
}

/** Takes a user whose session ended to the sign-in page, and back here afterwards. */
function useSessionOverRedirect(isSessionOver: boolean): void {
  const navigate = useNavigate();
  useEffect(() => {
    if (!isSessionOver) return;
    const search = { redirect: authRoutes.verifyEmail };
    // Replacing the entry keeps the back button from returning to a page that would only redirect
    // again.
    navigate({ to: authRoutes.login, search, replace: true }).catch(reportError);
  }, [isSessionOver, navigate]);
}

/** Lets the user start over with another address. The one left behind stays on screen until the page changes. */
function useAddressChange() {
  const [leftEmail, setLeftEmail] = useState<string | null>(null);
  const navigate = useNavigate();

  async function leaveAddress(email: string): Promise<void> {
    // Has to come before the sign-out starts, or the missing token would be taken for a session
    // that ended by itself.
    setLeftEmail(email);
    const { language } = LanguageStore.getState();
    const chatHostAddress = chatWebUrl(`${authRoutes.signUp}?${languageSearchParam}=${language}`);
    // A failed sign-out is reported and not thrown, so it does not keep the user on this page.
    const leaving = signOutEverywhereOnce({ keepsLanguage: true }).catch(reportError);
    // A full page load would cut off a sign-out that is still running, so that is awaited first.
    // The route inside the app keeps this page's code alive, so there the sign-out can go on in
    // the background.
    if (chatHostAddress) {
      await leaving;
      location.replace(chatHostAddress);
    } else {
      await navigate({ to: authRoutes.signUp, replace: true });
    }
  }

  return { leftEmail, leaveAddress };
}
