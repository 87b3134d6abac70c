import { useEffect, useEffectEvent } from "react";
import type { FieldValues, UseFormReturn } from "react-hook-form";

/** Hands over what is typed into a form with every change, for whoever keeps it while the form is gone. */
export function useKeepTyped<Values extends FieldValues, Output>(
  { subscribe }: UseFormReturn<Values, unknown, Output>,
  onType: (values: Values) => void,
): void {
  const keep = useEffectEvent(onType);
  useEffect(
    () => subscribe({ formState: { values: true }, callback: ({ values }) => keep(values) }),
    [subscribe],
  );
}
