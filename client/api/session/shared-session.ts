import { z } from "zod";
import { AuthSessionStore } from "~/client/stores/session";
import { takeCookieTurn } from "../transport";

/*
 * All tabs of a browser share one session, but a page serves one user only: when the session is another's, or
 * nobody's any more, the page begins anew.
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

/** Follows the other tabs. A page whose own session had ended is told when its user signs in again there. */
export function listenSessionEvents(onReturn: () => void): () => void {
  const onMessage = ({ data }: MessageEvent<unknown>) => {
    const news = newsSchema.safeParse(data).data;
    const { accountId, token } = AuthSessionStore.getState();
    if (!news || accountId === null) return;
    const isOwn = news.accountId === accountId;
    const isSignedIn = news.event === "signed-in";
    if (isOwn !== isSignedIn) void leavePage();
    else if (isOwn && token === null) onReturn();
  };
  const events = sessionChannel();
  events.addEventListener("message", onMessage);
  return () => events.removeEventListener("message", onMessage);
}

/** The page's user has left. Their session goes first, then everything else that the page still holds. */
export function leavePage(): Promise<never> {
  AuthSessionStore.getState().leave();
  return beginAnew();
}

/** Loads the page anew, at nobody's address. What waits for this never goes on. */
export async function beginAnew(): Promise<never> {
  await takeCookieTurn(() => location.replace("/"));
  return new Promise(() => undefined);
}
