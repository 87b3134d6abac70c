/*
 * Puts together the general settings page, from the profile down to signing out. Most groups are
 * components that fetch and save for themselves, so the page passes them nothing. The profile is
 * the exception: it is loaded here, and its picture and form are not mounted until it has arrived.
 */
import { useSavedProfile } from "~/client/api/me";
import { isAdminHost } from "~/client/base/host";
import { useSignOut } from "~/client/features/auth/use-sign-out";
import { useStartProductTour } from "~/client/features/onboarding/start-product-tour";
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { PreferencesLoadError } from "~/client/shared/settings/preferences-load-error";
import { Button } from "~/client/ui/button";
import { LoadError } from "~/client/ui/load-error";
import { SectionHeader, SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { Skeleton } from "~/client/ui/skeleton";
import { CalendarSettings } from "../calendar/calendar-settings";
import { MorningDigestSettings } from "../notifications/proactivity/morning-digest-settings";
import { WrapupSettings } from "../notifications/proactivity/wrapup-settings";
import { QuickCaptureShortcutSetting } from "../quick-capture/quick-capture-shortcut-setting";
import { AvatarSettings } from "./avatar-settings";
import { PlacesSettings } from "./places-settings";
import { ProfileForm } from "./profile-form";

/** Who the user is, and what the assistant's day with them hangs on. */
export function GeneralSettings() {
  const { t } = useTranslation("settings");
  return (
    <>
      <SectionHeader title={t("profile.title")} description={t("profile.description")} />
      <ProfileSettings />
      <PreferencesLoadError />
      <PlacesSettings />
      <TutorialSettings />
      <MorningDigestSettings />
      <WrapupSettings />
      <CalendarSettings />
      <QuickCaptureShortcutSetting />
      <SessionSettings />
    </>
  );
}

function ProfileSettings() {
  const { t } = useTranslation("settings");
  const { data: profile, isError, refetch } = useSavedProfile();
  // Asked before isError, so that a profile at hand stays on screen even if a later reading fails.
  // The other way round, the form would be unmounted along with whatever was typed into it.
  if (profile) {
    return (
      <>
        <AvatarSettings profile={profile} />
        <ProfileForm profile={profile} />
      </>
    );
  }
  // Without a profile there is either an error with a retry or, while loading, three placeholders
  // in the rough shape of the picture, the form and its button.
  return isError ? (
    <LoadError title={t("profile.loadFailed")} onRetry={() => void refetch()} />
  ) : (
    <div className="mb-7 flex flex-col gap-4">
      <Skeleton className="h-14" />
      <Skeleton className="h-56" />
      <Skeleton className="h-9" />
    </div>
  );
}

/** Shows the user's own space again, and so stands nowhere else. */
function TutorialSettings() {
  const { t } = useTranslation("settings");
  const startTour = useStartProductTour();
  // useActiveCircle is a hook and must run on every render, so it stands first in the condition.
  // Behind isAdminHost() it would be skipped whenever that is true.
  if (useActiveCircle().kind !== "own" || isAdminHost()) return null;
  return (
    <SettingsGroup label={t("groups.tutorial")}>
      <SettingsRow label={t("profile.tutorialLabel")} description={t("profile.tutorialHint")}>
        <Button variant="outline" size="sm" onClick={() => void startTour()}>
          {t("profile.tutorialAction")}
        </Button>
      </SettingsRow>
    </SettingsGroup>
  );
}

function SessionSettings() {
  const { t } = useTranslation("settings");
  const { status, signOut } = useSignOut();
  // While signing out is under way, the button is busy and its text says so. The "auth:" prefix
  // takes that text from another catalogue than the settings.
  const isLeaving = status === "signing-out";
  return (
    <SettingsGroup label={t("groups.session")}>
      <SettingsRow label={t("profile.signOutLabel")} description={t("profile.signOutDescription")}>
        <Button variant="outline" size="sm" busy={isLeaving} onClick={() => void signOut()}>
          {t(isLeaving ? "auth:session.signOutPending" : "auth:session.signOut")}
        </Button>
      </SettingsRow>
    </SettingsGroup>
  );
}
