import { useMutation } from "@tanstack/react-query";
import { useEffect, useEffectEvent } from "react";
import { create } from "zustand";
import { exportCode } from "~/client/api/account-data";
import { errorMessageKey } from "~/client/api/error-texts";
import { stepUpRequest } from "~/client/api/step-up";
import { onUserLeft } from "~/client/base/session";

const EXPORT_CODE_FRESH_MS = 10 * 60_000;

/** When a code was last mailed, so that whoever opens the dialog again gets no second one. */
const CodeSentStore = create<{ sentAt: number | null }>(() => ({ sentAt: null }));

/** The code is used up or of no use: the next time, another is sent. */
export const forgetMailedCode = () => CodeSentStore.setState({ sentAt: null });

onUserLeft(forgetMailedCode);

/** Mails a code to whoever is about to type it in, unless that was done a moment ago. */
export function useMailedCode() {
  const { mutate, isPending, error } = useMutation({
    mutationFn: () => stepUpRequest(exportCode, {}),
    onError: forgetMailedCode,
  });
  const isSent = CodeSentStore(({ sentAt }) => sentAt !== null) && !isPending;

  function send(): void {
    CodeSentStore.setState({ sentAt: Date.now() });
    mutate();
  }

  const sendUnlessFresh = useEffectEvent(() => {
    const { sentAt } = CodeSentStore.getState();
    if (sentAt === null || Date.now() - sentAt >= EXPORT_CODE_FRESH_MS) send();
  });
  useEffect(() => sendUnlessFresh(), []);

  return { send, isSending: isPending, isSent, errorKey: error && errorMessageKey(error) };
}
