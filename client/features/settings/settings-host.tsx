import { lazy, Suspense, useState } from "react";
import { useSettingsAddress } from "./use-settings-address";

const SettingsDialog = lazy(async () => ({
  default: (await import("./dialog/settings-dialog")).SettingsDialog,
}));

/** The settings' code comes with their first opening. */
export function SettingsHost() {
  const { section } = useSettingsAddress();
  const [wasOpened, setOpened] = useState(false);
  if (section && !wasOpened) setOpened(true);
  return wasOpened && <Suspense>{<SettingsDialog />}</Suspense>;
}
