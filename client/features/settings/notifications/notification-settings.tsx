/*
 * Puts together the notifications page of the settings, from the push switch at the top to the
 * circle cards at the end. The groups read and save their own preferences, so their order here is
 * one of display. What two of them share is the state of push: it is read once here, and handed
 * down.
 */
import { VipSection } from "~/client/features/contacts/vip-section";
import { usePushSettings } from "~/client/features/notifications/use-push-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { PreferencesLoadError } from "~/client/shared/settings/preferences-load-error";
import { SectionHeader } from "~/client/ui/settings-layout";
import { CircleCardsGroup } from "./circle-cards";
import { PrayerSettings } from "./proactivity/prayer-settings";
import { ProactiveSettings } from "./proactivity/proactive-settings";
import { ProactivityLevels } from "./proactivity/proactivity-levels";
import { WeeklyDigestSettings } from "./proactivity/weekly-digest-settings";
import { PushKindsGroup } from "./push-kinds";
import { PushGroup } from "./push-settings";
import { TelegramBotGroup } from "./telegram-bot-settings";

/** What ORVIK tells the user about, through which channel, and who may interrupt them. */
export function NotificationSettings() {
  const { t } = useTranslation("settings");
  // PushGroup gets the whole object, while PushKindsGroup needs just to know whether there is a
  // subscription at all. Both answers come from the same call, so they can't disagree within one
  // render.
  const push = usePushSettings();
  return (
    <>
      <SectionHeader title={t("notifications.title")} description={t("notifications.description")} />
      <PreferencesLoadError />
      <PushGroup push={push} />
      <ProactiveSettings />
      <VipSection />
      <PrayerSettings />
      <ProactivityLevels />
      <WeeklyDigestSettings />
      <TelegramBotGroup />
      <PushKindsGroup hasBrowsers={push.hasAnySubscription} />
      <CircleCardsGroup />
    </>
  );
}
