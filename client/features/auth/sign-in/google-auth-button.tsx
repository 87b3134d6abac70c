/*
 * Draws the Google button in one of three wordings and starts the sign-in when it is clicked. The
 * work and the status belong to useGoogleSignIn; this component turns the status into a label, a
 * busy state or nothing.
 */
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { GoogleLogo } from "~/client/ui/google-logo";
import { type GoogleSignInOptions, useGoogleSignIn } from "./google-sign-in";

const labels = {
  signIn: "auth:google.signInButton",
  signUp: "auth:google.signUpButton",
  continue: "auth:google.continueButton",
} satisfies Record<string, TextKey>;

interface GoogleAuthButtonProps extends GoogleSignInOptions {
  intent?: keyof typeof labels;
}

/**
 * Whatever is passed besides intent goes unchanged to signIn on a click.
 */
export function GoogleAuthButton({ intent = "signIn", ...options }: GoogleAuthButtonProps) {
  const { t } = useTranslation("auth");
  const { status, signIn } = useGoogleSignIn();
  // Unavailable from the start in the desktop shell, and after an attempt that the service answers
  // with 409; the button then disappears.
  if (status.status === "unavailable") return null;
  // A failed start has the status error, which counts as not pending: the usual label returns and
  // the user can try again.
  const isPending = status.status === "pending";
  return (
    <Button
      variant="inset"
      size="lg"
      className="w-full text-foreground"
      busy={isPending}
      onClick={() => void signIn(options)}
    >
      <GoogleLogo className="size-4.5" />
      {isPending ? t("google.pending") : t(labels[intent])}
    </Button>
  );
}
