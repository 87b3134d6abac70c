/*
 * Edits the list of a contact's identities, one row each with a kind, an address and a remove
 * button. A row keeps no copy of its values: it reports the part that changed, and IdentitiesField
 * merges that into a new list and passes the whole list to onChange. Errors are looked up by
 * index, so rows must stand in the order of the list that was checked. A new row starts as
 * telegram with no address, which the schema refuses until one is entered or the row is removed.
 */
import { Plus, X } from "lucide-react";
import { useId } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { focusRingClass } from "~/client/ui/classes";
import { FieldError } from "~/client/ui/field";
import { IconButton } from "~/client/ui/icon-button";
import { InputGroup, InputGroupInput } from "~/client/ui/input-group";
import { contactIdentityKinds, identityKindOf } from "../contacts-api";
import { BoxedSelect } from "./boxed-select";
import { CardGroup } from "./card-line";
import { type ContactValues, contactIdentityMaxLength } from "./contact-values";

type Identities = ContactValues["identities"];

interface IdentitiesFieldProps {
  identities: Identities;
  /** What is wrong with the address of one of them. */
  errorOf: (index: number) => string | undefined;
  /**
   * Receives a new array each time. with and toSpliced leave the old one alone, which matters
   * because useContactEditor holds on to an earlier list as the state before editing.
   */
  onChange: (identities: Identities) => void;
}

export function IdentitiesField({ identities, errorOf, onChange }: IdentitiesFieldProps) {
  const { t } = useTranslation("memory");
  // A change is spread over its identity, so the label, which has no control here, goes along
  // untouched. Keys by index suit rows that keep no values of their own: when the first of three
  // is removed, the other two move up and show their values from the list.
  return (
    <CardGroup label={t("contacts.identitiesLabel")}>
      <div tabIndex={-1} className={`flex flex-col items-start gap-1.5 rounded-lg ${focusRingClass}`}>
        {identities.length === 0 && (
          <p className="py-2 text-faint text-subtitle">{t("contacts.identitiesEmpty")}</p>
        )}
        {identities.map((identity, index) => (
          <IdentityRow
            // biome-ignore lint/suspicious/noArrayIndexKey: two may be equal while they are written.
            key={index}
            identity={identity}
            error={errorOf(index)}
            onChange={(changed) => onChange(identities.with(index, { ...identity, ...changed }))}
            onRemove={() => onChange(identities.toSpliced(index, 1))}
          />
        ))}
        <Button
          variant="ghost"
          size="sm"
          className="-ms-2 px-2 text-muted"
          onClick={() => onChange([...identities, { kind: "telegram", value: "", label: "" }])}
        >
          <Plus aria-hidden />
          {t("contacts.identityAdd")}
        </Button>
      </div>
    </CardGroup>
  );
}

interface IdentityRowProps {
  identity: Identities[number];
  error: string | undefined;
  /**
   * Carries just the edited part: choosing a kind sends { kind } and typing sends { value }.
   */
  onChange: (changed: Partial<Identities[number]>) => void;
  onRemove: () => void;
}

/**
 * identityKindOf decides which option is shown, but kind itself isn't rewritten. An unfamiliar one
 * is therefore kept until somebody chooses another.
 */
function IdentityRow({ identity: { kind, value }, error, onChange, onRemove }: IdentityRowProps) {
  const { t } = useTranslation("memory");
  // Ties the message to the input, so that a screen reader can read it with the field.
  const errorId = useId();
  // Without an error, aria-invalid is left off rather than set to false; when set, it is what
  // ContactEditor looks for to focus the first faulty field. The direction is fixed once there is
  // a value, which leaves the translated placeholder in the direction of the page.
  return (
    <div className="w-full">
      {/* On a phone the address has a line of its own. */}
      <InputGroup className="h-9 max-[30rem]:h-auto max-[30rem]:flex-wrap">
        <BoxedSelect
          aria-label={t("contacts.identityKindLabel")}
          value={identityKindOf(kind)}
          options={contactIdentityKinds.map((known) => [known, t(`contacts.kinds.${known}`)] as const)}
          className="w-30 rounded-s-[inherit] border-e text-muted max-[30rem]:h-9! max-[30rem]:flex-1 max-[30rem]:border-e-0 rtl:sm:w-36"
          onChange={(chosen) => onChange({ kind: chosen })}
        />
        <InputGroupInput
          aria-label={t("contacts.identityValueLabel")}
          aria-invalid={error !== undefined || undefined}
          aria-describedby={error && errorId}
          placeholder={t("contacts.identityValuePlaceholder")}
          // An address reads from left to right in every language.
          dir={value ? "ltr" : undefined}
          className="pr-1 text-sm max-[30rem]:order-last max-[30rem]:h-9 max-[30rem]:basis-full max-[30rem]:rounded-none max-[30rem]:border-border-default max-[30rem]:border-t rtl:pr-3 rtl:pl-1 rtl:text-right"
          maxLength={contactIdentityMaxLength}
          autoComplete="off"
          value={value}
          onChange={({ target }) => onChange({ value: target.value })}
        />
        <IconButton
          icon={X}
          label={t("contacts.identityRemove")}
          variant="ghost"
          size="icon-sm"
          className="text-faint"
          iconClassName="size-3.5"
          onClick={onRemove}
        />
      </InputGroup>
      {error && (
        <FieldError id={errorId} className="message-motion mt-1.5">
          {error}
        </FieldError>
      )}
    </div>
  );
}
