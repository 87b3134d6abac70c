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
import { CircleSettingsSection } from "~/client/features/circles/circle-settings";
import { PrivacySettings } from "~/client/features/off-limits/privacy-settings";
import type { KeyIn } from "~/client/i18n/catalogue";
import type { CircleCapability } from "~/client/shared/circle/access";
import type { SettingsSection } from "~/client/shared/settings/sections";
import { AppearanceSettings } from "./appearance/appearance-settings";
import { ExperimentalSettings } from "./experimental/experimental-settings";
import { GeneralSettings } from "./general/general-settings";
import { NotificationSettings } from "./notifications/notification-settings";
import { RenewalsSettings } from "./renewals/renewals-settings";
import { SecuritySettings } from "./security/security-settings";

interface SectionEntry {
  icon: LucideIcon;
  /** The right without which a circle's member doesn't see the section; the others are about the user's own account. */
  needs?: CircleCapability;
  panel: ComponentType;
}

export const settingsSections: Record<SettingsSection, SectionEntry> = {
  general: { icon: CircleUser, panel: GeneralSettings },
  renewals: { icon: RotateCw, needs: "tasks.view", panel: RenewalsSettings },
  security: { icon: ShieldCheck, panel: SecuritySettings },
  privacy: { icon: EyeOff, needs: "owner", panel: PrivacySettings },
  circle: { icon: UsersRound, needs: "owner", panel: CircleSettingsSection },
  appearance: { icon: Palette, panel: AppearanceSettings },
  notifications: { icon: Bell, panel: NotificationSettings },
  experimental: { icon: FlaskConical, panel: ExperimentalSettings },
};

export const settingsGroups: readonly {
  labelKey: KeyIn<"settings">;
  sections: readonly SettingsSection[];
}[] = [
  { labelKey: "groups.account", sections: ["general", "renewals", "security", "privacy", "circle"] },
  { labelKey: "groups.app", sections: ["appearance", "notifications", "experimental"] },
];
