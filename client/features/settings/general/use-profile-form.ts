/*
 * Keeps the edits to a profile, checks them against the schema and sends the differences. Edits
 * are laid over the stored values, and the check runs on each render, but its messages are held
 * back until a save has failed it.
 */
import { useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { type Profile, useUpdateMe } from "~/client/api/me";
import { showFailure } from "~/client/api/notices";
import { changedValues } from "~/client/shared/changed-values";
import { useEdits } from "~/client/shared/use-edits";
import { useIsShown } from "~/client/shared/use-is-shown";
import { useSubmission } from "~/client/shared/use-submission";
import { type ProfileValues, profileFormDefaults, profileFormSchema } from "./profile-values";

/** The profile as it is being edited. Only what was changed is sent. */
export function useProfileForm(saved: Profile) {
  const stored = profileFormDefaults(saved);
  const { values, changes, change } = useEdits(stored);
  const [isChecked, setChecked] = useState(false);
  const [isSaved, setSaved] = useState(false);
  const { mutateAsync, isPending: isSaving } = useUpdateMe();
  const isShown = useIsShown();
  const { submit, errorKey, waitSeconds } = useSubmission(
    mutateAsync,
    () => setSaved(true),
    (error) => {
      // With the form out of sight its error text would go unseen, so a notice is shown as well.
      if (!isShown()) void showFailure(error);
      return errorMessageKey(error);
    },
  );

  const isChanged = Object.keys(changes).length > 0;
  const checked = profileFormSchema.safeParse(values);

  return {
    values,
    change(edits: Partial<ProfileValues>) {
      setSaved(false);
      change(edits);
    },
    /** What is wrong with a field, once somebody has tried to save it. */
    errorOf: (field: keyof ProfileValues) =>
      isChecked ? checked.error?.issues.find(({ path }) => path[0] === field) : undefined,
    async save() {
      // A save that passes the check also hides the messages again.
      setChecked(!checked.success);
      if (!checked.success) return;
      const cleaned = changedValues(stored, checked.data);
      // Puts the trimmed values back into the form. With "Ann" stored and " Ann " typed, nothing
      // differs after trimming, so nothing is sent and the field shows "Ann".
      change(checked.data);
      if (Object.keys(cleaned).length > 0) await submit(cleaned);
    },
    isChanged,
    isSaving,
    isSaved: isSaved && !isChanged,
    errorKey,
    waitSeconds,
  };
}
