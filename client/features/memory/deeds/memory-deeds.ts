/*
 * Joins what a screen allows for a memory with how each deed looks. The screen provides deedsFor
 * and act through the context, and useMemoryDeeds turns them into entries with a translated label,
 * an icon and a handler bound to the memory. The entries keep the order that deedsFor gives.
 */
import { Check, ContactRound, type LucideIcon, Pencil, Trash2 } from "lucide-react";
import { createContext, useContext } from "react";
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import type { Memory } from "../memory-api";
import type { MemoryDeed } from "./memory-rights";

export interface MemoryDesk {
  deedsFor: (memory: Memory) => readonly MemoryDeed[];
  act: Record<MemoryDeed, (memory: Memory) => void>;
}

const idle = () => undefined;

/** What the screen lets its views do with memories. */
export const MemoryDeskContext = createContext<MemoryDesk>({
  // Without a provider no deed is offered, so useMemoryDeeds never gets as far as the idle
  // handlers.
  deedsFor: () => [],
  act: { keep: idle, open: idle, edit: idle, delete: idle },
});

interface DeedLook {
  labelKey: KeyIn<"memory">;
  icon: LucideIcon;
  variant?: "destructive";
}

const looks: Record<MemoryDeed, DeedLook> = {
  keep: { labelKey: "actions.keep", icon: Check },
  open: { labelKey: "contacts.open", icon: ContactRound },
  edit: { labelKey: "actions.edit", icon: Pencil },
  delete: { labelKey: "actions.delete", icon: Trash2, variant: "destructive" },
};

/** What every menu and row offers for a memory. */
export function useMemoryDeeds(memory: Memory) {
  const { t } = useTranslation("memory");
  const { deedsFor, act } = useContext(MemoryDeskContext);
  return deedsFor(memory).map((deed) => {
    // The key is taken out to be translated, while the icon and the variant pass through
    // unchanged.
    const { labelKey, ...look } = looks[deed];
    return { deed, label: t(labelKey), ...look, run: () => act[deed](memory) };
  });
}
