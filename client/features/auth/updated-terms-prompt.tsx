/*
 * Puts a prompt over the app while the profile calls for consent in a dialog. A hook gathers the
 * state, and the component draws the same content in a dialog or, on phones, in a sheet from the
 * bottom. The prompt has no open state of its own: it follows the profile and goes away once that
 * no longer asks for consent.
 */
import { ArrowUpRight } from "lucide-react";
import { legalPageUrl, termsEffectiveDate } from "~/client/api/legal-links";
import { useMe } from "~/client/api/me";
import { formatIsoDate } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { rtlMirrorClass } from "~/client/ui/classes";
import { Dialog, DialogContent, DialogDescription, DialogTitle } from "~/client/ui/dialog";
import { Sheet, SheetContent } from "~/client/ui/sheet";
import { useSidebarTier } from "~/client/ui/use-sidebar-tier";
import { AuthAnchor } from "./card/auth-links";
import { consentPromptKind } from "./landing";
import { ConsentForm, ConsentSignOutButton } from "./terms/consent-form";
import { type TermsConsent, useTermsConsent } from "./terms/use-terms-consent";

/**
 * The fields for drawing exist only on the open state, so the status must be checked before they
 * are read.
 */
type UpdatedTermsPromptState =
  | { status: "closed" }
  | {
      status: "open";
      variant: "dialog" | "sheet";
      consent: TermsConsent;
      effectiveDate: string;
      termsUrl: string;
    };

/**
 * A function and not a constant, so that the date is formatted on each render of the open prompt
 * and not once when the module loads.
 */
const formatTermsDate = (): string => formatIsoDate(termsEffectiveDate);

function useUpdatedTermsPrompt(): UpdatedTermsPromptState {
  const { data: profile } = useMe();
  const { language } = useTranslation("auth");
  const tier = useSidebarTier();
  const consent = useTermsConsent();
  // This return has to stay below the hooks, which must run in the same order on every render. A
  // profile that has not loaded yet counts as closed, so the prompt does not flash up before it is
  // known to be needed.
  if (!profile || consentPromptKind(profile) !== "dialog") return { status: "closed" };
  return {
    status: "open",
    variant: tier === "phone" ? "sheet" : "dialog",
    consent,
    effectiveDate: formatTermsDate(),
    termsUrl: legalPageUrl("terms", language),
  };
}

/**
 * Cancelling the event keeps the dialog or sheet from closing on Escape or on a press outside.
 */
const stayOpen = (event: Event) => event.preventDefault();
/** Only consent or a sign-out lead on. */
const withoutWayRound = {
  "data-back-leaves": true,
  showCloseButton: false,
  onEscapeKeyDown: stayOpen,
  onInteractOutside: stayOpen,
};

/** Asks everybody who uses the app to accept terms that have changed. */
export function UpdatedTermsPrompt() {
  const { t } = useTranslation("auth");
  const prompt = useUpdatedTermsPrompt();
  if (prompt.status === "closed") return null;
  const { variant, consent, effectiveDate, termsUrl } = prompt;
  const content = (
    <>
      <header className="flex flex-col items-center gap-1.5 text-center">
        <DialogTitle className="text-dialog-hero">{t("consent.updatedTitle")}</DialogTitle>
        <TermsUpdateHeading effectiveDate={effectiveDate} termsUrl={termsUrl} />
      </header>
      <ConsentForm consent={consent} />
      <ConsentSignOutButton consent={consent} />
    </>
  );
  // Open is fixed and no change handler is given, so these parts cannot close by themselves. A
  // change of tier swaps one for the other, which mounts the content anew.
  return variant === "dialog" ? (
    <Dialog open>
      <DialogContent {...withoutWayRound} className="max-w-dialog-consent">
        <div className="flex flex-col gap-6 p-2">{content}</div>
      </DialogContent>
    </Dialog>
  ) : (
    <Sheet open>
      <SheetContent {...withoutWayRound} side="bottom">
        {content}
      </SheetContent>
    </Sheet>
  );
}

/**
 * The link opens in a new tab, so the prompt is still there when the user has read what changed.
 */
function TermsUpdateHeading({ effectiveDate, termsUrl }: { effectiveDate: string; termsUrl: string }) {
  const { t } = useTranslation("auth");
  return (
    <DialogDescription className="flex flex-wrap items-center justify-center gap-x-2">
      <span>{t("consent.inEffect", { date: effectiveDate })}</span>
      <span aria-hidden="true">·</span>
      <AuthAnchor
        href={termsUrl}
        target="_blank"
        rel="noreferrer"
        className="inline-flex items-center gap-0.5"
      >
        {t("consent.whatChanged")}
        <ArrowUpRight aria-hidden="true" className={`size-3.5 ${rtlMirrorClass}`} />
      </AuthAnchor>
    </DialogDescription>
  );
}
