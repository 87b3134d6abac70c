/*
 * Holds the connect of one provider in a dialog, from the guide through the flow's steps to the
 * connected account. The owner opens it by setting a provider and closes it by clearing that in
 * onClose. Progress comes from two sources: the flow's state for the provider, and the connection
 * list, whose connected record ends the dialog.
 */
import { useEffect, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Dialog, DialogContent } from "~/client/ui/dialog";
import { needsReauth, useConnectionList } from "../connections-api";
import type { ConnectFlow } from "../flow/use-connect-flow";
import type { IntegrationProviderId } from "../providers";
import { ConnectFlowView } from "./connect-flow-view";
import { ConnectGuide } from "./connect-guide";

interface ConnectDialogProps {
  /** Whose account is being connected; the dialog is closed while there is none. */
  providerId: IntegrationProviderId | null;
  flow: ConnectFlow;
  onClose: () => void;
}

/** Leads to a connected account, and goes as soon as the list has it. */
export function ConnectDialog({ providerId, flow, onClose }: ConnectDialogProps) {
  // Cancel, Escape and a finished connect all end here. The flow is told first, while the provider
  // is still known, and then the owner.
  function close(): void {
    if (providerId) flow.dismiss(providerId);
    onClose();
  }
  // Opening is up to providerId, so only a wish to close is acted on. Once the flow has left idle,
  // presses outside no longer close the dialog. The key remounts the steps for another provider,
  // which brings its guide back.
  return (
    <Dialog open={providerId !== null} onOpenChange={(stays) => !stays && close()}>
      {providerId && (
        <DialogContent
          showCloseButton={false}
          className="max-w-104"
          // Whoever comes back from the provider's page or the phone presses anywhere.
          onInteractOutside={(event) => flow.flowFor(providerId).kind !== "idle" && event.preventDefault()}
        >
          <ConnectSteps key={providerId} providerId={providerId} flow={flow} onClose={close} />
        </DialogContent>
      )}
    </Dialog>
  );
}

interface ConnectStepsProps extends ConnectDialogProps {
  providerId: IntegrationProviderId;
}

function ConnectSteps({ providerId, flow, onClose }: ConnectStepsProps) {
  const { t } = useTranslation("integrations");
  // The flow's idle state cannot tell the guide from a start that was just pressed, so this
  // remembers the press. A retry leaves it true and does not return to the guide.
  const [hasBegun, setBegun] = useState(false);
  const state = flow.flowFor(providerId);
  const { data } = useConnectionList();
  // Undefined while the list is loading as well as when it has no such account; neither counts as
  // a reconnect or as done.
  const record = data?.items.find(({ provider }) => provider === providerId);
  const isReconnect = record !== undefined && needsReauth(record);
  // A linked challenge has its own closing words. Without this exception a connected record would
  // shut the dialog before they could be read.
  const saysSo = "challenge" in state && state.challenge.kind === "linked";
  const isDone = record?.connected === true && !saysSo;

  // biome-ignore lint/correctness/useExhaustiveDependencies: it closes once, however often its owner is drawn.
  useEffect(() => {
    // The close function is new on every render, so as a dependency it would run again for as long
    // as the record stays connected.
    if (isDone) onClose();
  }, [isDone]);

  const title = t(isReconnect ? "connect.reconnectTitle" : "connect.title", {
    provider: t(`providers.${providerId}.name`),
  });
  const start = () => {
    setBegun(true);
    void flow.start(providerId);
  };
  return hasBegun ? (
    <ConnectFlowView
      providerId={providerId}
      title={title}
      state={state}
      flow={flow}
      onRetry={start}
      onClose={onClose}
    />
  ) : (
    <ConnectGuide providerId={providerId} title={title} onContinue={start} onCancel={onClose} />
  );
}
