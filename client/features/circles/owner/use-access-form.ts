/*
 * Holds the state of one form that serves two purposes: with a member it changes their access,
 * without one it invites an address. Only the differences from a starting point are stored, and
 * the choice on show is worked out from them at each render. On sending, a member's change carries
 * the differences alone, while an invite carries the address and the whole choice.
 */
import { useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { showFailure, showNotice } from "~/client/api/notices";
import {
  type AccessLevel,
  type CircleArea,
  type CirclePreset,
  DEFAULT_CIRCLE_PRESET,
} from "~/client/shared/circle/levels";
import { useIsShown } from "~/client/shared/use-is-shown";
import { useSubmission } from "~/client/shared/use-submission";
import { useSchemaForm } from "~/client/ui/schema-form";
import { type AccessChanges, type CircleAccessChoice, type CircleMember, changedAccess } from "../circle-api";
import { circleInviteSchema, memberAccessSchema, presetChoice, withLevel } from "./access-form";

export interface CircleAccessFormProps {
  /** Whose access changes; nobody for an invite. */
  member: CircleMember | undefined;
  isOpen: boolean;
  onClose: () => void;
  invite: (invite: CircleAccessChoice & { email: string }) => Promise<unknown>;
  change: (change: { id: string; changes: AccessChanges }) => Promise<unknown>;
}

/** The form of an invite or of a member's access, and what becomes of it once it is sent. */
export function useCircleAccessForm({ member, isOpen, onClose, invite, change }: CircleAccessFormProps) {
  // The presence of a member picks the schema, so `member` should stay the same for as long as the
  // form is mounted.
  const { register, handleSubmit, formState } = useSchemaForm(
    member ? memberAccessSchema : circleInviteSchema,
    { defaultValues: { email: "" }, check: "first-submit" },
  );
  // Empty means nothing was touched: the choice then equals the member's present access or, for an
  // invite, the default preset.
  const [changes, setChanges] = useState<AccessChanges>({});
  const choice = changedAccess(member ?? presetChoice(DEFAULT_CIRCLE_PRESET), changes);

  // Asked when the request fails, not when it starts. If the dialog is still open, the error's
  // text key goes back to the form; if it was closed meanwhile, a notice tells of the failure and
  // null leaves the form without an error.
  const isShown = useIsShown(isOpen);
  const { submit, errorKey } = useSubmission(
    ({ email }: { email: string }) =>
      member ? change({ id: member.id, changes }) : invite({ email, ...choice }),
    () => {
      onClose();
      return showNotice("success", member ? "circle:members.saved" : "circle:invite.sent");
    },
    (error) => {
      if (isShown()) return errorMessageKey(error);
      void showFailure(error);
      return null;
    },
  );

  return {
    ...choice,
    /** The preset that somebody has already takes nothing away. */
    choosePreset: (preset: CirclePreset) => preset !== choice.preset && setChanges(presetChoice(preset)),
    // A level builds on the changes made so far, whereas a newly chosen preset replaces them all.
    chooseLevel: (area: CircleArea, level: AccessLevel) => setChanges(withLevel(changes, area, level)),
    emailField: register("email"),
    emailError: formState.errors.email,
    submit: handleSubmit(submit),
    isSubmitting: formState.isSubmitting,
    errorKey,
  };
}
