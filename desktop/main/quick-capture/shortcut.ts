import { globalShortcut } from "electron";
import { log } from "~/desktop/main/observability/log";

/** What the user chose; null for no shortcut. Another application may hold it, and then it isn't registered. */
let chosen: string | null = null;
let isRegistered = false;
let trigger = () => {};
const listeners = new Set<() => void>();

export function startShortcut(accelerator: string | null, action: () => void) {
  trigger = action;
  choose(accelerator, accelerator !== null && register(accelerator));
  if (accelerator !== null && !isRegistered) {
    log.warn("quick-capture shortcut is held by another app", { accelerator });
  }
}

/** False when another application holds the shortcut; the old one then stays as it was. */
export function changeShortcut(accelerator: string | null): boolean {
  if (accelerator === chosen && (accelerator === null || isRegistered)) return true;
  if (accelerator !== null && !register(accelerator)) return false;
  if (chosen !== null && isRegistered) globalShortcut.unregister(chosen);
  choose(accelerator, accelerator !== null);
  return true;
}

function choose(accelerator: string | null, registered: boolean) {
  chosen = accelerator;
  isRegistered = registered;
  for (const listener of listeners) listener();
}

function register(accelerator: string): boolean {
  try {
    return globalShortcut.register(accelerator, () => trigger());
  } catch {
    // The system doesn't know such a shortcut.
    return false;
  }
}

export function getShortcut() {
  return { accelerator: chosen, registered: isRegistered };
}

/** The shortcut that works at this moment, or null. */
export function getActiveShortcut(): string | null {
  return isRegistered ? chosen : null;
}

/** Runs a listener after every start and change of the shortcut; returns the function that removes it. */
export function onShortcutChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
