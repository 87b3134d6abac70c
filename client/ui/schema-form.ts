import {
  type DefaultValues,
  type FieldErrors,
  type FieldValues,
  type Resolver,
  set,
  type UseFormReturn,
  useForm,
} from "react-hook-form";
import type { z } from "zod";
import type { TextValues } from "~/client/i18n/catalogue";
import { isTextKey } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { pointerReleased } from "./stray-presses";

interface SchemaFormOptions<Input extends FieldValues> {
  defaultValues: DefaultValues<Input>;
  /** "submit" leaves the fields alone until the form is sent, each time anew; "first-submit" the first time only. */
  check?: "blur" | "submit" | "first-submit";
}

/** A form checked by a schema: a field when it is left and, once the form was sent, with every change. */
export function useSchemaForm<Input extends FieldValues, Output>(
  schema: z.ZodType<Output, Input>,
  { defaultValues, check = "blur" }: SchemaFormOptions<Input>,
) {
  return useForm<Input, unknown, Output>({
    resolver: schemaResolver(schema),
    defaultValues,
    ...checkModes[check],
  });
}

const checkModes = {
  blur: { mode: "onBlur" },
  submit: { mode: "onSubmit", reValidateMode: "onSubmit" },
  "first-submit": { mode: "onSubmit", reValidateMode: "onChange" },
} as const;

/** Each field gets the message of the first rule that it fails. */
function schemaResolver<Input extends FieldValues, Output>(
  schema: z.ZodType<Output, Input>,
): Resolver<Input, unknown, Output> {
  return async (values, _context, { names }) => {
    // A single field is checked because it was left, often by pressing a button, and its message moves the page.
    if (names?.length === 1) await pointerReleased();
    const result = schema.safeParse(values);
    if (result.success) return { values: result.data, errors: {} };
    const errors: FieldErrors<Input> = {};
    for (const { path, code, message } of result.error.issues.toReversed()) {
      set(errors, path.join("."), { type: code, message });
    }
    return { values: {}, errors };
  };
}

/** What a form holds, for one that goes out together with others. Null where its fields say what is wrong. */
export function checkedValues<Input extends FieldValues, Output>(
  form: UseFormReturn<Input, unknown, Output>,
): Promise<Output | null> {
  return new Promise((resolve, reject) => {
    form
      .handleSubmit(
        (values) => resolve(values),
        () => resolve(null),
      )()
      .catch(reject);
  });
}

/** Gives the text of a field's message, which a schema names by its key. */
export function useFieldMessages(values?: TextValues) {
  const { t } = useTranslation();
  return (error: { message?: string } | undefined): string | undefined =>
    error?.message && isTextKey(error.message) ? t(error.message, values) : undefined;
}
