import { useNavigate } from "@tanstack/react-router";
import { useRef, useState } from "react";
import { showNotice } from "~/client/api/notices";
import { type SignOutOptions, signOutEverywhereOnce } from "~/client/api/session/sign-out";
import { authRoutes } from "~/client/base/paths";
import { sessionTransport } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import { finishDeeds } from "~/client/shared/delayed-deeds";

const longestFarewellMs = 1000;

interface SignOut {
  status: "idle" | "signing-out";
  signOut: () => Promise<void>;
}

/**
 * Signs the user out and leads to the sign-in page. The session is gone here at once, so the page changes at once
 * too: whoever goes on from there is not called back when the service has answered.
 */
export function useSignOut(options?: SignOutOptions): SignOut {
  const navigate = useNavigate();
  const [status, setStatus] = useState<SignOut["status"]>("idle");
  const running = useRef<Promise<void> | null>(null);

  async function run(): Promise<void> {
    setStatus("signing-out");
    // What the user removed a moment ago is removed for good, but nobody waits long for that.
    await Promise.race([finishDeeds(), new Promise((resolve) => setTimeout(resolve, longestFarewellMs))]);
    const ended = endSession(options).catch(reportError);
    await navigate({ to: authRoutes.login, replace: true });
    await ended;
    setStatus("idle");
    running.current = null;
  }

  return {
    status,
    signOut: () => {
      running.current ??= run();
      return running.current;
    },
  };
}

async function endSession(options?: SignOutOptions): Promise<void> {
  const { revocation } = await signOutEverywhereOnce(options);
  if (revocation !== "failed" || sessionTransport() !== "cookie") return;
  // The browser still holds the cookie. The next start of the page ends it.
  await showNotice("error", "auth:session.signOutCleanupFailed");
}
