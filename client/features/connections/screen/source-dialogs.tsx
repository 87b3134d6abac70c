/*
 * Turns the single dialog state of the connections screen into the dialogs themselves. All of them
 * stay in the tree, and each is told by its props whether it is its turn. Since there is one
 * state, opening "disconnect" from the details replaces the details instead of stacking on them.
 * Each dialog closes through the same close function, which also lets go of a provider named by
 * the address.
 */
import { isNotFound } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { useDisconnectConnection } from "../connections-api";
import type { ConnectFlow } from "../flow/use-connect-flow";
import type { IntegrationProviderId } from "../providers";
import { ProviderDetailsDialog } from "./provider-details-dialog";
import { ProviderPicker } from "./provider-picker";
import { SoonDialog } from "./soon-dialog";
import type { SourceDialogs as Dialogs, SourceDialog } from "./use-source-dialogs";
import type { Sources } from "./use-sources";

interface SourceDialogsProps {
  dialogs: Dialogs;
  sources: Sources;
  flow: ConnectFlow;
}

/** With every country's telephone numbers. */
const ConnectDialog = lazyLayer(
  ["integrations"],
  async () => (await import("../forms/connect-dialog")).ConnectDialog,
);

export function SourceDialogs({ dialogs, sources, flow }: SourceDialogsProps) {
  const { dialog, open, close, connect } = dialogs;
  // Gives the provider's id if the open dialog is of this kind, and null otherwise. The "in" check
  // is needed because "soon" and "picker" carry no providerId. For the details, null matches no
  // row, so the card is undefined.
  const providerOf = (kind: SourceDialog["kind"]) =>
    dialog && "providerId" in dialog && dialog.kind === kind ? dialog.providerId : null;
  const connectingId = providerOf("connect");
  return (
    <>
      <ConnectDialog open={connectingId !== null} providerId={connectingId} flow={flow} onClose={close} />
      <ProviderDetailsDialog
        card={sources.cards.find(({ row }) => row.id === providerOf("details"))}
        onClose={close}
        onDisconnect={(providerId) => open({ kind: "disconnect", providerId })}
      />
      <ProviderPicker isOpen={dialog?.kind === "picker"} sources={sources} onPick={connect} onClose={close} />
      <SoonDialog source={dialog?.kind === "soon" ? dialog.source : null} onClose={close} />
      <DisconnectDialog providerId={providerOf("disconnect")} onClose={close} />
    </>
  );
}

interface DisconnectDialogProps {
  providerId: IntegrationProviderId | null;
  onClose: () => void;
}

/** Says what goes with the account, and what stays. */
function DisconnectDialog({ providerId, onClose }: DisconnectDialogProps) {
  const { t } = useTranslation("integrations");
  // An account that is not found is already gone, which is what the user wanted, so that error is
  // passed over. Other errors are shown as a notice, since the dialog has closed by the time they
  // arrive.
  const { mutate: disconnect } = useDisconnectConnection({
    mutation: { onError: (error) => !isNotFound(error) && void showFailure(error) },
  });
  // Has to stand below the hooks, which must run on each render, with or without a provider.
  if (!providerId) return null;
  const provider = t(`providers.${providerId}.name`);
  return (
    <ConfirmDialog
      open
      onClose={onClose}
      title={t("confirmDisconnect.title", { provider })}
      cancelLabel={t("confirmDisconnect.cancel")}
      confirmLabel={t("confirmDisconnect.confirm")}
      busy={false}
      onConfirm={() => {
        // The request is started and the dialog closes at once without waiting for the answer,
        // which is why busy can stay false. This component remains mounted while it renders
        // nothing, so its mutation lives on.
        disconnect({ providerId });
        onClose();
      }}
    >
      {t("confirmDisconnect.body")} {t("confirmDisconnect.purge", { provider })}
    </ConfirmDialog>
  );
}
