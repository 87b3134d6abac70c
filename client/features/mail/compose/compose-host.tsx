import { useEffect } from "react";
import { create } from "zustand";
import { lazyLayer } from "~/client/shared/lazy-layer";
import type { ComposeSeed } from "./written-mail";

const ComposeStore = create<{ seed: ComposeSeed | null }>(() => ({ seed: null }));

/** Opens the dialog in which mails are written. */
export const openCompose = (seed: ComposeSeed) => ComposeStore.setState({ seed });
const close = () => ComposeStore.setState({ seed: null });

const ComposeDialog = lazyLayer(
  ["mail", "circle", "chat"],
  async () => (await import("./compose-dialog")).ComposeDialog,
);

/** Where the dialog stands. What is written in it outlives the mail that it answers, and a look at another one. */
export function ComposeHost() {
  const { seed } = ComposeStore();
  useEffect(() => close, []);
  return (
    seed && (
      <ComposeDialog
        seed={seed}
        // A late answer closes no newer one.
        onClose={() => ComposeStore.getState().seed === seed && close()}
      />
    )
  );
}
