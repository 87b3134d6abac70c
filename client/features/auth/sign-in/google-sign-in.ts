import { useEffect, useRef, useState } from "react";
import type { z } from "zod";
import { authAuthorize } from "~/client/api/auth";
import { isApiError } from "~/client/api/errors";
import { apiBaseUrl, parseAddress } from "~/client/api/transport";
import type { SocialProvider } from "~/client/api/value-sets";
import { toast } from "~/client/base/toast";
import { translate } from "~/client/i18n/i18n";
import { isDesktopShell } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import {
  clearSocialCircleInvite,
  createSocialReturnNonce,
  markSocialCircleInvite,
  storeSocialReturnRedirect,
} from "../social-return";

interface OAuthStart {
  inviteCode?: string;
  circleInvite?: string;
  remember?: boolean;
  returnTo?: string;
}

/** Prepares the way back and gives the address at which the provider's sign-in begins. */
async function startOAuthSignIn(
  provider: z.infer<typeof SocialProvider>,
  { inviteCode, circleInvite, remember = true, returnTo }: OAuthStart,
): Promise<string> {
  storeSocialReturnRedirect(returnTo);
  const { authorize_url } = await authAuthorize({
    provider,
    platform: "web",
    return_as: "code",
    return_nonce: createSocialReturnNonce(),
    remember,
    return_origin: location.origin,
    invite_code: inviteCode,
    circle_invite: circleInvite,
  });
  if (circleInvite) markSocialCircleInvite();
  else clearSocialCircleInvite();
  return checkedSignInAddress(authorize_url);
}

/** A provider's pages are reached by https; only the API's own origin may differ. */
function checkedSignInAddress(text: string): string {
  const address = parseAddress(text);
  const isTrusted = address?.protocol === "https:" || address?.origin === apiBaseUrl();
  if (!isTrusted) throw new Error("the service named no safe address for the sign-in");
  return text;
}

export interface GoogleSignInOptions extends Omit<OAuthStart, "inviteCode"> {
  /** Gives the invite code of a sign-up, or null to stay on the page. */
  getInviteCode?: () => Promise<string | null>;
  /** Runs just before the browser leaves. */
  beforeLeave?: () => void;
}

type GoogleSignInStatus =
  { status: "idle" | "pending" | "unavailable" } | { status: "error"; message: string };

export function useGoogleSignIn() {
  const [status, setStatus] = useState<GoogleSignInStatus>(() => ({
    status: isDesktopShell() ? "unavailable" : "idle",
  }));
  const isStarting = useRef(false);

  // The browser may keep this page while the user is at the provider, and show it again when they turn back.
  useEffect(() => {
    const startAfresh = ({ persisted }: PageTransitionEvent) => {
      if (!persisted) return;
      isStarting.current = false;
      setStatus((last) => (last.status === "pending" ? { status: "idle" } : last));
    };
    window.addEventListener("pageshow", startAfresh);
    return () => window.removeEventListener("pageshow", startAfresh);
  }, []);

  async function signIn({ getInviteCode, beforeLeave, ...start }: GoogleSignInOptions): Promise<void> {
    if (isStarting.current || status.status === "unavailable") return;
    const inviteCode = await getInviteCode?.();
    if (inviteCode === null || isStarting.current) return;
    isStarting.current = true;
    setStatus({ status: "pending" });
    beforeLeave?.();
    try {
      location.assign(await startOAuthSignIn("google", { ...start, inviteCode }));
    } catch (error) {
      isStarting.current = false;
      setStatus(failedStart(error));
    }
  }

  return { status, signIn };
}

function failedStart(error: unknown): GoogleSignInStatus {
  // The service offers no sign-in with Google.
  if (isApiError(error) && error.status === 409) return { status: "unavailable" };
  reportError(error);
  const message = translate("auth:google.failed");
  toast.error(message);
  return { status: "error", message };
}
