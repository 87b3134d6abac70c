import { Suspense } from "react";
import { loadTexts } from "~/client/i18n/i18n";
import { useSettingsAddress } from "~/client/shared/settings/use-settings-address";
import { useOnDemand } from "~/client/shared/use-on-demand";

async function loadDialog() {
  const [{ SettingsDialog }] = await Promise.all([
    import("./dialog/settings-dialog"),
    loadTexts(["settings", "offLimits", "memory"]),
  ]);
  return SettingsDialog;
}

export function SettingsHost() {
  const { section, close } = useSettingsAddress();
  const Dialog = useOnDemand({ isWanted: section !== undefined, load: loadDialog, onFailure: close });
  return <Suspense>{Dialog && <Dialog />}</Suspense>;
}
