/*
 * Explains a refusal to join and offers the step that can lift it, where there is one. The
 * refusal's kind selects the text in refusalText and the label and action in the remedies table,
 * so a new kind needs an entry in both. The invite is marked before the user is sent off to sign
 * out or to confirm their address.
 */
import { useNavigate } from "@tanstack/react-router";
import { authRoutes } from "~/client/features/auth/landing";
import { useSignOut } from "~/client/features/auth/use-sign-out";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { markCircleInviteAfterSignIn } from "../stored-invite";
import type { JoinRefusal } from "./invite-failure";

/** Says why the user can't join, and leads to where they can change that and come back. */
export function JoinRefusalNotice({ refusal }: { refusal: JoinRefusal }) {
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
  // Null for "other": nothing the user could press would help, so just the message is drawn.
  const remedy = remedies[refusal.kind];

  function leave() {
    // The mark is written while this screen still stands; the remedy isn't awaited and may end it.
    markCircleInviteAfterSignIn();
    void remedy?.go();
  }

  return (
    <>
      <FormAlert message={<TextWithAddress>{t(...refusalText(refusal))}</TextWithAddress>} />
      {remedy && (
        <Button variant="outline" size="lg" className="w-full" onClick={leave}>
          {remedy.label}
        </Button>
      )}
    </>
  );
}

/**
 * The values go with the key as one tuple, spread into t. Only a mismatch with a known address has
 * any.
 */
function refusalText(refusal: JoinRefusal): [TextKey, { email?: string }?] {
  if (refusal.kind === "other") return [refusal.messageKey];
  if (refusal.kind === "unverified") return ["circle:join.failure.unverified"];
  const { invitedEmail: email } = refusal;
  return email ? ["circle:join.failure.mismatch", { email }] : ["circle:join.failure.mismatchUnknown"];
}
