/*
 * Keeps one handler for each channel and runs it when a page's call is to be answered.
 */
import { Surface } from "./surface";

type Handler = (event: object, ...args: unknown[]) => unknown;

class IpcMain extends Surface {
  readonly #handlers = new Map<string, Handler>();

  handle(channel: string, handler: Handler) {
    // A channel must be freed with removeHandler before it takes another handler.
    if (this.#handlers.has(channel)) {
      throw new Error(`Attempted to register a second handler for '${channel}'`);
    }
    this.#handlers.set(channel, handler);
  }

  removeHandler(channel: string) {
    this.#handlers.delete(channel);
  }

  /** Calls the handler of a channel for a page. */
  async answer(channel: string, event: object, args: unknown[]): Promise<unknown> {
    // As the method is async, a missing handler rejects the promise instead of throwing at the
    // caller.
    const handler = this.#handlers.get(channel);
    if (!handler) throw new Error(`No handler registered for '${channel}'`);
    return handler(event, ...args);
  }
}

export const ipcMain = new IpcMain();
