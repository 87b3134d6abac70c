import { createRoute, redirect } from "@tanstack/react-router";
import { screenPaths } from "~/client/base/paths";
import { EXPORT_CONFIRM_SECTION, takeExportConfirmId } from "~/client/features/settings/export-link";
import { DEFAULT_SETTINGS_SECTION, isSettingsSection } from "~/client/shared/settings/sections";
import { AppRoute } from "./app-route";

/** The settings lie over a screen, so their own addresses lead there. */
function openSettings(section: unknown): never {
  const settings = isSettingsSection(section) ? section : DEFAULT_SETTINGS_SECTION;
  throw redirect({ to: screenPaths.chat, search: { settings }, replace: true });
}

export const settingsRoutes = [
  createRoute({
    getParentRoute: () => AppRoute,
    path: screenPaths.settings,
    // The mailed link that confirms an export leads here, and is about the data in that section.
    beforeLoad: () => openSettings(takeExportConfirmId() === null ? undefined : EXPORT_CONFIRM_SECTION),
  }),
  createRoute({
    getParentRoute: () => AppRoute,
    path: screenPaths.settingsSection,
    beforeLoad: ({ params }) => openSettings(params.section),
  }),
] as const;
