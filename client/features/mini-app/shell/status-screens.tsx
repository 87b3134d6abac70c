/*
 * The screens shown when the tabs can't be: opened outside Telegram, no linked account, or a
 * failed sign-in. Each fills the same centred layout with its texts and with buttons for what can
 * be done next. For a failure, the reason is looked up in MINI_APP_FAILURES, which yields both the
 * text to show and the action to offer.
 */
import type { ReactNode } from "react";
import { telegramBotUrl } from "~/client/base/build-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { AmbientBackground } from "~/client/ui/ambient-background";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import { retryMiniAppSignIn } from "../session/sign-in";
import { MINI_APP_FAILURES, type MiniAppFailureReason } from "../session/sign-in-failure";
import { closeMiniApp, fullAppUrl, openFullApp } from "../telegram/full-app";

interface MiniAppStatusScreenProps {
  title: string;
  body?: string;
  /** What one can do about it. */
  children: ReactNode;
}

/** Stands in place of the tabs while there is no session. */
function MiniAppStatusScreen({ title, body, children }: MiniAppStatusScreenProps) {
  return (
    <main className="relative isolate flex min-h-dvh flex-col items-center justify-center gap-3 overflow-hidden bg-surface-app p-6 text-center">
      <AmbientBackground variant="auth" className="-z-10 mask-t-from-60%" />
      <BrandEyesMark className="glow-mark-sm mb-3 w-20 text-brand-mark" />
      <h1 className="max-w-sm text-balance font-brand font-medium text-panel-title">{title}</h1>
      {body && <p className="max-w-sm text-pretty text-muted">{body}</p>}
      <div className="mt-4 flex flex-wrap justify-center gap-2">{children}</div>
    </main>
  );
}

/**
 * Uses plain links where the other screens call openFullApp: that one posts a message to the
 * Telegram client, and without a client around the page nothing would be sent. fullAppUrl leaves
 * an absolute address as it is and resolves a path such as "/" against the full application.
 */
export function MiniAppOutsideScreen() {
  const { t } = useTranslation("miniApp");
  return (
    <MiniAppStatusScreen title={t("outside.message")}>
      <Button asChild>
        <a href={fullAppUrl(telegramBotUrl)} rel="noopener noreferrer">
          {t("outside.openBot")}
        </a>
      </Button>
      <Button asChild variant="secondary">
        <a href={fullAppUrl("/")}>{t("outside.openWeb")}</a>
      </Button>
    </MiniAppStatusScreen>
  );
}

export function MiniAppNotLinkedScreen() {
  const { t } = useTranslation("miniApp");
  return (
    <MiniAppStatusScreen title={t("notLinked.title")} body={t("notLinked.body")}>
      <Button onClick={() => openFullApp()}>{t("notLinked.open")}</Button>
    </MiniAppStatusScreen>
  );
}

/**
 * The keys are the possible values of a failure's action. The same value also picks the button's
 * label, so a new action needs an entry here and a text under "failed".
 */
const waysOut = { close: closeMiniApp, retry: retryMiniAppSignIn };

export function MiniAppFailedScreen({ reason }: { reason: MiniAppFailureReason }) {
  const { t } = useTranslation("miniApp");
  // With the action "retry", for example, the button is labelled from "failed.retry" and calls
  // retryMiniAppSignIn; title and body come from the separate text key.
  const { text, action } = MINI_APP_FAILURES[reason];
  return (
    <MiniAppStatusScreen title={t(`failed.${text}.title`)} body={t(`failed.${text}.body`)}>
      <Button onClick={() => void waysOut[action]()}>{t(`failed.${action}`)}</Button>
    </MiniAppStatusScreen>
  );
}
