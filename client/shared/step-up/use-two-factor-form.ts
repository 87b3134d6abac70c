import { useWatch } from "react-hook-form";
import { useSchemaForm } from "~/client/ui/schema-form";
import { EMPTY_TWO_FACTOR_FORM, type TwoFactorKind, twoFactorCodeSchema } from "./two-factor";

/** The field for a second factor's code, which takes one kind of code at a time. */
export function useTwoFactorForm() {
  const form = useSchemaForm(twoFactorCodeSchema, { defaultValues: EMPTY_TWO_FACTOR_FORM, check: "submit" });
  return {
    form,
    kind: useWatch({ control: form.control, name: "kind" }),
    chooseKind: (kind: TwoFactorKind) => form.reset({ ...EMPTY_TWO_FACTOR_FORM, kind }),
    emptyCode: () => form.resetField("code", { defaultValue: "" }),
  };
}
