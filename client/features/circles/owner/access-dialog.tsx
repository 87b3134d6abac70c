/*
 * Shows a side panel with one form for two tasks: given a member it changes that member's access,
 * without one it invites somebody by address. useCircleAccessForm holds the address, the preset
 * and the grants; the pills and area rows show that state and send choices back through
 * choosePreset and chooseLevel. Submitting goes through form.submit, and a failure comes back as
 * form.errorKey, so the panel itself saves nothing.
 */
import type { UseFormRegisterReturn } from "react-hook-form";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { CIRCLE_AREAS, circlePresetSchema } from "~/client/shared/circle/levels";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import {
  Dialog,
  DialogClose,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogTitle,
} from "~/client/ui/dialog";
import { Field, FieldError, FieldLabel, useFieldIds } from "~/client/ui/field";
import { TextInput } from "~/client/ui/input";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { useFieldMessages } from "~/client/ui/schema-form";
import { SettingsGroup } from "~/client/ui/settings-layout";
import { SidePanelContent } from "~/client/ui/side-panel";
import { TextWithAddress } from "~/client/ui/text-with-address";
import { CircleAreaLevelRow } from "./area-level-row";
import { type CircleAccessFormProps, useCircleAccessForm } from "./use-access-form";

/**
 * The member, isOpen and onClose used by the dialog come from the form's own props, so the panel
 * and the hook can't disagree about whom they serve.
 */
interface CircleAccessDialogProps extends CircleAccessFormProps {
  /**
   * Handed to the area rows, where it decides which warning belongs to "send". It doesn't keep
   * that level from being chosen.
   */
  sendsEnabled: boolean;
  /** Somebody's access is being saved, here or from a form that was closed meanwhile. */
  isSaving: boolean;
}

/** Invites somebody or changes a member's access. What its rows say, all in view, is what will be granted. */
export function CircleAccessDialog({ sendsEnabled, isSaving, ...props }: CircleAccessDialogProps) {
  const { t } = useTranslation("circle");
  // Whether there is a member settles the title, description, address line and submit label
  // together. A member without an address gets no address line, while an invite has the input.
  const { member, isOpen, onClose } = props;
  // The hook's isSubmitting is about this form, isSaving about any. When both are true, the submit
  // button is busy. When only isSaving is true, as after closing a form that is still being saved
  // and opening another, the button is disabled, so two changes don't overlap.
  const form = useCircleAccessForm(props);
  // The dialog is controlled: closing it calls onClose, and it goes away once the caller sets
  // isOpen to false. On the form, noValidate turns off the browser's own check of the email input,
  // so that errors appear in the field's own style and language.
  return (
    <Dialog open={isOpen} onOpenChange={onClose}>
      <SidePanelContent>
        <DialogHeader className="pe-6">
          <DialogTitle>
            {member
              ? t("invite.dialog.changeTitle", { name: isolated(member.name) })
              : t("invite.dialog.inviteTitle")}
          </DialogTitle>
          <DialogDescription className="text-subtitle">
            {t(member ? "invite.dialog.changeDescription" : "invite.dialog.inviteDescription")}
          </DialogDescription>
        </DialogHeader>
        <form noValidate onSubmit={form.submit} className="contents">
          <div className="flex flex-col gap-2">
            {member ? (
              member.email && <MemberEmail email={member.email} />
            ) : (
              <InviteEmail field={form.emailField} error={form.emailError} />
            )}
            <div className="flex flex-wrap items-center justify-between gap-x-6 gap-y-2 md:min-h-9">
              <span className="font-medium">{t("invite.dialog.preset")}</span>
              <SegmentedGroup label={t("invite.dialog.preset")}>
                {circlePresetSchema.options.map((preset) => (
                  <NavPill
                    key={preset}
                    active={preset === form.preset}
                    onClick={() => form.choosePreset(preset)}
                  >
                    {t(`settings.presets.${preset}`)}
                  </NavPill>
                ))}
              </SegmentedGroup>
            </div>
            <SettingsGroup label={t("invite.dialog.areas")}>
              {CIRCLE_AREAS.map((area) => (
                <CircleAreaLevelRow
                  key={area}
                  area={area}
                  level={form.grants[area]}
                  name={member?.name}
                  sendsEnabled={sendsEnabled}
                  onChange={(level) => form.chooseLevel(area, level)}
                />
              ))}
            </SettingsGroup>
          </div>
          <DialogFooter className="flex-wrap sm:flex-wrap">
            <div className="basis-full empty:hidden">
              <FormAlert message={form.errorKey && t(form.errorKey)} />
            </div>
            <DialogClose asChild>
              <Button variant="outline" size="sm">
                {t("invite.dialog.cancel")}
              </Button>
            </DialogClose>
            <Button
              type="submit"
              size="sm"
              busy={form.isSubmitting}
              disabled={isSaving && !form.isSubmitting}
            >
              {t(member ? "invite.dialog.submitChange" : "invite.dialog.submitInvite")}
            </Button>
          </DialogFooter>
        </form>
      </SidePanelContent>
    </Dialog>
  );
}

/**
 * Shared by both address lines, so the panel keeps its layout whichever task it serves: stacked
 * when narrow, with label and value at opposite ends from the md breakpoint on.
 */
const lineClass = "flex flex-col gap-2 md:min-h-9 md:flex-row md:items-center md:justify-between md:gap-6";

/**
 * Plain text with no input behind it, since nothing typed here could be saved.
 */
function MemberEmail({ email }: { email: string }) {
  const { t } = useTranslation("circle");
  return (
    <p className={lineClass}>
      <span className="shrink-0 font-medium">{t("invite.dialog.email")}</span>
      <span className="min-w-0 text-muted">
        <TextWithAddress>{email}</TextWithAddress>
      </span>
    </p>
  );
}

interface InviteEmailProps {
  /**
   * What register of react-hook-form returns: the name, ref and handlers of the input. It is
   * spread after controlProps, so it wins where both set the same prop.
   */
  field: UseFormRegisterReturn;
  error: { message?: string } | undefined;
}

function InviteEmail({ field, error }: InviteEmailProps) {
  const { t } = useTranslation("circle");
  // The double call is meant: useFieldMessages is a hook and gives a function, which then takes
  // the error. Both run on each render, error or not, as the rules of hooks ask. The returned
  // props tie label, input and error text to one another, so each set belongs on its own element.
  const { isInvalid, fieldProps, labelProps, controlProps, errorProps } = useFieldIds(
    useFieldMessages()(error),
  );
  return (
    <Field {...fieldProps}>
      <div className={lineClass}>
        <FieldLabel {...labelProps}>{t("invite.dialog.email")}</FieldLabel>
        <TextInput
          type="email"
          autoComplete="off"
          placeholder={t("invite.dialog.emailPlaceholder")}
          className="md:w-72 md:data-[size=default]:h-9"
          {...controlProps}
          {...field}
        />
      </div>
      {isInvalid && <FieldError {...errorProps} className="message-motion md:w-72 md:self-end" />}
    </Field>
  );
}
