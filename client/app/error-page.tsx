import { type ErrorComponentProps, useRouter } from "@tanstack/react-router";
import { useEffect, useEffectEvent } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { onServiceBack } from "~/client/base/outage";
import { AuthFrame } from "~/client/features/auth/auth-layout";
import { useTranslation } from "~/client/i18n/use-translation";
import { reportError } from "~/client/platform/report-error";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";

/**
 * Stands in place of a screen that could not be opened. Trying again runs its guards and loaders anew, which also happens
 * by itself: when the service is back after an outage, and when the user turns to the page again.
 */
export function RouteErrorPage({ error, reset }: ErrorComponentProps) {
  const { t } = useTranslation("errors");
  const router = useRouter();

  function tryAgain(): void {
    reset();
    void router.invalidate();
  }
  const tryUnasked = useEffectEvent(tryAgain);
  useEffect(() => {
    const tryWhenShown = () => document.hidden || tryUnasked();
    addEventListener("visibilitychange", tryWhenShown);
    const stopWaiting = onServiceBack(() => tryUnasked());
    return () => {
      removeEventListener("visibilitychange", tryWhenShown);
      stopWaiting();
    };
  }, []);

  useEffect(() => {
    console.error("route error", error);
    reportError(error);
  }, [error]);

  return (
    <section className="m-auto flex flex-col items-center gap-3 p-8 text-center">
      <BrandEyesMark motion="search" className="glow-mark-sm mb-3 w-20 text-brand-mark" />
      <h1 className="font-brand text-screen-title">{t("errorPage.title")}</h1>
      <p className="max-w-prose text-muted">{t(errorMessageKey(error))}</p>
      <Button className="mt-4" onClick={tryAgain}>
        {t("errorPage.reset")}
      </Button>
    </section>
  );
}

/** The same where no layout stands around it, as when the start could not reach the service. */
export function FramedErrorPage(props: ErrorComponentProps) {
  return (
    <AuthFrame>
      <RouteErrorPage {...props} />
    </AuthFrame>
  );
}
