/*
 * Confirms that a password reset was requested and offers the ways on: back to the sign-in page,
 * another request, or the form for pasting the link. The card sends nothing itself. The address
 * and the resend action both come from its parent, and the sentence about the mail is put together
 * by RichText from a translated text.
 */
import { Link } from "@tanstack/react-router";
import { MailCheck } from "lucide-react";
import { authRoutes } from "~/client/base/paths";
import { RichText } from "~/client/i18n/rich-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { AuthCard } from "../auth-card";
import { PasteResetLinkForm } from "./paste-reset-link-form";

/**
 * Fills in the minutes in the sentence below and nothing else. Changing it here does not change
 * how long a link works.
 */
const RESET_LINK_VALID_MINUTES = 30;

interface ResetLinkSentCardProps {
  email: string;
  onSendAgain: () => void;
}

export function ResetLinkSentCard({ email, onSendAgain }: ResetLinkSentCardProps) {
  const { t } = useTranslation("auth");
  const titleFocusRef = useAutoFocusRef<HTMLHeadingElement>();
  return (
    <AuthCard
      title={t("forgotPassword.sentTitle")}
      subtitle={
        <span role="status" aria-atomic>
          <RichText
            text="auth:forgotPassword.sentDescription"
            values={{ email, minutes: RESET_LINK_VALID_MINUTES }}
            components={{ 0: <SentAddress /> }}
          />
        </span>
      }
      titleFocusRef={titleFocusRef}
      mark={<ResetRequestMark />}
    >
      <Button asChild size="lg" className="w-full">
        <Link to={authRoutes.login}>{t("forgotPassword.backToLoginLink")}</Link>
      </Button>
      <p className="text-center text-muted text-sm">
        {t("forgotPassword.resendPrompt")}{" "}
        <Button variant="link" className="h-auto p-0" onClick={onSendAgain}>
          {t("forgotPassword.resendLink")}
        </Button>
      </p>
      <PasteResetLinkForm />
    </AuthCard>
  );
}

/**
 * The components map above writes this element without children, so the prop has to be optional.
 * The empty default keeps the value passed to TextWithAddress a string.
 */
function SentAddress({ children = "" }: { children?: string }) {
  return (
    <strong className="font-medium text-foreground">
      <TextWithAddress>{children}</TextWithAddress>
    </strong>
  );
}

/** A letter on its way, as a small light. */
function ResetRequestMark() {
  // Hidden from screen readers because it is decoration; the title and the status text carry the
  // message.
  return (
    <div
      aria-hidden="true"
      className="mx-auto mb-5 flex size-14 items-center justify-center rounded-full bg-radial-[at_35%_25%] from-orb-light via-45% via-orb-mid to-orb-depth text-black/75 shadow-orb-sm-active"
    >
      <MailCheck className="size-6" />
    </div>
  );
}
