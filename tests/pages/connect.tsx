/*
 * Connects accounts in one of two ways, chosen once from the address when the page loads. Without
 * a known provider in "inline" it lists all providers as buttons that open one shared dialog; with
 * one it runs the inline flow for that provider alone. Both views take the connected state from
 * the connection list, so a button's word or the final heading changes when that list does.
 */
import { useState } from "react";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { useConnectionList } from "~/client/features/connections/connections-api";
import { useConnectFlow } from "~/client/features/connections/flow/use-connect-flow";
import { ConnectDialog } from "~/client/features/connections/forms/connect-dialog";
import { InlineConnectFlow } from "~/client/features/connections/inline-connect-flow";
import { type IntegrationProviderId, integrationProviderIds } from "~/client/features/connections/providers";
import { Button } from "~/client/ui/button";
import { showPage } from "../show-page";

/** Each provider with what the list says of it; a press connects it. */
function Accounts() {
  // One flow serves the dialog for whichever provider is open.
  const flow = useConnectFlow();
  const { data } = useConnectionList();
  // The provider whose dialog is open; null means none.
  const [open, setOpen] = useState<IntegrationProviderId | null>(null);
  return (
    <main className="flex flex-col items-start gap-2 p-4">
      {integrationProviderIds.map((id) => (
        <Button key={id} variant="outline" onClick={() => setOpen(id)}>
          {id} {data?.items.some((one) => one.provider === id && one.connected) ? "connected" : "open"}
        </Button>
      ))}
      <ConnectDialog providerId={open} flow={flow} onClose={() => setOpen(null)} />
    </main>
  );
}

/** One account within a column, as the first steps connect it. */
function Inline({ provider }: { provider: IntegrationProviderId }) {
  const [isSkipped, setSkipped] = useState(false);
  const { data } = useConnectionList();
  // Undefined until the list has data, which counts as not connected, so the flow shows in the
  // meantime.
  const isConnected = data?.items.some((one) => one.provider === provider && one.connected);
  // Connected wins over skipped: an account that is connected after a skip still reads
  // "Connected".
  if (isSkipped || isConnected) return <h1>{isConnected ? "Connected" : "Skipped"}</h1>;
  return (
    <main className="mx-auto max-w-88 p-4">
      <h1 className="sr-only">{provider}</h1>
      <InlineConnectFlow provider={provider} skipLabel="Skip" onSkip={() => setSkipped(true)} />
    </main>
  );
}

const wanted = new URLSearchParams(location.search).get("inline");
/**
 * Looking the value up in the known ids also narrows its type. A missing or unknown name gives
 * undefined, and the list of accounts is shown.
 */
const inline = integrationProviderIds.find((id) => id === wanted);

await restoreBrowserSession();
await showPage(inline ? <Inline provider={inline} /> : <Accounts />);
