/*
 * Drives the chat store without the real screens: plain lists and buttons for a hand, and a global
 * chatPage for scripts. Both work on the same ChatStore, so what a script sends shows up in the
 * lists as well. A chat begins under a draft key and is found under its conversation's id later,
 * which is why the opened key is resolved before it is drawn. The global is set up first, then the
 * session is restored, and only then is anything drawn.
 */
import { useEffect, useState } from "react";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { signOutLocally } from "~/client/api/session/sign-out";
import { AuthSessionStore } from "~/client/base/session";
import { type HistoryItem, readHistoryPage, useConversations } from "~/client/features/chat/chat-api";
import {
  type ChatLocalMessage,
  resolveSessionKey,
  sessionOf,
  turnStatus,
} from "~/client/features/chat/chat-records";
import { ChatStore, draftOf, openDraftSession } from "~/client/features/chat/chat-store";
import { mergeChatHistory } from "~/client/features/chat/messages/merge-history";
import { showPage } from "../show-page";

/** The chats of this device as plain lists: what their turns do, before any screen. */
function Chats() {
  // The hash names the chat to open, so a reload comes back to the same one; without a hash a
  // draft is opened.
  const [opened, open] = useState(() => location.hash.slice(1) || openDraftSession());
  const { items } = useConversations();
  const sessionKey = ChatStore((state) => resolveSessionKey(state, opened));
  // Follows the key when a draft becomes a conversation, and replaces the address so that no step
  // is added to the browser's history.
  useEffect(() => history.replaceState(null, "", `#${sessionKey}`), [sessionKey]);
  return (
    <>
      <nav>
        <button type="button" onClick={() => open(openDraftSession({ isFresh: true }))}>
          New chat
        </button>
        {items.map(({ id, title }) => (
          <button key={id} type="button" onClick={() => open(id)}>
            {title ?? id}
          </button>
        ))}
      </nav>
      <Chat sessionKey={sessionKey} />
    </>
  );
}

function Chat({ sessionKey }: { sessionKey: string }) {
  const chat = ChatStore((state) => sessionOf(state, sessionKey));
  const { text } = ChatStore((state) => draftOf(state, sessionKey));
  // Taken without subscribing, as only the actions are wanted here and not the state's changes.
  const { send, stop, retry, discardMessage, approve, setDraftText } = ChatStore.getState();
  const { turn } = chat;
  return (
    <>
      <ul>
        {chat.messages.map(({ id, role, text, status, errorCode }) => (
          <li key={id}>
            {role}: {text} ({errorCode ?? status})
            {status === "failed" && (
              <>
                <button type="button" onClick={() => retry(sessionKey, id)}>
                  Retry
                </button>
                <button type="button" onClick={() => discardMessage(sessionKey, id)}>
                  Delete
                </button>
              </>
            )}
          </li>
        ))}
      </ul>
      <p role="status">{turnStatus(chat)}</p>
      <p data-testid="answer">{turn?.buffer}</p>
      {turn?.park?.pending.map((call) => (
        <fieldset key={call.toolCallId} disabled={turn.park?.submitting}>
          {call.toolName}
          <button type="button" onClick={() => approve(sessionKey, [{ call, isAllowed: true }])}>
            Approve
          </button>
          <button type="button" onClick={() => approve(sessionKey, [{ call, isAllowed: false }])}>
            Decline
          </button>
        </fieldset>
      ))}
      <form
        onSubmit={(event) => {
          event.preventDefault();
          send(sessionKey, text);
          setDraftText(sessionKey, "");
        }}
      >
        <input
          aria-label="Message"
          value={text}
          onChange={(event) => setDraftText(sessionKey, event.target.value)}
        />
        <button type="submit">Send</button>
        <button type="button" onClick={() => stop(sessionKey)}>
          Stop
        </button>
      </form>
    </>
  );
}

/** The whole chat, as a screen shows it. */
async function read(id: string): Promise<readonly ChatLocalMessage[]> {
  const history: HistoryItem[] = [];
  let cursor: string | undefined;
  do {
    const { items, next_cursor } = await readHistoryPage({ id, cursor });
    history.push(...items);
    // Turns an empty string or null into undefined, the one value that ends the loop.
    cursor = next_cursor || undefined;
  } while (cursor !== undefined);
  // Local messages are read after the last page, so that those which came in during the loading
  // are merged too.
  return mergeChatHistory(history, sessionOf(ChatStore.getState(), id).messages);
}

const page = {
  read,
  signOut: signOutLocally,
  isSignedIn: () => AuthSessionStore.getState().token !== null,
  /** Nothing is on its way, and nothing has failed. */
  isQuiet: () =>
    Object.values(ChatStore.getState().sessions).every(
      ({ turn, messages }) => !turn && messages.every(({ status }) => ["sent", "stopped"].includes(status)),
    ),
  /** Puts long chats on the device. */
  fill(chats: number): void {
    // 41 characters repeated 20 times make 820, so 100 messages hold 82,000 characters a chat, and
    // fill(10) puts in 820,000.
    const text = "The smoked oak is fitted on 12 November. ".repeat(20);
    const messages = Array.from(
      { length: 100 },
      (_, at): ChatLocalMessage => ({ id: `m${at}`, role: "user", text, at, status: "sent" }),
    );
    const sessions = Array.from({ length: chats }, (_, index) => [`full-${index}`, { messages }]);
    // Replaces the sessions as a whole: chats that were in the store before are gone from it,
    // while its other fields stay.
    ChatStore.setState({ sessions: Object.fromEntries(sessions) });
  },
  /** Begins a chat with a message. Resolves to its conversation. */
  begin(text: string): Promise<string> {
    const draftKey = openDraftSession({ isFresh: true });
    const opened = new Promise<string>((resolve) => {
      // Subscribed before the message is sent, so the moment in which the draft gets its
      // conversation can't be missed.
      ChatStore.subscribe(({ conversations }) => {
        if (conversations[draftKey]) resolve(conversations[draftKey]);
      });
    });
    ChatStore.getState().send(draftKey, text);
    return opened;
  },
  /** Does what a user would who looks at a chat: decides, tries again, or writes the next message. */
  lookAfter(id: string, next: string | undefined): { what: string; text: string } {
    const { send, retry, approve, ...state } = ChatStore.getState();
    const { messages, turn } = sessionOf(state, id);
    // Decisions come first, then failed messages, then new text, and a call does one of these at
    // most. A decision already being submitted isn't made again.
    if (turn?.park && !turn.park.submitting) {
      approve(
        id,
        turn.park.pending.map((call) => ({ call, isAllowed: true })),
      );
      return { what: "decided", text: "" };
    }
    const failed = messages.find(({ status }) => status === "failed");
    if (failed) {
      retry(id, failed.id);
      return { what: "retried", text: failed.text };
    }
    const waiting = messages.filter(({ status }) => status === "queued" || status === "sending");
    // With two messages waiting a third may still be sent; with three nothing is added, so the
    // queue can't grow without end.
    if (!next || waiting.length > 2) return { what: "nothing", text: "" };
    send(id, next);
    return { what: "sent", text: next };
  },
};
declare global {
  // Has to be var: let or const wouldn't make it a property of globalThis.
  var chatPage: typeof page;
}
globalThis.chatPage = page;

await restoreBrowserSession();
await showPage(<Chats />);
