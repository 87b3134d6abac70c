/*
 * Turns the kind of a join failure into a message and, for a mismatch or an unconfirmed address, a
 * button that leads to the remedy. The kind is looked up twice: failureText gives the catalogue
 * key with its values, the remedies table gives the button's label and action. Pressing the button
 * marks the stored invite before the action takes the user away.
 */
import { useNavigate } from "@tanstack/react-router";
import { authRoutes } from "~/client/base/paths";
import { useSignOut } from "~/client/features/auth/use-sign-out";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { markCircleInviteAfterSignIn } from "../stored-invite";
import type { JoinFailure } from "./invite-failure";

/** Says why the user can't join, and leads to where they can change that and come back. */
export function JoinFailureNotice({ failure }: { failure: JoinFailure }) {
  const { t } = useTranslation("circle");
  const navigate = useNavigate();
  const { signOut } = useSignOut({ keepsLanguage: true });

  const remedies = {
    mismatch: { label: t("join.failure.useAnotherAccount"), go: signOut },
    unverified: {
      label: t("join.failure.confirmEmail"),
      go: () => navigate({ to: authRoutes.verifyEmail }),
    },
    other: null,
  };
  // For "other" this is null, so the message stands without a button.
  const remedy = remedies[failure.kind];

  function leave() {
    // Has to come before the remedy, since signing out or navigating may take this screen away.
    markCircleInviteAfterSignIn();
    void remedy?.go();
  }

  return (
    <>
      <FormAlert message={<TextWithAddress>{t(...failureText(failure))}</TextWithAddress>} />
      {remedy && (
        <Button variant="outline" size="lg" className="w-full" onClick={leave}>
          {remedy.label}
        </Button>
      )}
    </>
  );
}

/**
 * A mismatch without a known address gets a text of its own, so no sentence is left with a gap
 * where the address belongs.
 */
function failureText(failure: JoinFailure): [TextKey, { email?: string }?] {
  if (failure.kind === "other") return [failure.messageKey];
  if (failure.kind === "unverified") return ["circle:join.failure.unverified"];
  const { invitedEmail: email } = failure;
  return email ? ["circle:join.failure.mismatch", { email }] : ["circle:join.failure.mismatchUnknown"];
}
