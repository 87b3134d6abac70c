/*
 * Shows the signed-in user's start page: a greeting, the language choice, the authenticator row
 * and the sign-out button. The session comes from the route's context and goes to the boundary
 * around everything else, while the parts inside fetch what they need through their own hooks. A
 * language choice takes effect at once and is saved afterwards, so only a refused save has to be
 * undone.
 */
import { getRouteApi } from "@tanstack/react-router";
import { LogOut } from "lucide-react";
import { useId } from "react";
import { useMe, useUpdateMe } from "~/client/api/me";
import { showFailure } from "~/client/api/notices";
import { ProtectedBoundary } from "~/client/features/auth/protected-boundary";
import { UpdatedTermsPrompt } from "~/client/features/auth/updated-terms-prompt";
import { useSignOut } from "~/client/features/auth/use-sign-out";
import { AuthenticatorRow } from "~/client/features/settings/authenticator-row";
import { showLanguage } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { LanguageSelect } from "~/client/shared/language-select";
import { type Language, LanguageStore } from "~/client/stores/language";
import { AmbientBackground } from "~/client/ui/ambient-background";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import { rtlMirrorClass } from "~/client/ui/classes";
import { SettingsRow } from "~/client/ui/settings-layout";

/**
 * Finds the route by its id, which spares this page an import of the route's own module.
 */
const route = getRouteApi("/_app/chat");

export function HomePage() {
  const { sessionHydration } = route.useRouteContext();
  return (
    <ProtectedBoundary sessionHydration={sessionHydration}>
      <Home />
      <UpdatedTermsPrompt />
    </ProtectedBoundary>
  );
}

/**
 * The profile may still be undefined on a first render, so the name falls back to an empty string
 * and the address stays blank until it arrives.
 */
function Home() {
  const { t } = useTranslation("auth");
  const { data: profile } = useMe();
  return (
    <main className="relative isolate flex min-h-dvh flex-col items-center justify-center px-4 py-12">
      <div aria-hidden="true" className="window-drag fixed inset-x-0 top-0 h-9" />
      <AmbientBackground variant="app" />
      <div className="window-no-drag relative flex w-full max-w-dialog flex-col items-center">
        <BrandEyesMark motion="alive" className="glow-mark-sm w-20 text-brand-mark" />
        <h1 className="mt-6 text-center font-brand font-medium text-greeting">
          {t("about.title", { name: profile?.display_name ?? "" })}
        </h1>
        <p className="mt-1 text-muted">
          <bdi>{profile?.email}</bdi>
        </p>
        <section className="mt-9 w-full rounded-2xl bg-card px-5 shadow-raised ring-1 ring-border-default sm:px-6">
          <LanguageRow />
          <AuthenticatorRow last />
        </section>
        <SignOutButton />
      </div>
    </main>
  );
}

function LanguageRow() {
  const { t } = useTranslation("settings");
  // Ties the row's label to the select, with an id that stays unique on the page.
  const id = useId();
  const { language, setLanguage } = LanguageStore();
  const { mutate: updateMe } = useUpdateMe();
  // Sets the store before the request goes out, so the select shows the choice without waiting for
  // the service.
  function choose(chosen: Language): void {
    setLanguage(chosen);
    updateMe({ language: chosen }, { onError: takeBack });
  }
  // `language` is the value from the render in which the choice was made. Going from "en" to "de"
  // and being refused therefore sets "en" again. The failure is shown last, after `showLanguage`
  // has finished.
  async function takeBack(refusal: Error): Promise<void> {
    setLanguage(language);
    await showLanguage(language);
    await showFailure(refusal);
  }
  return (
    <SettingsRow label={t("profile.languageLabel")} htmlFor={id}>
      <LanguageSelect id={id} value={language} onChange={choose} className="min-w-36" />
    </SettingsRow>
  );
}

function SignOutButton() {
  const { t } = useTranslation("auth");
  const { status, signOut } = useSignOut();
  // Drives both the busy state and the label, so the two change together.
  const isLeaving = status === "signing-out";
  return (
    <Button
      type="button"
      variant="ghost"
      className="mt-6 text-muted"
      busy={isLeaving}
      onClick={() => void signOut()}
    >
      <LogOut aria-hidden className={rtlMirrorClass} />
      {t(isLeaving ? "session.signOutPending" : "session.signOut")}
    </Button>
  );
}
