/*
 * Defines the sections of the settings and the groups they are listed in. The record says for each
 * section which icon and panel it has, what right it needs and what can be loaded ahead; the
 * groups give the order and headings. The two are joined by the section names. Loading ahead fills
 * the shared query cache, from which a panel can then read.
 */
import {
  Bell,
  CircleUser,
  EyeOff,
  FlaskConical,
  type LucideIcon,
  Palette,
  RotateCw,
  ShieldCheck,
  UsersRound,
} from "lucide-react";
import type { ComponentType } from "react";
import { dataExportStatusOptions } from "~/client/api/account-data";
import { mfaStatusOptions } from "~/client/api/mfa";
import { queryClient } from "~/client/base/query-cache";
import { circleActivityOptions, ownCircleOptions } from "~/client/features/circles/circle-api";
import { CircleSettingsSection } from "~/client/features/circles/circle-settings";
import { telegramBotStatusOptions } from "~/client/features/connections/connections-api";
import { offLimitsOptions } from "~/client/features/off-limits/off-limits-api";
import { PrivacySettings } from "~/client/features/off-limits/privacy-settings";
import type { KeyIn } from "~/client/i18n/catalogue";
import type { CircleCapability } from "~/client/shared/circle/access";
import type { SettingsSection } from "~/client/shared/settings/sections";
import { AppearanceSettings } from "./appearance/appearance-settings";
import { ExperimentalSettings } from "./experimental/experimental-settings";
import { GeneralSettings } from "./general/general-settings";
import { NotificationSettings } from "./notifications/notification-settings";
import { renewalsOptions } from "./renewals/renewals-api";
import { RenewalsSettings } from "./renewals/renewals-settings";
import { SecuritySettings } from "./security/security-settings";

/**
 * Describes one section to whatever lists and shows it. Nothing is enforced here: needs just names
 * the right, and the one who reads the entry has to check it.
 */
interface SectionEntry {
  icon: LucideIcon;
  /** The right without which a circle's member doesn't see the section; the others are about the user's own account. */
  needs?: CircleCapability;
  /**
   * Rendered without props, so a panel has to read what it needs through its own hooks.
   */
  panel: ComponentType;
  /** Reads what the panel begins with, so that it needn't wait once it is shown. Nothing is created by that. */
  readAhead?: () => unknown;
}

/**
 * As a Record over SettingsSection, it doesn't compile when a section has no entry.
 */
export const settingsSections: Record<SettingsSection, SectionEntry> = {
  general: { icon: CircleUser, panel: GeneralSettings },
  renewals: {
    icon: RotateCw,
    needs: "tasks.view",
    panel: RenewalsSettings,
    // Options are made when the function is called, not when the module loads. The panel profits
    // if it asks with the same options; another status would be another query.
    readAhead: () => queryClient.prefetchQuery(renewalsOptions({ status: "active" })),
  },
  security: {
    icon: ShieldCheck,
    panel: SecuritySettings,
    // Both requests start at once and neither waits for the other. The array is handed back
    // without being awaited, and prefetchQuery doesn't throw when a request fails, so the panel's
    // own query is left to deal with that.
    readAhead: () => [
      queryClient.prefetchQuery(mfaStatusOptions()),
      queryClient.prefetchQuery(dataExportStatusOptions()),
    ],
  },
  privacy: {
    icon: EyeOff,
    needs: "owner",
    panel: PrivacySettings,
    readAhead: () => queryClient.prefetchQuery(offLimitsOptions()),
  },
  circle: {
    icon: UsersRound,
    needs: "owner",
    panel: CircleSettingsSection,
    // The activity is a paged query, whose cached data has another shape than a plain one; it must
    // be loaded with prefetchInfiniteQuery to fit.
    readAhead: () => [
      queryClient.prefetchQuery(ownCircleOptions()),
      queryClient.prefetchInfiniteQuery(circleActivityOptions()),
    ],
  },
  appearance: { icon: Palette, panel: AppearanceSettings },
  notifications: {
    icon: Bell,
    panel: NotificationSettings,
    // Reads ahead the state of the Telegram bot, one of many groups on that page.
    readAhead: () => queryClient.prefetchQuery(telegramBotStatusOptions()),
  },
  experimental: { icon: FlaskConical, panel: ExperimentalSettings },
};

/**
 * The order here is the order of the lists. Unlike the record above, this isn't checked for
 * completeness: a new section left out of both groups still compiles, so it has to be added by
 * hand.
 */
export const settingsGroups: readonly {
  labelKey: KeyIn<"settings">;
  sections: readonly SettingsSection[];
}[] = [
  { labelKey: "groups.account", sections: ["general", "renewals", "security", "privacy", "circle"] },
  { labelKey: "groups.app", sections: ["appearance", "notifications", "experimental"] },
];
