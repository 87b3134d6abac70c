/*
 * Draws the walk step of the onboarding dialog: the progress lists at the side and, beside them,
 * the one thing to do now. The kind of the walk decides what that is: a connect flow for the
 * current account, a spinner, or the offer of a first scan once nothing is left to connect. It
 * changes nothing itself, since skipping, scanning and closing go back through callbacks to the
 * owner of the walk.
 */
import { InlineConnectFlow } from "~/client/features/connections/inline-connect-flow";
import { ProviderMark } from "~/client/features/connections/provider-mark";
import type { IntegrationProviderId } from "~/client/features/connections/providers";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { DialogTitle } from "~/client/ui/dialog";
import { Spinner } from "~/client/ui/spinner";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { FirstScanOffer } from "../scan/first-scan-offer";
import { NotScannedBadge } from "./not-scanned-badge";
import { isScanned, type ScannedProvider } from "./onboarding-providers";
import { SidePanelLayout } from "./side-panel-layout";
import type { OnboardingWalk } from "./walk";
import { WalkSideList, WalkTopStrip } from "./walk-lists";

interface ConnectWalkProps {
  walk: OnboardingWalk;
  /** The connected accounts that could be looked through now. */
  offered: readonly ScannedProvider[];
  /**
   * Gets the account that was current when the button was drawn; the walk then moves on through
   * new props, not through state in here.
   */
  onSkip: (provider: IntegrationProviderId) => void;
  onScan: () => void;
  onClose: () => void;
}

/** Leads through the accounts that the user chose, one at a time. */
export function ConnectWalk({ walk, offered, onSkip, onScan, onClose }: ConnectWalkProps) {
  // Both lists are mounted together, and their own classes hide one or the other by window width.
  // The kinds exclude one another, so one block shows at a time. A walk that is through with
  // nothing offered gets a spinner without a skip button, as no account is current; the parent's
  // effect closes the dialog from there. The step is keyed by provider, so going from one account
  // to the next remounts it and carries over no state of the previous connect flow.
  return (
    <SidePanelLayout
      side={
        <>
          <WalkSideList walk={walk} />
          <WalkTopStrip walk={walk} />
        </>
      }
    >
      <div className="m-auto flex w-full max-w-80 flex-col gap-6 py-4">
        {walk.kind === "through" && offered.length > 0 && (
          <FirstScanOffer providers={offered} onStarted={onScan} onLater={onClose} />
        )}
        {walk.kind === "through" && offered.length === 0 && <WalkLoading />}
        {walk.kind === "loading" && <WalkLoading onSkip={() => onSkip(walk.current)} />}
        {walk.kind === "walking" && (
          <WalkProviderStep key={walk.current} provider={walk.current} onSkip={() => onSkip(walk.current)} />
        )}
      </div>
    </SidePanelLayout>
  );
}

interface WalkProviderStepProps {
  provider: IntegrationProviderId;
  onSkip: () => void;
}

function WalkProviderStep({ provider, onSkip }: WalkProviderStepProps) {
  const { t } = useTranslation("onboarding");
  const { t: catalogue } = useTranslation("integrations");
  // The remount per provider gives each step a fresh ref, so the focus goes to the new account's
  // heading. The heading needs its tabIndex of -1 to take focus from script while staying out of
  // the Tab order.
  const titleRef = useAutoFocusRef<HTMLHeadingElement>();
  return (
    <>
      <div className="flex flex-col items-center gap-3 text-center">
        <ProviderMark providerId={provider} className="size-16 rounded-2xl" iconClassName="size-8" />
        <DialogTitle ref={titleRef} tabIndex={-1} className="text-dialog-hero outline-none">
          {catalogue(`providers.${provider}.name`)}
        </DialogTitle>
        {!isScanned(provider) && <NotScannedBadge />}
      </div>
      <InlineConnectFlow provider={provider} skipLabel={t("connect.walk.skip")} onSkip={onSkip} />
    </>
  );
}

/**
 * The title is visually hidden but still names the dialog for screen readers while only a spinner
 * shows. Without a callback there is no skip button.
 */
function WalkLoading({ onSkip }: { onSkip?: () => void }) {
  const { t } = useTranslation("onboarding");
  return (
    <>
      <DialogTitle className="sr-only">{t("connect.walk.label")}</DialogTitle>
      <Spinner className="size-6 self-center text-muted" />
      {onSkip && (
        <Button variant="ghost" className="w-full text-muted" onClick={onSkip}>
          {t("connect.walk.skip")}
        </Button>
      )}
    </>
  );
}
