/*
 * Shows the settings dialog for as long as the address names a section, and loads the dialog's
 * code lazily.
 */
import { lazyLayer } from "~/client/shared/lazy-layer";
import { useSettingsAddress } from "~/client/shared/settings/use-settings-address";

const SettingsDialog = lazyLayer(
  ["settings", "auth", "circle", "offLimits", "memory"],
  async () => (await import("./dialog/settings-dialog")).SettingsDialog,
);

export function SettingsHost() {
  const { section, close } = useSettingsAddress();
  return <SettingsDialog open={section !== undefined} onClose={close} />;
}
