import { useState } from "react";
import type { IntegrationProviderId, IntegrationProviderRow } from "../providers";
import type { UpcomingProvider } from "./upcoming-providers";
import type { Sources } from "./use-sources";

/** One is open at a time. */
export type SourceDialog =
  | { kind: "connect" | "disconnect" | "details"; providerId: IntegrationProviderId }
  | { kind: "soon"; source: IntegrationProviderRow | UpcomingProvider }
  | { kind: "picker" };

export type SourceDialogs = ReturnType<typeof useSourceDialogs>;

interface WantedProvider {
  /** The provider that the address names. It opens once, and connects nothing by itself. */
  wantedId: IntegrationProviderId | undefined;
  /** The address is to name it no longer. */
  onLeave: () => void;
}

export function useSourceDialogs({ cards, state }: Sources, { wantedId, onLeave }: WantedProvider) {
  const [dialog, setDialog] = useState<SourceDialog | null>(null);
  const [arrivedId, setArrivedId] = useState<IntegrationProviderId>();

  /** Opens what leads on for a provider: the way to connect it, or what is known of it. */
  function connect(providerId: IntegrationProviderId): void {
    const card = cards.find(({ row }) => row.id === providerId);
    if (card?.state.kind === "soon") setDialog({ kind: "soon", source: card.row });
    else setDialog({ kind: card?.state.kind === "connected" ? "details" : "connect", providerId });
  }

  if (wantedId !== arrivedId && state !== "pending") {
    setArrivedId(wantedId);
    if (wantedId) connect(wantedId);
  }

  // There is nothing left to tell of an account that was disconnected elsewhere.
  const toldId = dialog?.kind === "details" && dialog.providerId;
  if (cards.some(({ row, state }) => row.id === toldId && state.kind !== "connected")) setDialog(null);

  return {
    dialog,
    open: setDialog,
    connect,
    close() {
      setDialog(null);
      if (wantedId) onLeave();
    },
  };
}
