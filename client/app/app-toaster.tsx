/*
 * Mounts sonner's toaster in the app's colours. The theme comes from the preferences store and the
 * reading direction from the parent, so a change of either renders it anew.
 */
import { Toaster } from "sonner";
import { UiPreferencesStore } from "~/client/stores/ui-preferences";

/** The page's one place for notices. */
export function AppToaster({ direction }: { direction: "ltr" | "rtl" }) {
  const theme = UiPreferencesStore((state) => state.themePreference);
  // The `!` makes a class important, so that it wins over the styles that sonner brings along.
  return (
    <Toaster
      position="top-center"
      theme={theme}
      dir={direction}
      toastOptions={{
        classNames: {
          toast:
            "!rounded-xl !border-border-default !bg-popover !text-popover-foreground !shadow-overlay !font-sans",
          description: "!text-muted",
          actionButton: "!bg-primary-solid !text-primary-foreground",
          cancelButton: "!bg-secondary !text-secondary-foreground",
          closeButton: "!border-border-default !bg-secondary !text-secondary-foreground",
        },
      }}
    />
  );
}
