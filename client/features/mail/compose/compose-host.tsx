import { useEffect } from "react";
import { create } from "zustand";
import { useOnDemand } from "~/client/shared/use-on-demand";
import type { ComposeSeed } from "./written-mail";

const ComposeStore = create<{ seed: ComposeSeed | null }>(() => ({ seed: null }));

/** Opens the dialog in which mails are written. */
export const openCompose = (seed: ComposeSeed) => ComposeStore.setState({ seed });
const close = () => ComposeStore.setState({ seed: null });

const loadDialog = async () => (await import("./compose-dialog")).ComposeDialog;

/** Where the dialog stands. What is written in it outlives the mail that it answers, and a look at another one. */
export function ComposeHost() {
  const { seed } = ComposeStore();
  const Dialog = useOnDemand({ isWanted: seed !== null, load: loadDialog, onFailure: close });
  useEffect(() => close, []);
  return (
    seed &&
    Dialog && (
      <Dialog
        seed={seed}
        // A late answer closes no newer one.
        onClose={() => ComposeStore.getState().seed === seed && close()}
      />
    )
  );
}
