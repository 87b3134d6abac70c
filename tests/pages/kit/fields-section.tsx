/*
 * Shows the kit's text fields, code fields, input groups, date inputs and selects, with their
 * errors, help and disabled states. The two code fields belong to one form and are told apart by
 * name, while the other inputs keep their own values. Fields built from separate parts get their
 * ids from useFieldIds, whose props must be spread on the label and the control of the same field.
 * Completing the first code brings up a badge that a test can find.
 */
import { Search } from "lucide-react";
import { useState } from "react";
import { useForm } from "react-hook-form";
import { Field, FieldDescription, FieldError, FieldLabel, useFieldIds } from "~/client/ui/field";
import { TextInput } from "~/client/ui/input";
import { InputGroup, InputGroupAddon, InputGroupInput, InputGroupTextarea } from "~/client/ui/input-group";
import { Kbd } from "~/client/ui/kbd";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { OtpCodeField } from "~/client/ui/otp-code-field";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";
import { StatusBadge } from "~/client/ui/status-badge";
import { Textarea } from "~/client/ui/textarea";
import type { SampleTexts } from "./sample-texts";
import { Row, Section } from "./section";

export function FieldsSection({ texts }: { texts: SampleTexts }) {
  // The first code has four of its six digits, so typing two more completes it. The second starts
  // with all six, as a code does that was entered in full and then refused.
  const { control } = useForm({ defaultValues: { code: "4821", refused: "903114" } });
  // Set to true by the code field and never set back, so the badge stays once it has appeared,
  // even if a digit is removed.
  const [complete, setComplete] = useState(false);
  // The hook is given only the first message, while the error element lists them all. That element
  // takes its id from the hook, so the ids made for this field stay in step.
  const password = useFieldIds(texts.passwordErrors[0]);
  // Null means no error, and the second argument is the help. The description below has no
  // children of its own: whatever it shows comes through helpProps.
  const note = useFieldIds(null, texts.emailHelp);
  // Only the label's props and the control's id are used. The id goes on the first select's
  // trigger, since that is the element the label must name; the two other selects carry an
  // aria-label instead.
  const city = useFieldIds();
  // The native date and time inputs accept only the standard machine form as a value, whatever the
  // language of the page, so these values are not taken from the sample texts. The last date input
  // has none, to show it empty. A city's value is its index as a string: "0" picks the first, and
  // index 2, the third, is disabled. The names serve as keys and so must differ. The "29 / 400"
  // beside the text area is fixed text and does not follow the typing.
  return (
    <Section id="fields" title={texts.fields}>
      <LabelledTextField label={texts.email} type="email" placeholder={texts.emailHint} />
      <LabelledTextField label={texts.email} type="email" defaultValue="mira@" error={texts.emailError} />
      <Field {...password.fieldProps}>
        <FieldLabel {...password.labelProps}>{texts.password}</FieldLabel>
        <TextInput type="password" defaultValue="secret" {...password.controlProps} />
        <FieldError
          id={password.errorProps.id}
          errors={texts.passwordErrors.map((message) => ({ message }))}
        />
      </Field>
      <OtpCodeField
        control={control}
        name="code"
        length={6}
        label={texts.code}
        onComplete={() => setComplete(true)}
      />
      {complete && (
        <span data-testid="code-complete">
          <StatusBadge tone="done" dot>
            {texts.done}
          </StatusBadge>
        </span>
      )}
      <OtpCodeField control={control} name="refused" length={6} label={texts.code} error={texts.codeError} />
      <Field>
        <FieldLabel {...note.labelProps}>{texts.note}</FieldLabel>
        <Textarea defaultValue={texts.noteText} {...note.controlProps} />
        <FieldDescription {...note.helpProps} />
      </Field>
      <Row className="flex-nowrap">
        <TextInput aria-label={texts.disabled} disabled defaultValue={texts.disabled} />
        <TextInput aria-label={texts.search} controlSize="sm" placeholder={texts.search} />
      </Row>
      <InputGroup>
        <InputGroupInput aria-label={texts.search} placeholder={texts.search} />
        <InputGroupAddon>
          <Search aria-hidden />
        </InputGroupAddon>
        <InputGroupAddon align="inline-end">
          <Kbd>K</Kbd>
        </InputGroupAddon>
      </InputGroup>
      <InputGroup>
        <InputGroupTextarea aria-label={texts.note} placeholder={texts.noteText} />
        <InputGroupAddon align="block-end">29 / 400</InputGroupAddon>
      </InputGroup>
      <Row>
        <TextInput className="w-auto" type="date" aria-label={texts.day} defaultValue="2026-10-14" />
        <TextInput className="w-auto" type="time" aria-label={texts.time} defaultValue="10:20" />
        <TextInput
          className="w-auto"
          type="datetime-local"
          aria-label={texts.day}
          defaultValue="2026-10-14T10:20"
        />
        <TextInput className="w-auto" type="date" aria-label={texts.day} />
      </Row>
      <Field>
        <FieldLabel {...city.labelProps}>{texts.city}</FieldLabel>
        <Row>
          <Select defaultValue="0">
            <SelectTrigger id={city.controlProps.id}>
              <SelectValue />
            </SelectTrigger>
            <SelectContent>
              {texts.cities.map((name, index) => (
                <SelectItem key={name} value={String(index)} disabled={index === 2}>
                  {name}
                </SelectItem>
              ))}
            </SelectContent>
          </Select>
          <Select>
            <SelectTrigger size="sm" aria-label={texts.city}>
              <SelectValue placeholder={texts.city} />
            </SelectTrigger>
            <SelectContent position="popper">
              <SelectItem value="long">{texts.longName}</SelectItem>
            </SelectContent>
          </Select>
          <Select disabled>
            <SelectTrigger aria-label={texts.disabled}>
              <SelectValue placeholder={texts.disabled} />
            </SelectTrigger>
          </Select>
        </Row>
      </Field>
    </Section>
  );
}
