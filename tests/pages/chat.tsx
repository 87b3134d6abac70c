import { useEffect, useState } from "react";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { signOutLocally } from "~/client/api/session/sign-out";
import { readHistoryPage, useConversations } from "~/client/features/chat/chat-api";
import { resolveSessionKey, sessionOf, turnStatus } from "~/client/features/chat/chat-records";
import { ChatStore, draftOf, openDraftSession } from "~/client/features/chat/chat-store";
import { showPage } from "../show-page";

/** The chats of this device as plain lists: what their turns do, before any screen. */
function Chats() {
  const [opened, open] = useState(() => location.hash.slice(1) || openDraftSession());
  const { items } = useConversations();
  const sessionKey = ChatStore((state) => resolveSessionKey(state, opened));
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
      <Chat key={sessionKey} sessionKey={sessionKey} />
    </>
  );
}

function Chat({ sessionKey }: { sessionKey: string }) {
  const chat = ChatStore((state) => sessionOf(state, sessionKey));
  const { text } = ChatStore((state) => draftOf(state, sessionKey));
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
      {turn?.park?.pending.map(({ toolCallId, toolName }) => (
        <fieldset key={toolCallId} disabled={turn.park?.submitting}>
          {toolName}
          <button type="button" onClick={() => approve(sessionKey, { [toolCallId]: true })}>
            Approve
          </button>
          <button type="button" onClick={() => approve(sessionKey, { [toolCallId]: false })}>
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

const chatPage = {
  signOut: signOutLocally,
  readHistory: (id: string) => readHistoryPage({ id, cursor: undefined }),
};
declare global {
  var chats: typeof chatPage;
}
globalThis.chats = chatPage;

await restoreBrowserSession();
await showPage(<Chats />);
