import { useState } from "react";
import { type ConsentAccount, consentAccountSummary } from "~/client/api/consent-account";
import { type Profile, useAcceptTerms, useMe } from "~/client/api/me";
import { showFailure } from "~/client/api/notices";
import { AuthSessionStore } from "~/client/stores/session";
import { useSignOut } from "../use-sign-out";

export interface TermsConsent {
  /** Null until the profile is there. */
  account: ConsentAccount | null;
  ticked: boolean;
  setTicked: (ticked: boolean) => void;
  accepting: boolean;
  canAccept: boolean;
  accept: () => void;
  signingOut: boolean;
  signOut: () => Promise<void>;
}

/** The consent to the terms of the account that is signed in. The answer is the profile as it then stands. */
export function useTermsConsent(onAccepted?: (profile: Profile) => void): TermsConsent {
  const { data: profile } = useMe();
  const authMethod = AuthSessionStore((state) => state.authMethod);
  const [ticked, setTicked] = useState(false);
  const { status, signOut } = useSignOut();
  const { mutate, isPending: accepting } = useAcceptTerms({
    mutation: { onSuccess: onAccepted, onError: (error) => showFailure(error) },
  });
  const canAccept = ticked && !accepting;
  return {
    account: profile ? consentAccountSummary(profile, authMethod) : null,
    ticked,
    setTicked,
    accepting,
    canAccept,
    accept: () => {
      if (canAccept) mutate({ accepted: true });
    },
    signingOut: status === "signing-out",
    signOut,
  };
}
