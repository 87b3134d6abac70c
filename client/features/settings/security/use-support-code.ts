import { useMutation } from "@tanstack/react-query";
import { supportCode } from "~/client/api/account-data";
import { showFailure } from "~/client/api/notices";
import { stepUpRequest } from "~/client/api/step-up";
import { useCopyToClipboard } from "~/client/ui/copy-to-clipboard";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";

/** How long a code lives. */
const lifetimeMs = 10 * 60_000;

/** The code lives in this place only, and as long as it is good. */
export function useSupportCode() {
  const { data, mutate, isPending, reset } = useMutation({
    mutationFn: requestSupportCode,
    onError: (error) => showFailure(error),
    gcTime: 0,
  });
  const secondsLeft = useSecondsLeft(data?.goodUntil ?? null);
  const code = data && secondsLeft > 0 ? data.code : null;
  const { status, copy } = useCopyToClipboard();
  return {
    code,
    secondsLeft,
    generate: () => mutate(),
    isGenerating: isPending,
    dismiss: reset,
    copy: () => code !== null && void copy(code),
    isCopied: status === "copied",
  };
}

async function requestSupportCode(): Promise<{ code: string; goodUntil: number }> {
  const { code } = await stepUpRequest(supportCode, {});
  // Counted from its arrival, for the clock of this device may be wrong.
  return { code, goodUntil: Date.now() + lifetimeMs };
}
