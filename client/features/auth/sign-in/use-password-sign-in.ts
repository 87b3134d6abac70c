import { useMutation } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { z } from "zod";
import { errorMessageKey } from "~/client/api/error-texts";
import { isApiError } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";
import { emailFieldSchema, passwordRequiredSchema } from "~/client/shared/account-forms";
import { useSubmission } from "~/client/shared/use-submission";
import { useSchemaForm } from "~/client/ui/schema-form";
import { signInWithPassword } from "./password-sign-in";

const signInSchema = z.object({ email: emailFieldSchema, password: passwordRequiredSchema });
type SignInForm = z.infer<typeof signInSchema>;

interface PasswordSignInOptions {
  beforeSignIn: () => void;
  /** Leads on into the app; the form stays busy until it is left. */
  onSignedIn: () => Promise<void>;
}

/** The first step of a sign-in, with all that outlasts a second step which the user breaks off. */
export function usePasswordSignIn({ beforeSignIn, onSignedIn }: PasswordSignInOptions) {
  const form = useSchemaForm(signInSchema, { defaultValues: { email: "", password: "" } });
  const [remember, setRemember] = useState(true);
  const [refusals, setRefusals] = useState(0);
  const [restarts, setRestarts] = useState(0);
  const firstStep = useMutation({
    mutationFn: (credentials: SignInForm) => signInWithPassword(credentials, remember),
    onMutate: beforeSignIn,
    gcTime: 0,
    networkMode: "always",
  });
  const { submit, errorKey } = useSubmission(
    firstStep.mutateAsync,
    ({ status }) => status === "signed-in" && onSignedIn(),
    refusalText,
  );

  const { setFocus } = form;
  useEffect(() => {
    if (restarts > 0) setFocus("password");
  }, [restarts, setFocus]);

  function refusalText(error: unknown): TextKey {
    if (isApiError(error) && error.status === 401) setRefusals((count) => count + 1);
    return errorMessageKey(error);
  }

  return {
    form,
    remember,
    setRemember,
    submit: form.handleSubmit(submit),
    errorKey,
    /** How often the service took the password or the address for wrong. */
    refusals,
    secondStep: firstStep.data?.status === "two-factor" ? firstStep.data.signIn : null,
    /** Back to the first step: the address stays, the password is asked for again. */
    restart() {
      firstStep.reset();
      form.resetField("password");
      setRestarts((count) => count + 1);
    },
  };
}
