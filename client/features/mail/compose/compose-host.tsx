import { useEffect } from "react";
import { create } from "zustand";
import { getActiveCircleId } from "~/client/api/circle-header";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";
import { lazyLayer } from "~/client/shared/lazy-layer";
import type { ComposeSeed } from "./written-mail";

interface Opened {
  seed: ComposeSeed | null;
  /** The space in which it was opened, and ends. */
  circleId?: string | null;
}

const ComposeStore = create<Opened>(() => ({ seed: null }));

/** Opens the dialog in which mails are written. */
export const openCompose = (seed: ComposeSeed) =>
  ComposeStore.setState({ seed, circleId: getActiveCircleId() });
const close = () => ComposeStore.setState({ seed: null });

const ComposeDialog = lazyLayer(
  ["mail", "circle", "chat"],
  async () => (await import("./compose-dialog")).ComposeDialog,
);

/** Where the dialog stands. What is written in it outlives the mail that it answers, and a look at another one. */
export function ComposeHost() {
  const { seed, circleId } = ComposeStore();
  const here = useActiveCircleId();
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was opened in the space before is closed
  useEffect(() => close, [here]);
  ComposeDialog.useAtHand();
  return (
    seed &&
    circleId === here && (
      <ComposeDialog
        seed={seed}
        // A late answer closes no newer one.
        onClose={() => ComposeStore.getState().seed === seed && close()}
      />
    )
  );
}
