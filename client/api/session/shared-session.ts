import { z } from "zod";
import { AuthSessionStore } from "~/client/base/session";
import { takeCookieTurn } from "../transport";

/*
 * All tabs of a browser share one session, but a page serves one user only: when another takes over, it begins anew.
 */

const newsSchema = z.object({ event: z.enum(["signed-in", "signed-out"]), accountId: z.string() });
type News = z.infer<typeof newsSchema>;

let channel: BroadcastChannel | null = null;

/** One channel a page, so that a page never hears itself. */
function sessionChannel(): BroadcastChannel {
  channel ??= new BroadcastChannel("orvik.session");
  return channel;
}

export function tellOtherTabs(news: News): void {
  sessionChannel().postMessage(news);
}

interface SessionEventHandlers {
  /** The page's user has signed out elsewhere. */
  onLeft: () => void;
  /** The page's session had ended, and its user has signed in again elsewhere. */
  onReturned: () => void;
}

/** Follows what happens to the session in other tabs. */
export function listenSessionEvents({ onLeft, onReturned }: SessionEventHandlers): () => void {
  const onMessage = ({ data }: MessageEvent<unknown>) => {
    const news = newsSchema.safeParse(data).data;
    const { accountId, token, leave } = AuthSessionStore.getState();
    if (!news || accountId === null) return;
    const isOwn = news.accountId === accountId;
    if (news.event === "signed-out") {
      if (!isOwn) return;
      leave();
      onLeft();
    } else if (!isOwn) void beginAnew();
    else if (token === null) onReturned();
  };
  const events = sessionChannel();
  events.addEventListener("message", onMessage);
  return () => events.removeEventListener("message", onMessage);
}

/** Loads the page anew, at nobody's address. What waits for this never goes on. */
export async function beginAnew(prepare?: () => void): Promise<never> {
  await takeCookieTurn(() => {
    AuthSessionStore.getState().leave();
    prepare?.();
    location.replace("/");
  });
  return new Promise(() => undefined);
}
