/*
 * Draws the deeds offered for a memory as items of a dropdown panel, from the same entries that
 * the list rows draw as buttons.
 */
import { DropdownMenuContent, DropdownMenuItem } from "~/client/ui/dropdown-menu";
import type { Memory } from "../memory-api";
import { useMemoryDeeds } from "./memory-deeds";

/**
 * The children are left out because the panel fills itself from the memory's deeds.
 */
interface MemoryMenuProps extends Omit<Parameters<typeof DropdownMenuContent>[0], "children"> {
  memory: Memory;
}

/** The panel of a memory's menu. */
export function MemoryMenu({ memory, ...props }: MemoryMenuProps) {
  return (
    <DropdownMenuContent {...props}>
      {useMemoryDeeds(memory).map(({ deed, label, icon: Icon, variant, run }) => (
        <DropdownMenuItem key={deed} variant={variant} onSelect={run}>
          <Icon aria-hidden />
          {label}
        </DropdownMenuItem>
      ))}
    </DropdownMenuContent>
  );
}
