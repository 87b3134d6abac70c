import { ipcRenderer } from "electron";
import {
  type CallAnswer,
  type CallRequest,
  channelContracts,
  type PushPayload,
  pushSchemas,
} from "~/desktop/shared/channel-contracts";
import type { InvokeChannel, ListenChannel, PushChannel } from "~/desktop/shared/ipc-contract";

/** Asks the main process. Every failure is a rejection; a malformed request is never sent. */
export async function call<C extends InvokeChannel>(
  channel: C,
  payload: CallRequest<C>,
): Promise<CallAnswer<C>> {
  const { request, response } = channelContracts[channel];
  return response.parse(await ipcRenderer.invoke(channel, request.parse(payload)));
}

/** Tells the main process something that has no answer. */
export function send<C extends ListenChannel>(channel: C, payload: CallRequest<C>) {
  ipcRenderer.send(channel, channelContracts[channel].request.parse(payload));
}

/**
 * Passes every push of a channel to a listener; returns the function that ends it. A listener that fails doesn't keep
 * the push from the others.
 */
export function subscribe<C extends PushChannel>(
  channel: C,
  listener: (payload: PushPayload<C>) => void | Promise<void>,
) {
  async function receive(_event: unknown, payload: unknown) {
    try {
      await listener(pushSchemas[channel].parse(payload));
    } catch (error) {
      reportError(error);
    }
  }
  ipcRenderer.on(channel, receive);
  return () => {
    ipcRenderer.removeListener(channel, receive);
  };
}
