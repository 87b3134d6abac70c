import { type IpcMainEvent, type IpcMainInvokeEvent, ipcMain, type WebContents } from "electron";
import { errorFields, log } from "~/desktop/main/observability/log";
import {
  type CallAnswer,
  type CallChannel,
  type CallRequest,
  channelContracts,
} from "~/desktop/shared/channel-contracts";
import type { InvokeChannel, ListenChannel } from "~/desktop/shared/ipc-contract";
import { assertSender } from "./sender-guard";

interface CallContext {
  /** The page that sent the call. */
  page: WebContents;
}

// biome-ignore lint/suspicious/noConfusingVoidType: where no answer is due, a handler may end with any call.
type HandlerAnswer<C extends CallChannel> = CallAnswer<C> extends undefined ? void : CallAnswer<C>;

/** The request as its schema gives it, from a page that may use the channel; otherwise throws. */
function readRequest<C extends CallChannel>(
  channel: C,
  event: IpcMainEvent | IpcMainInvokeEvent,
  payload: unknown,
): CallRequest<C> {
  const request = channelContracts[channel].request.parse(payload);
  assertSender(event, channel);
  return request;
}

/** Serves a channel whose page awaits an answer. Whatever fails makes the page's call fail. */
export function handle<C extends InvokeChannel>(
  channel: C,
  handler: (request: CallRequest<C>, context: CallContext) => HandlerAnswer<C> | Promise<HandlerAnswer<C>>,
) {
  ipcMain.handle(channel, async (event, payload: unknown) => {
    const answer = await handler(readRequest(channel, event, payload), { page: event.sender });
    return channelContracts[channel].response.parse(answer);
  });
}

/** Serves a channel without an answer; registering it again replaces the listener. */
export function listen<C extends ListenChannel>(
  channel: C,
  listener: (message: CallRequest<C>, context: CallContext) => void,
) {
  ipcMain.removeAllListeners(channel);
  ipcMain.on(channel, (event, payload: unknown) => {
    try {
      listener(readRequest(channel, event, payload), { page: event.sender });
    } catch (error) {
      log.warn(`malformed request on channel ${channel}`, errorFields(error));
    }
  });
}
