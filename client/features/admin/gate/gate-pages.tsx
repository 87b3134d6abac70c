/*
 * Draws the gate's two plain screens: the wait while the service is asked, and the failure with a
 * way to retry and a way out. Neither holds state or asks for anything itself. The flags and
 * handlers of the second carry the same names as the "error" state of useAdminSurfaceState.
 */
import { AuthFrame } from "~/client/features/auth/auth-layout";
import { AuthWaiting } from "~/client/features/auth/auth-waiting";
import { useTranslation } from "~/client/i18n/use-translation";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";

/** While the service is asked who stands at the gate. */
export function AdminSurfaceChecking() {
  const { t } = useTranslation("admin");
  return (
    <AuthFrame>
      <AuthWaiting label={t("surfaceGate.checking")} />
    </AuthFrame>
  );
}

interface AdminSurfaceErrorProps {
  /**
   * In useAdminSurfaceState this is the query's isFetching, so a refetch that began elsewhere
   * makes the button busy as well.
   */
  retrying: boolean;
  onRetry: () => void;
  signingOut: boolean;
  /**
   * Goes by way of useSignOut there, not adminSignOut, which is kept for accounts refused as
   * "not-admin".
   */
  onSignOut: () => void;
}

/** The service can't say who stands at the gate. */
export function AdminSurfaceError({ retrying, onRetry, signingOut, onSignOut }: AdminSurfaceErrorProps) {
  const { t } = useTranslation("admin");
  return (
    <AuthFrame>
      <section className="flex flex-col items-center gap-3 p-8 text-center">
        <BrandEyesMark motion="search" className="glow-mark-sm mb-3 w-20 text-brand-mark" />
        <h1 className="font-brand text-screen-title">{t("surfaceGate.errorTitle")}</h1>
        <p className="max-w-prose text-balance text-muted">{t("surfaceGate.errorBody")}</p>
        <div className="mt-4 flex flex-wrap justify-center gap-2">
          <Button busy={retrying} onClick={onRetry}>
            {t("surfaceGate.retry")}
          </Button>
          <Button variant="outline" busy={signingOut} onClick={onSignOut}>
            {t("surfaceGate.signOut")}
          </Button>
        </div>
      </section>
    </AuthFrame>
  );
}
