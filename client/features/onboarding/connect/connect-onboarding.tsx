import { useNavigate } from "@tanstack/react-router";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { useUpdatePreferences } from "~/client/api/preferences";
import { firstScanEnabled } from "~/client/base/build-settings";
import { screenPaths } from "~/client/base/paths";
import { useConnectionList } from "~/client/features/connections/connections-api";
import type { IntegrationProviderId } from "~/client/features/connections/providers";
import { isWriting } from "~/client/shared/quiet-moment";
import { Dialog, DialogPanel, focusPanel } from "~/client/ui/dialog";
import { ScanProgress } from "../scan/scan-progress";
import { ScanResults } from "../scan/scan-results";
import { useScanView } from "../scan/use-scan-view";
import { ConnectWalk } from "./connect-walk";
import { isScanned } from "./onboarding-providers";
import { SourcesPicker } from "./sources-picker";
import { useOnboardingWalk } from "./use-onboarding-walk";
import { onboardingWalkState } from "./walk";

interface Step {
  content: ReactNode;
  /** What Escape, the cross and a press outside do. */
  onLeave: () => void;
  className: string;
  showCloseButton?: boolean;
  /** Where one types codes, a press beside the dialog is a slip, and so is Escape in the middle of one. */
  staysOpen?: boolean;
}

interface ConnectOnboardingProps {
  /** Every account that the user chose is connected or skipped. */
  onThrough: () => void;
}

/** The way of a new user from the question what they use to what was found there. */
export function ConnectOnboarding(props: ConnectOnboardingProps) {
  const { content, onLeave, staysOpen = false, ...panel } = useStep(props);
  return (
    <Dialog open onOpenChange={(stays) => !stays && onLeave()}>
      <DialogPanel
        {...panel}
        data-back-leaves
        aria-describedby={undefined}
        onOpenAutoFocus={focusPanel}
        onInteractOutside={(event) => staysOpen && event.preventDefault()}
        onEscapeKeyDown={(event) => staysOpen && isWriting() && event.preventDefault()}
      >
        {content}
      </DialogPanel>
    </Dialog>
  );
}

function useStep({ onThrough }: ConnectOnboardingProps): Step {
  const { phase, ticked, skipped, close, openWalk, skip, openScan } = useOnboardingWalk();
  const connected = useConnectedProviders();
  const walk = onboardingWalkState(ticked, skipped, connected);
  const offered = firstScanEnabled && walk.kind === "through" ? walk.connected.filter(isScanned) : [];
  const { rows, found, isDone, hasEnded } = useScanView(phase === "scan", ticked, connected);
  const leaveScan = useLeaveScan(close);
  const [unticked, setUnticked] = useState<readonly IntegrationProviderId[]>([]);

  const isOver = hasEnded || (phase === "walk" && walk.kind === "through" && offered.length === 0);
  const finish = useEffectEvent(() => {
    onThrough();
    close();
  });
  useEffect(() => {
    if (isOver) finish();
  }, [isOver]);

  if (phase === "walk") {
    return {
      content: <ConnectWalk walk={walk} offered={offered} onSkip={skip} onScan={openScan} onClose={close} />,
      onLeave: close,
      className: "max-w-3xl",
      staysOpen: true,
    };
  }
  if (phase !== "scan") {
    return {
      content: (
        <SourcesPicker unticked={unticked} onUntick={setUnticked} onConnect={openWalk} onClose={close} />
      ),
      onLeave: close,
      className: "max-w-xl",
    };
  }
  if (isDone && found && found.total > 0) {
    return {
      content: <ScanResults rows={rows} found={found} onShow={leaveScan.show} onSkip={leaveScan.skip} />,
      onLeave: leaveScan.skip,
      className: "max-w-3xl",
    };
  }
  return {
    content: <ScanProgress rows={rows} found={found} onBackground={leaveScan.runInBackground} />,
    onLeave: leaveScan.runInBackground,
    className: "max-w-104",
    showCloseButton: false,
  };
}

/** Unknown until the list has come, or hasn't: then every account can still be connected. */
function useConnectedProviders(): ReadonlySet<IntegrationProviderId> | undefined {
  const { data, errorUpdateCount } = useConnectionList();
  if (!data && errorUpdateCount === 0) return undefined;
  return new Set(data?.items.filter((record) => record.connected).map(({ provider }) => provider));
}

/** The ways out of the first scan. Whoever doesn't look at the findings now is reminded of them in the feed. */
function useLeaveScan(close: () => void) {
  const navigate = useNavigate();
  const { mutate: updatePreferences } = useUpdatePreferences();
  const remind = () => updatePreferences({ first_scan_banner: "pending" });
  const openFeed = (search: { view?: "list" }) =>
    void navigate({ to: screenPaths.feed, search, replace: true });
  return {
    show: () => openFeed({ view: "list" }),
    skip() {
      remind();
      openFeed({});
    },
    runInBackground() {
      remind();
      close();
    },
  };
}
