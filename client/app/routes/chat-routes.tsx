/*
 * Gives the chat one screen for two addresses, with and without a session id. The screen belongs
 * to the parent route and the children have no component, so moving between them keeps it mounted.
 */
import { createRoute } from "@tanstack/react-router";
import { z } from "zod";
import { screenPaths } from "~/client/base/paths";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

const DigestHint = lazyLayer(
  ["chat"],
  async () => (await import("~/client/features/feed/digest-hint")).DigestHint,
);

/** Both addresses show one screen, which stays when a new chat gets its own. */
const ChatRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.chat,
  // Another value begins another draft.
  validateSearch: z.object({ draft: z.unknown().optional() }),
  component: lazyScreen(["chat", "voice"], async () => {
    const { ChatScreen } = await import("~/client/features/chat/chat-screen");
    // The wrapper hands the hint in as an element, so the chat screen needn't import the feed. It
    // is made once per load, which keeps its identity stable between renders.
    return () => <ChatScreen newChatHint={<DigestHint isOptional />} />;
  }),
});

const NewChatRoute = createRoute({ getParentRoute: () => ChatRoute, path: "/" });
const ChatSessionRoute = createRoute({ getParentRoute: () => ChatRoute, path: "/$sessionId" });

export const chatBranch = ChatRoute.addChildren([NewChatRoute, ChatSessionRoute]);
