import { createRootRoute, createRouter, Link, RouterProvider } from "@tanstack/react-router";
import { z } from "zod";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { SettingsDialog } from "~/client/features/settings/dialog/settings-dialog";
import { settingsSections } from "~/client/features/settings/panels";
import { loadTexts } from "~/client/i18n/i18n";
import { SETTINGS_SECTIONS } from "~/client/shared/settings/sections";
import { showPage } from "../show-page";

/* The settings over nothing; with "?alone" only the panel that is shown has anything in it. */

if (location.search.includes("alone")) {
  for (const section of SETTINGS_SECTIONS) {
    if (section !== "general") settingsSections[section].panel = () => null;
  }
}

const routeTree = createRootRoute({
  validateSearch: z.looseObject({ settings: z.enum(SETTINGS_SECTIONS).optional() }),
  component: () => (
    <>
      <Link to="." search={{ settings: "general" }}>
        Settings
      </Link>
      <SettingsDialog />
    </>
  ),
});

await restoreBrowserSession();
await loadTexts(["settings", "circle", "offLimits", "memory"]);
await showPage(<RouterProvider router={createRouter({ routeTree, basepath: location.pathname })} />);
