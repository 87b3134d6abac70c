/*
 * Shows the checkbox for agreeing to the terms, with links to the legal pages inside its label.
 * The caller holds the checked state and the error; this component reports changes and displays
 * what it is given.
 */
import { legalPageUrl } from "~/client/api/legal-links";
import { RichText } from "~/client/i18n/rich-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { Checkbox } from "~/client/ui/checkbox";
import { Field, FieldError, FieldLabel, useFieldIds } from "~/client/ui/field";
import { AuthAnchor } from "../card/auth-links";

interface TermsConsentFieldProps {
  checked: boolean;
  /**
   * Gets a plain boolean: whatever the checkbox reports other than true counts as not agreed.
   */
  onCheckedChange: (checked: boolean) => void;
  error?: string | null;
}

export function TermsConsentField({ checked, onCheckedChange, error }: TermsConsentFieldProps) {
  // Passed to legalPageUrl, so both links follow the language of the interface.
  const { language } = useTranslation("auth");
  const { isInvalid, fieldProps, labelProps, controlProps, errorProps } = useFieldIds(error);
  return (
    <Field {...fieldProps}>
      <div className="flex items-start gap-2.5">
        <Checkbox
          {...controlProps}
          className="mt-0.5"
          checked={checked}
          onCheckedChange={(state) => onCheckedChange(state === true)}
        />
        <FieldLabel {...labelProps} className="inline font-normal text-muted leading-relaxed">
          <RichText
            text="auth:signup.termsConsent"
            components={{
              terms: <LegalLink href={legalPageUrl("terms", language)} />,
              privacy: <LegalLink href={legalPageUrl("privacy", language)} />,
            }}
          />
        </FieldLabel>
      </div>
      {isInvalid && <FieldError {...errorProps} className="message-motion" />}
    </Field>
  );
}

/** Opens beside the form, which keeps what was typed. */
function LegalLink({ href, children }: { href: string; children?: string }) {
  // A new tab leaves this page and its form mounted. The noreferrer value also implies noopener,
  // so the opened page gets no handle on this one.
  return (
    <AuthAnchor href={href} target="_blank" rel="noreferrer" className="whitespace-nowrap">
      {children}
    </AuthAnchor>
  );
}
