import { Link } from "@tanstack/react-router";
import { MailCheck } from "lucide-react";
import { RichText } from "~/client/i18n/rich-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { AuthCard, useAuthOutcomeFocus } from "../card/auth-card";
import { authRoutes } from "../landing";
import { PasteResetLinkForm } from "./paste-reset-link-form";

const RESET_LINK_VALID_MINUTES = 30;

interface ResetLinkSentCardProps {
  email: string;
  onSendAgain: () => void;
}

export function ResetLinkSentCard({ email, onSendAgain }: ResetLinkSentCardProps) {
  const { t } = useTranslation("auth");
  const titleFocusRef = useAuthOutcomeFocus(true);
  return (
    <AuthCard title={t("forgotPassword.sentTitle")} titleFocusRef={titleFocusRef} mark={<ResetRequestMark />}>
      <p role="status" aria-atomic className="-mt-4 text-center text-auth-subtitle text-muted">
        <RichText
          text="auth:forgotPassword.sentDescription"
          values={{ email, minutes: RESET_LINK_VALID_MINUTES }}
          components={[<strong key="email" dir="auto" className="font-medium text-foreground" />]}
        />
      </p>
      <Button asChild size="lg" className="w-full">
        <Link to={authRoutes.login}>{t("forgotPassword.backToLoginLink")}</Link>
      </Button>
      <p className="text-center text-muted text-sm">
        {t("forgotPassword.resendPrompt")}{" "}
        <Button type="button" variant="link" className="h-auto p-0" onClick={onSendAgain}>
          {t("forgotPassword.resendLink")}
        </Button>
      </p>
      <PasteResetLinkForm />
    </AuthCard>
  );
}

/** A letter on its way, as a small light. */
function ResetRequestMark() {
  return (
    <div
      aria-hidden="true"
      className="mx-auto mb-5 flex size-14 items-center justify-center rounded-full bg-radial-[at_35%_25%] from-orb-light via-45% via-orb-mid to-orb-depth text-black/75 shadow-orb-sm-active"
    >
      <MailCheck className="size-6" />
    </div>
  );
}
