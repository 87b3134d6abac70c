import { useRef, useState } from "react";
import type { FieldPath, FieldValues, UseFormSetError } from "react-hook-form";
import { errorMessageKey } from "~/client/api/error-texts";
import { apiErrorHasField, isAbortError, isApiError, retryAtFromError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import type { TextKey } from "~/client/i18n/catalogue";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";

/** Gives the text that says why a form was refused, or null where that has been said already. */
type RefusalText = (error: unknown) => TextKey | null;

/**
 * Sends a form, once at a time. What was typed stays as it is; what comes after a success belongs to the sending.
 *
 *     const { submit, errorKey, waitSeconds } = useSubmission(mutateAsync, onDone);
 *     <form onSubmit={form.handleSubmit(submit)}>
 */
export function useSubmission<Values, Answer>(
  send: (values: Values) => Promise<Answer>,
  onDone?: (answer: Answer, values: Values) => unknown,
  refusalText: RefusalText = errorMessageKey,
) {
  const [errorKey, setErrorKey] = useState<TextKey | null>(null);
  const [retryAt, setRetryAt] = useState<number | null>(null);
  const waitSeconds = useSecondsLeft(retryAt);
  const isSending = useRef(false);

  async function submit(values: Values): Promise<void> {
    if (isSending.current) return;
    isSending.current = true;
    clearError();
    await send(values)
      .then((answer) => onDone?.(answer, values), refuse)
      .finally(() => {
        isSending.current = false;
      });
  }

  function clearError(): void {
    setErrorKey(null);
    setRetryAt(null);
  }

  function refuse(error: unknown): void {
    if (isAbortError(error)) return;
    setErrorKey(refusalText(error));
    setRetryAt(retryAtFromError(error));
  }

  return {
    submit,
    /** For a form that finds by itself what is wrong before it is sent again. */
    clearError,
    /** The text that says why the form was refused. One that only asked to wait is gone when the wait is over. */
    errorKey: retryAt !== null && waitSeconds === 0 ? null : errorKey,
    /** How long the service wants to be left alone. */
    waitSeconds,
  };
}

/** Tells a refusal by a notice, for a form without a place for it. */
export const refusalByNotice: RefusalText = (error) => {
  void showFailure(error);
  return null;
};

/** Tells a refusal at the field that it is about, found by the error's code or by the service's name of the field. */
export function atField<Form extends FieldValues>(
  setError: UseFormSetError<Form>,
  fields: Readonly<Record<string, FieldPath<Form>>>,
): RefusalText {
  return (error) => {
    const messageKey = errorMessageKey(error);
    const named = Object.entries(fields).find(([name]) => isAbout(error, name));
    if (!named) return messageKey;
    setError(named[1], { type: "server", message: messageKey }, { shouldFocus: true });
    return null;
  };
}

const isAbout = (error: unknown, name: string) =>
  isApiError(error) && (error.code === name || apiErrorHasField(error, name));
