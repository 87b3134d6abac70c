import { useEffect, useEffectEvent, useRef } from "react";
import { type MailDraft, MailDraftStore } from "./mail-drafts";

const MAIL_DRAFT_AUTOSAVE_MS = 1000;

interface KeptDraft {
  mail: Omit<MailDraft, "updatedAt"> & { files: unknown };
  isWorthKeeping: boolean;
  /** Whether anything was changed since it was opened. */
  isChanged: boolean;
  /** When the draft was saved that was opened; null for a new one. */
  knownAt: number | null;
  /** Told its new identifier when another tab went on with the same draft. */
  onMoved: (id: string) => void;
}

/** Keeps on this device what is being written: after each pause, and when the page or the dialog goes. */
export function useKeptDraft({ mail, isWorthKeeping, isChanged, knownAt, onMoved }: KeptDraft) {
  const savedAt = useRef(knownAt);
  const isOver = useRef(false);

  /** Resolves to whether the device keeps it. */
  function save(): Promise<boolean> {
    const stored = MailDraftStore.read(mail.id);
    const isOvertaken = stored !== undefined && stored.updatedAt !== savedAt.current;
    // Another tab knows it better.
    if (isOvertaken && !isChanged) return Promise.resolve(true);
    const { files, ...draft } = mail;
    const id = isOvertaken ? crypto.randomUUID() : mail.id;
    savedAt.current = Date.now();
    if (isOvertaken) onMoved(id);
    return MailDraftStore.write(id, { ...draft, id, updatedAt: savedAt.current });
  }

  const saveSoFar = useEffectEvent(() => {
    if (isWorthKeeping && !isOver.current) void save();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change begins the pause anew
  useEffect(() => {
    const timer = setTimeout(() => saveSoFar(), MAIL_DRAFT_AUTOSAVE_MS);
    return () => clearTimeout(timer);
  }, [mail]);

  useEffect(() => {
    const leave = () => saveSoFar();
    addEventListener("pagehide", leave);
    return () => {
      removeEventListener("pagehide", leave);
      leave();
    };
  }, []);

  return {
    save,
    /** What comes of it now is no longer this draft's matter. */
    stop() {
      isOver.current = true;
    },
  };
}
