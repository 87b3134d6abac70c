import { type ErrorComponentProps, useRouter } from "@tanstack/react-router";
import { useEffect } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { AuthFrame } from "~/client/features/auth/auth-layout";
import { useTranslation } from "~/client/i18n/use-translation";
import { reportError } from "~/client/platform/report-error";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";

/** Stands in place of a screen that could not be opened. Trying again runs its guards and loaders anew. */
export function RouteErrorPage({ error, reset }: ErrorComponentProps) {
  const { t } = useTranslation("errors");
  const router = useRouter();

  useEffect(() => {
    console.error("route error", error);
    reportError(error);
  }, [error]);

  return (
    <section className="m-auto flex flex-col items-center gap-3 p-8 text-center">
      <BrandEyesMark motion="search" className="glow-mark-sm mb-3 w-20 text-brand-mark" />
      <h1 className="font-brand text-screen-title">{t("errorPage.title")}</h1>
      <p className="max-w-prose text-muted">{t(errorMessageKey(error))}</p>
      <Button
        className="mt-4"
        onClick={() => {
          reset();
          void router.invalidate();
        }}
      >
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
