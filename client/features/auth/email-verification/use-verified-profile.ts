import { useEffect } from "react";
import { type Profile, useMe } from "~/client/api/me";
import { clearParkedVerificationCode } from "~/client/api/session/start-address";
import { AuthSessionStore } from "~/client/base/session";

const PROFILE_POLL_MS = 5000;

/** The user's profile, watched until its address is verified, be it here or by the mailed link elsewhere. */
export function useVerifiedProfile(isSignedIn: boolean): Profile | undefined {
  const { data: profile } = useMe({
    query: {
      enabled: isSignedIn,
      refetchInterval: ({ state }) => (state.data?.email_verified ? false : PROFILE_POLL_MS),
      refetchOnWindowFocus: ({ state }) => (state.data?.email_verified ? false : "always"),
    },
  });
  const isVerified = profile?.email_verified;
  useEffect(() => {
    if (!isVerified) return;
    clearParkedVerificationCode();
    AuthSessionStore.getState().setEmailVerificationRequired(false);
  }, [isVerified]);
  return profile;
}
