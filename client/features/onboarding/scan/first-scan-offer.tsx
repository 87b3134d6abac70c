/*
 * Asks whether the accounts just connected should be scanned, and starts the scan on a yes. The
 * start button runs the mutation, and the parent hears `onStarted` once that has succeeded; on an
 * error the offer stays, with the message above the buttons so that the user can try again.
 * Declining calls `onLater` and sends nothing to the server.
 */
import { Check } from "lucide-react";
import { errorMessageKey } from "~/client/api/error-texts";
import { ProviderMark } from "~/client/features/connections/provider-mark";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { DialogTitle } from "~/client/ui/dialog";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { ONBOARDING_SCAN_DAYS, type ScannedProvider } from "../connect/onboarding-providers";
import { useStartFirstScan } from "./first-scan-api";

interface FirstScanOfferProps {
  providers: readonly ScannedProvider[];
  /**
   * Called after the server has accepted the start, not on the click.
   */
  onStarted: () => void;
  onLater: () => void;
}

/** Offers to look through what was just connected. */
export function FirstScanOffer({ providers, onStarted, onLater }: FirstScanOfferProps) {
  const { t } = useTranslation("onboarding");
  // The heading takes the focus, so it carries `tabIndex={-1}`: a heading can't be focused by
  // script without it, and -1 keeps it out of the tab order.
  const titleRef = useAutoFocusRef<HTMLHeadingElement>();
  const { mutate, isPending, error } = useStartFirstScan({ mutation: { onSuccess: onStarted } });
  // One value fills both the title and the button, so the two name the same span.
  const days = ONBOARDING_SCAN_DAYS;
  return (
    <>
      <ul className="flex justify-center gap-3">
        {providers.map((provider) => (
          <li key={provider} className="relative">
            <ProviderMark providerId={provider} className="size-12 rounded-xl" iconClassName="size-6" />
            <span className="sr-only">{t(`connect.scan.source.${provider}`)}</span>
            <span className="absolute -end-1 -bottom-1 rounded-full bg-feed-status-done p-0.5 text-surface-raised ring-2 ring-surface-raised">
              <Check aria-hidden strokeWidth={3} className="size-3" />
            </span>
          </li>
        ))}
      </ul>
      <DialogTitle ref={titleRef} tabIndex={-1} className="text-center text-dialog-hero outline-none">
        {t("connect.offer.title", { days })}
      </DialogTitle>
      <div className="flex flex-col gap-3">
        <FormAlert message={error && t(errorMessageKey(error))} />
        <Button size="lg" className="w-full" busy={isPending} onClick={() => mutate()}>
          {t("connect.offer.start", { days })}
        </Button>
        <Button variant="ghost" className="w-full text-muted" onClick={onLater}>
          {t("connect.offer.later")}
        </Button>
      </div>
    </>
  );
}
