import { useState } from "react";
import type { Memory } from "../memory-api";

export type MemoryDialog =
  | { kind: "create" | "clearAll" | "importPeople" }
  | { kind: "edit" | "delete"; memory: Memory }
  /** Without an identifier it is a new person's card. */
  | { kind: "contact"; contactId: string | null };

/** One dialog at a time. The address can open a person's card, too. */
export function useMemoryDialogs(linkedContact: string | undefined, leaveLink: () => void) {
  const [opened, open] = useState<MemoryDialog | null>(null);
  // The address follows a moment after the card was closed.
  const [closedLink, setClosedLink] = useState<string>();
  if (closedLink !== undefined && closedLink !== linkedContact) setClosedLink(undefined);
  const linked: MemoryDialog | null =
    linkedContact === undefined || linkedContact === closedLink
      ? null
      : { kind: "contact", contactId: linkedContact };
  return {
    dialog: opened ?? linked,
    open,
    close() {
      if (!opened && linked) {
        setClosedLink(linkedContact);
        leaveLink();
      }
      // An answer that comes late closes no other dialog.
      open((now) => (now === opened ? null : now));
    },
  };
}
