import { type ErrorComponentProps, useRouter } from "@tanstack/react-router";
import { useEffect } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { useTranslation } from "~/client/i18n/use-translation";
import { reportError } from "~/client/platform/report-error";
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
    <section className="flex min-h-dvh flex-col items-center justify-center gap-3 p-8 text-center">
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
