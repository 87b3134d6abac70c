/*
 * Tells the user that an address leads nowhere and offers a way home. The kind of host picks the
 * description, the button's text and its target alike, so the three always fit together.
 */
import { Link } from "@tanstack/react-router";
import { type AppHostKind, appHostKind } from "~/client/base/host";
import { appHomePath, dashboardPath, miniAppHomePath } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { AmbientBackground } from "~/client/ui/ambient-background";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";

/**
 * The `Record` type demands a home for each kind of host, so a new kind doesn't compile until it
 * has one here.
 */
const homes: Record<AppHostKind, string> = { chat: appHomePath, admin: dashboardPath, tg: miniAppHomePath };

export function NotFoundPage() {
  const { t } = useTranslation("errors");
  // For "tg", the button reads `notFoundPage.tg.home` and leads to `miniAppHomePath`.
  const host = appHostKind();
  return (
    <main className="relative flex min-h-dvh flex-col items-center justify-center gap-4 overflow-hidden p-8 text-center">
      <AmbientBackground variant="auth" />
      <BrandEyesMark motion="search" className="glow-mark-sm relative h-auto w-20 text-brand-mark" />
      <p className="relative font-brand text-5xl">{t("notFoundPage.code")}</p>
      <h1 className="relative font-brand text-screen-title">{t("notFoundPage.title")}</h1>
      <p className="relative max-w-prose text-muted">{t(`notFoundPage.${host}.description`)}</p>
      <Button asChild size="lg" className="relative mt-4 rounded-full">
        <Link to={homes[host]}>{t(`notFoundPage.${host}.home`)}</Link>
      </Button>
    </main>
  );
}
