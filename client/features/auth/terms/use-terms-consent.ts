import { z } from "zod";
import { acceptedTermsSchema } from "~/client/api/account-forms";
import { consentAccountSummary } from "~/client/api/consent-account";
import { type Profile, useAcceptTerms, useMe } from "~/client/api/me";
import { useSubmission } from "~/client/shared/use-submission";
import { AuthSessionStore } from "~/client/stores/session";
import { useSchemaForm } from "~/client/ui/schema-form";
import { useSignOut } from "../use-sign-out";

const consentSchema = z.object({ acceptedTerms: acceptedTermsSchema });

export type TermsConsent = ReturnType<typeof useTermsConsent>;

/** The consent to the terms of the account that is signed in. The answer is the profile as it then stands. */
export function useTermsConsent(onAccepted?: (profile: Profile) => unknown) {
  const { data: profile } = useMe();
  const authMethod = AuthSessionStore((state) => state.authMethod);
  const { status, signOut } = useSignOut();
  const form = useSchemaForm(consentSchema, { defaultValues: { acceptedTerms: false } });
  const { mutateAsync } = useAcceptTerms();
  const { submit, errorKey, waitSeconds } = useSubmission(() => mutateAsync({ accepted: true }), onAccepted);
  return {
    /** Null until the profile is there. */
    account: profile ? consentAccountSummary(profile, authMethod) : null,
    form,
    accept: form.handleSubmit(submit),
    errorKey,
    waitSeconds,
    signingOut: status === "signing-out",
    signOut,
  };
}
