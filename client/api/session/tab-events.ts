const channelName = "orvik.session";
const signedOutMessage = { type: "signed-out" } as const;

let channel: BroadcastChannel | null = null;

/** One channel a page, so that a page never hears itself. */
function sessionChannel(): BroadcastChannel {
  channel ??= new BroadcastChannel(channelName);
  return channel;
}

/** Tells the browser's other tabs that the user signed out. */
export function announceSignOut(): void {
  sessionChannel().postMessage(signedOutMessage);
}

interface SessionEventHandlers {
  signOutLocally: () => void;
  reload: () => void;
}

/** Follows the sign-out of another tab: the session goes first, then everything else that the page still holds. */
export function listenSessionEvents({ signOutLocally, reload }: SessionEventHandlers): () => void {
  const onMessage = ({ data }: MessageEvent<unknown>) => {
    if (!isSignedOutMessage(data)) return;
    signOutLocally();
    reload();
  };
  const events = sessionChannel();
  events.addEventListener("message", onMessage);
  return () => events.removeEventListener("message", onMessage);
}

function isSignedOutMessage(data: unknown): boolean {
  return typeof data === "object" && data !== null && "type" in data && data.type === signedOutMessage.type;
}
