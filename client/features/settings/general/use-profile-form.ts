import { useEffect, useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { type Profile, useUpdateMe } from "~/client/api/me";
import { showFailure } from "~/client/api/notices";
import { changedValues } from "~/client/shared/changed-values";
import { keepTyped } from "~/client/shared/typed-values";
import { useIsShown } from "~/client/shared/use-is-shown";
import { useSubmission } from "~/client/shared/use-submission";
import { type ProfileValues, profileFormDefaults, profileFormSchema } from "./profile-values";

const useTypedProfile = keepTyped<Partial<ProfileValues>>();

/**
 * The profile as it is being edited. What was typed lies over the saved profile, which may change meanwhile, and is
 * there again after the settings were closed. Only that is sent.
 */
export function useProfileForm(saved: Profile) {
  const [typed, keep] = useTypedProfile(saved.id);
  const [isChecked, setChecked] = useState(false);
  const [isSaved, setSaved] = useState(false);
  const { mutateAsync, isPending: isSaving } = useUpdateMe();
  const isShown = useIsShown();
  const { submit, errorKey, waitSeconds } = useSubmission(
    mutateAsync,
    () => setSaved(true),
    (error) => {
      if (!isShown()) void showFailure(error);
      return errorMessageKey(error);
    },
  );

  const stored = profileFormDefaults(saved);
  const changes = changedValues(stored, typed ?? {});
  const values = { ...stored, ...changes };
  const isChanged = Object.keys(changes).length > 0;
  const checked = profileFormSchema.safeParse(values);

  useEffect(() => {
    // What has been saved is no longer the form's own: another device may change it next.
    if (typed && !isChanged) keep(undefined);
  });

  return {
    values,
    change(changed: Partial<ProfileValues>) {
      setSaved(false);
      keep({ ...changes, ...changed });
    },
    /** What is wrong with a field, once somebody has tried to save it. */
    errorOf: (field: keyof ProfileValues) =>
      isChecked ? checked.error?.issues.find(({ path }) => path[0] === field) : undefined,
    async save() {
      setChecked(!checked.success);
      if (!checked.success) return;
      const cleaned = changedValues(stored, checked.data);
      keep(cleaned);
      if (Object.keys(cleaned).length > 0) await submit(cleaned);
    },
    isChanged,
    isSaving,
    isSaved: isSaved && !isChanged,
    errorKey,
    waitSeconds,
  };
}
