import { Surface } from "./surface";

/** No browser hears keys beyond its own windows, so a journey presses them. */
class GlobalShortcut extends Surface {
  readonly #actions = new Map<string, () => void>();
  /** The shortcuts that another application holds. */
  readonly taken = new Set([process.env.ORVIK_PREVIEW_TAKEN_SHORTCUT]);

  get registered(): string[] {
    return [...this.#actions.keys()];
  }

  register(accelerator: string, action: () => void): boolean {
    if (this.taken.has(accelerator) || this.#actions.has(accelerator)) return false;
    this.#actions.set(accelerator, action);
    return true;
  }

  isRegistered(accelerator: string) {
    return this.#actions.has(accelerator);
  }

  unregister(accelerator: string) {
    this.#actions.delete(accelerator);
  }

  unregisterAll() {
    this.#actions.clear();
  }

  press(accelerator: string) {
    this.#actions.get(accelerator)?.();
  }
}

export const globalShortcut = new GlobalShortcut();
