import { useNavigate, useRouter } from "@tanstack/react-router";
import { useEffect } from "react";
import { meQueryKey } from "~/client/api/me";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { listenSessionEvents } from "~/client/api/session/shared-session";
import { takeResetDeepLink } from "~/client/api/session/start-address";
import { checkSessionEncryption, startSessionWriter } from "~/client/api/session/writer";
import { authRoutes } from "~/client/base/paths";
import { queryClient } from "~/client/base/query-cache";
import { AuthSessionStore } from "~/client/base/session";
import { toast } from "~/client/base/toast";
import { translate } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import {
  markDeepLinksReady,
  markDeepLinksUnready,
  onDeepLinkReceived,
  onUpdaterStatus,
  readUpdaterStatus,
  requestUpdateInstall,
  sendTrayLabels,
} from "~/client/platform/desktop";
import { reportError } from "~/client/platform/report-error";

/** A call to the desktop that the page works without. */
const ignore = () => undefined;

export function useSessionWriter(): void {
  useEffect(() => {
    startSessionWriter();
    void checkSessionEncryption();
  }, []);
}

/** The service refused something until the address is verified: the user is taken there. */
export function useVerifyEmailRedirect(): void {
  const isRequired = AuthSessionStore((state) => state.emailVerificationRequired);
  const navigate = useNavigate();
  useEffect(() => {
    if (!isRequired) return;
    AuthSessionStore.getState().setEmailVerificationRequired(false);
    // The page opens by the cached profile, which may say that the address is still verified.
    const refreshed = queryClient.refetchQueries({ queryKey: meQueryKey() });
    void refreshed.then(() => navigate({ to: authRoutes.verifyEmail }));
  }, [isRequired, navigate]);
}

export function useDesktopDeepLinks(): void {
  const navigate = useNavigate();
  useEffect(() => {
    if (!isDesktopShell()) return;
    const unsubscribe = onDeepLinkReceived((link) => {
      takeResetDeepLink(link);
      void navigate({ to: link.route });
    });
    markDeepLinksReady().catch(reportError);
    return () => {
      unsubscribe();
      markDeepLinksUnready().catch(ignore);
    };
  }, [navigate]);
}

/** Whoever signs out, or in again, in one tab does so in all of them. */
export function useSessionEvents(): void {
  const router = useRouter();
  useEffect(
    () =>
      listenSessionEvents({
        onLeft: () => void router.navigate({ to: authRoutes.login, replace: true }),
        // A sign-in page that waits for them goes on.
        onReturned: () => {
          restoreBrowserSession()
            .then(() => router.invalidate())
            .catch(reportError);
        },
      }),
    [router],
  );
}

/** Offers the restart once for each version that is ready. */
export function useUpdateReadyToast(): void {
  useEffect(() => {
    if (!isDesktopShell()) return;
    let announced: string | undefined;
    const announce = (status: Awaited<ReturnType<typeof readUpdaterStatus>>) => {
      if (status.state !== "ready" || status.version === announced) return;
      announced = status.version;
      toast(translate("common:update.ready", { version: status.version }), {
        id: "desktop-update",
        duration: Number.POSITIVE_INFINITY,
        action: {
          label: translate("common:update.restart"),
          onClick: () => void requestUpdateInstall().catch(reportError),
        },
      });
    };
    const unsubscribe = onUpdaterStatus(announce);
    readUpdaterStatus().then(announce, ignore);
    return unsubscribe;
  }, []);
}

/** The tray's menu speaks the chosen language. */
export function useTrayLabels(): void {
  const { t } = useTranslation("common");
  useEffect(() => {
    if (!isDesktopShell()) return;
    const labels = { quickCapture: t("tray.quickCapture"), open: t("tray.open"), quit: t("tray.quit") };
    sendTrayLabels(labels).catch(ignore);
  }, [t]);
}
