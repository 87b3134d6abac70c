import { useWatch } from "react-hook-form";
import { errorMessageKey } from "~/client/api/error-texts";
import { showFailure, showNotice } from "~/client/api/notices";
import type { AccessLevel, CircleArea, CirclePreset } from "~/client/shared/circle/levels";
import { useIsShown } from "~/client/shared/use-is-shown";
import { useSubmission } from "~/client/shared/use-submission";
import { useSchemaForm } from "~/client/ui/schema-form";
import type { CircleAccessChoice, CircleMember } from "../circle-api";
import { circleInviteSchema, memberAccessSchema, newInvite, withLevel, withPreset } from "./access-form";

export interface CircleAccessFormProps {
  /** Whose access changes; nobody for an invite. */
  member: CircleMember | undefined;
  isOpen: boolean;
  onClose: () => void;
  save: (access: CircleAccessChoice & { email: string }) => Promise<unknown>;
}

/** The form of an invite or of a member's access, and what becomes of it once it is sent. */
export function useCircleAccessForm({ member, isOpen, onClose, save }: CircleAccessFormProps) {
  const { control, register, setValue, handleSubmit, formState } = useSchemaForm(
    member ? memberAccessSchema : circleInviteSchema,
    {
      defaultValues: member
        ? { email: member.email ?? "", preset: member.preset, grants: member.grants }
        : newInvite(),
      check: "first-submit",
    },
  );
  const [preset, grants] = useWatch({ control, name: ["preset", "grants"] });
  const choice = { preset, grants };

  const isShown = useIsShown(isOpen);
  const { submit, errorKey } = useSubmission(
    save,
    () => {
      if (isShown()) onClose();
      return showNotice("success", member ? "circle:members.saved" : "circle:invite.sent");
    },
    (error) => {
      if (isShown()) return errorMessageKey(error);
      void showFailure(error);
      return null;
    },
  );

  function choose(next: CircleAccessChoice) {
    setValue("preset", next.preset, { shouldDirty: true });
    setValue("grants", next.grants, { shouldDirty: true });
  }

  return {
    ...choice,
    choosePreset: (chosen: CirclePreset) => choose(withPreset(choice, chosen)),
    chooseLevel: (area: CircleArea, level: AccessLevel) => choose(withLevel(choice, area, level)),
    emailField: register("email"),
    emailError: formState.errors.email,
    isDirty: formState.isDirty,
    submit: handleSubmit(submit),
    errorKey,
  };
}
