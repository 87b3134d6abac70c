import { useNavigate } from "@tanstack/react-router";
import { useRef, useState } from "react";
import { signOutForReauth } from "~/client/api/session/sign-out";
import { authRoutes } from "~/client/base/paths";
import { reportError } from "~/client/platform/report-error";

/** Ends the session of this device only, so that the user can prove afresh who they are. */
export function useSignInAgain() {
  const navigate = useNavigate();
  const [pending, setPending] = useState(false);
  const isStarted = useRef(false);

  async function signInAgain(): Promise<void> {
    if (isStarted.current) return;
    isStarted.current = true;
    setPending(true);
    await signOutForReauth().catch(reportError);
    await navigate({ to: authRoutes.login, replace: true });
  }

  return { pending, signInAgain };
}
