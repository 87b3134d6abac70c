import { useEffect } from "react";
import { Button } from "~/client/ui/button";
import { singlePress } from "~/client/ui/stray-presses";
import { useConnectionList } from "./connections-api";
import { type ConnectFlow, useConnectFlow } from "./flow/use-connect-flow";
import { InlineStep } from "./forms/inline-step";
import type { IntegrationProviderId } from "./providers";

interface InlineConnectFlowProps {
  provider: IntegrationProviderId;
  skipLabel: string;
  onSkip: () => void;
}

/** Connects one account within another screen, which goes on by itself once the list has the account. */
export function InlineConnectFlow({ provider, skipLabel, onSkip }: InlineConnectFlowProps) {
  const flow = useConnectFlow();
  const startsOnEntry = useStartOnEntry(provider, flow);
  return (
    <div tabIndex={-1} className="flex flex-col gap-4 outline-none">
      <InlineStep providerId={provider} flow={flow} startsOnEntry={startsOnEntry} />
      {/* It moves to where other buttons were, and the next account has one in its place. */}
      <Button variant="ghost" className="w-full text-muted" onClick={singlePress(onSkip)}>
        {skipLabel}
      </Button>
    </div>
  );
}

/** A messenger's login begins at once; other accounts wait for a press. */
function useStartOnEntry(providerId: IntegrationProviderId, { start, dismiss }: ConnectFlow): boolean {
  const { data } = useConnectionList();
  const method = data?.items.find(({ provider }) => provider === providerId)?.auth?.method;
  const startsOnEntry = method === "qr" || method === "phone_code";
  useEffect(() => {
    if (!startsOnEntry) return;
    // Whoever is gone again at once has asked for nothing.
    const entry = setTimeout(() => void start(providerId));
    return () => {
      clearTimeout(entry);
      dismiss(providerId);
    };
  }, [startsOnEntry, providerId, start, dismiss]);
  return startsOnEntry;
}
