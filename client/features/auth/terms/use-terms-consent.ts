import { z } from "zod";
import { type Profile, useAcceptTerms, useMe } from "~/client/api/me";
import { type AuthMethod, AuthSessionStore } from "~/client/base/session";
import { acceptedTermsSchema } from "~/client/shared/account-forms";
import { refusalByNotice, useSubmission } from "~/client/shared/use-submission";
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
  const { submit, waitSeconds } = useSubmission(
    () => mutateAsync({ accepted: true }),
    onAccepted,
    refusalByNotice,
  );
  return {
    /** Null until the profile is there. */
    account: profile ? consentAccountSummary(profile, authMethod) : null,
    form,
    accept: form.handleSubmit(submit),
    waitSeconds,
    signingOut: status === "signing-out",
    signOut,
  };
}

export interface ConsentAccount {
  email: string;
  /** Stands for the account's picture. */
  initial: string;
  /** Whether the account is entered through Google. */
  google: boolean;
}

/** What the consent screen shows of the account that is about to accept the terms. */
function consentAccountSummary(
  { email, display_name, has_password }: Profile,
  method: AuthMethod | null,
): ConsentAccount {
  const [initial = ""] = display_name?.trim() || email;
  return { email, initial: initial.toUpperCase(), google: !has_password || method === "google" };
}
