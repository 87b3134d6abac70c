import type { Transport } from "./messages";

type Listener = (event: object, ...args: unknown[]) => void;

/** The bridge script's end of the channels, and the function through which pushes come in. */
export function createIpcRenderer(transport: Transport) {
  const listeners = new Map<string, Listener[]>();

  const ipcRenderer = {
    async invoke(channel: string, ...args: unknown[]): Promise<unknown> {
      const answer = await transport({ kind: "invoke", channel, args: structuredClone(args) });
      if ("value" in answer) return answer.value;
      throw new Error(`Error invoking remote method '${channel}': ${answer.error}`);
    },
    send(channel: string, ...args: unknown[]) {
      transport({ kind: "send", channel, args: structuredClone(args) });
    },
    on(channel: string, listener: Listener) {
      listeners.set(channel, [...(listeners.get(channel) ?? []), listener]);
      return ipcRenderer;
    },
    removeListener(channel: string, listener: Listener) {
      const rest = [...(listeners.get(channel) ?? [])];
      const index = rest.lastIndexOf(listener);
      if (index >= 0) rest.splice(index, 1);
      listeners.set(channel, rest);
      return ipcRenderer;
    },
  };

  /** As in the runtime, a listener that throws keeps the push from those behind it. */
  function receive(channel: string, args: unknown[]) {
    try {
      for (const listener of listeners.get(channel) ?? []) listener({ sender: ipcRenderer }, ...args);
    } catch (error) {
      reportError(error);
    }
  }

  return { ipcRenderer, receive };
}
