import { useState } from "react";
import { useOpening } from "~/client/shared/use-opening";
import type { Memory } from "../memory-api";

export type MemoryDialog =
  | { kind: "clearAll" | "importPeople" }
  | { kind: "delete"; memory: Memory }
  /** Without a memory it is a new one. */
  | { kind: "edit"; memory: Memory | null }
  /** Without an identifier it is a new person's card. */
  | { kind: "contact"; contactId: string | null };

/** One dialog at a time. The address can open a person's card, too. */
export function useMemoryDialogs(linkedContact: string | undefined, leaveLink: () => void) {
  const [opened, open, closeOpened] = useOpening<MemoryDialog>();
  // The address follows a moment after the card was closed.
  const [closedLink, setClosedLink] = useState<string>();
  if (closedLink !== undefined && closedLink !== linkedContact) setClosedLink(undefined);
  const linked: MemoryDialog | null =
    linkedContact === undefined || linkedContact === closedLink
      ? null
      : { kind: "contact", contactId: linkedContact };
  return {
    dialog: opened?.subject ?? linked,
    opening: opened?.key,
    open,
    close() {
      if (!opened && linked) {
        setClosedLink(linkedContact);
        leaveLink();
      }
      closeOpened();
    },
  };
}
