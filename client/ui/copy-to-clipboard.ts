import { useEffect, useRef, useState } from "react";
import { isDesktopShell } from "~/client/platform/bridge";
import { copyTextViaDesktop } from "~/client/platform/desktop";

const copiedForMs = 2000;

export type CopyStatus = "idle" | "copied" | "failed";

/** Copies a text and says for a moment that it did, or that it couldn't. It never fails, and returns whether it did. */
export function useCopyToClipboard() {
  const [status, setStatus] = useState<CopyStatus>("idle");
  const mounted = useRef(true);
  const reset = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
      clearTimeout(reset.current);
    };
  }, []);

  async function copy(text: string): Promise<boolean> {
    if (mounted.current) setStatus("idle");
    try {
      if (isDesktopShell()) await copyTextViaDesktop({ text });
      else await navigator.clipboard.writeText(text);
    } catch {
      if (mounted.current) setStatus("failed");
      return false;
    }
    if (!mounted.current) return true;
    setStatus("copied");
    clearTimeout(reset.current);
    reset.current = setTimeout(() => setStatus("idle"), copiedForMs);
    return true;
  }

  return { status, copy };
}
