import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";

const toneClasses = { danger: "text-danger-text", neutral: "text-foreground" };

interface FocusedNoticeProps {
  tone: keyof typeof toneClasses;
  children: string;
}

/** What happened instead of what the user expected. Takes the focus, so that it is read first. */
export function FocusedNotice({ tone, children }: FocusedNoticeProps) {
  const focusRef = useAutoFocusRef<HTMLParagraphElement>();
  return (
    <p ref={focusRef} role="status" tabIndex={-1} className={`outline-none ${toneClasses[tone]}`}>
      {children}
    </p>
  );
}

/** The way on from a set-up that has expired. */
export function StartAgainButton({ onClick }: { onClick: () => void }) {
  const { t } = useTranslation("auth");
  const focusRef = useAutoFocusRef<HTMLButtonElement>();
  return (
    <Button ref={focusRef} variant="outline" size="lg" className="w-full" onClick={onClick}>
      {t("twoFactorSetup.startAgain")}
    </Button>
  );
}
