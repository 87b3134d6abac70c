/*
 * Turns a set-up that could not start into a notice and one button that leads on. The kind of the
 * failure picks both: wait and retry, close, sign in again, or retry at once. The notice takes the
 * focus, and the actions themselves belong to the caller.
 */
import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { retryInUnit } from "~/client/shared/step-up/two-factor";
import { Button, type ButtonProps } from "~/client/ui/button";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";
import type { EnrolmentStartFailure } from "./enrolment-failure";
import { FocusedNotice } from "./focused-notice";

interface TwoFactorStartFailurePanelProps {
  failure: EnrolmentStartFailure;
  onClose: () => void;
  onRetry: () => void;
  onSignInAgain: () => void;
  signingIn: boolean;
}

/** Why no set-up could begin, and what helps. */
export function TwoFactorStartFailurePanel({
  failure,
  onClose,
  onRetry,
  onSignInAgain,
  signingIn,
}: TwoFactorStartFailurePanelProps) {
  const { t } = useTranslation("auth");
  // The cases cover the whole union, so there is no default. A new kind of failure needs its own
  // case here.
  switch (failure.kind) {
    case "rate-limited":
      return <RateLimitedStart retryAt={failure.retryAt} onRetry={onRetry} />;
    case "email-unverified":
      return (
        <Panel notice={<FocusedNotice tone="neutral">{t("errors:api.mfaEmailUnverified")}</FocusedNotice>}>
          <WayOn onClick={onClose}>{t("twoFactorSetup.close")}</WayOn>
        </Panel>
      );
    case "reauth":
      return (
        <Panel notice={<FocusedNotice tone="neutral">{t("errors:api.mfaReauthRequired")}</FocusedNotice>}>
          <WayOn busy={signingIn} onClick={onSignInAgain}>
            {t("twoFactor.signInAgain")}
          </WayOn>
        </Panel>
      );
    // Here the text comes with the failure, while the other kinds have fixed texts.
    case "failed":
      return (
        <Panel notice={<FocusedNotice tone="danger">{t(failure.messageKey)}</FocusedNotice>}>
          <WayOn onClick={onRetry}>{t("twoFactor.retry")}</WayOn>
        </Panel>
      );
  }
}

/**
 * A component of its own, because the countdown is a hook and hooks may not be called in just one
 * case of a switch.
 */
function RateLimitedStart({ retryAt, onRetry }: { retryAt: number | null; onRetry: () => void }) {
  const { t } = useTranslation("auth");
  const waitSeconds = useSecondsLeft(retryAt);
  const wait = retryInUnit(waitSeconds);
  const notice = retryAt === null ? t("twoFactor.rateLimitedUnknown") : t("twoFactor.rateLimited");
  // With 30 seconds left the button is disabled and its label tells the wait. At 0 the same button
  // is enabled and offers the retry, which does not start by itself.
  return (
    <Panel notice={<FocusedNotice tone="danger">{notice}</FocusedNotice>}>
      <WayOn disabled={waitSeconds > 0} onClick={onRetry}>
        {waitSeconds > 0 ? t(wait.key, { count: wait.count }) : t("twoFactor.retry")}
      </WayOn>
    </Panel>
  );
}

function Panel({ notice, children }: { notice: ReactNode; children: ReactNode }) {
  return (
    <div className="flex flex-col gap-5">
      {notice}
      {children}
    </div>
  );
}

/**
 * The props are spread last, so a className given here would replace the full width and not add to
 * it.
 */
function WayOn(props: ButtonProps) {
  return <Button size="lg" className="w-full" {...props} />;
}
