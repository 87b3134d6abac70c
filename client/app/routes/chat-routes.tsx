import { createRoute } from "@tanstack/react-router";
import { lazy } from "react";
import { z } from "zod";
import { screenPaths } from "~/client/base/paths";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

/** The chat does without the hint where it can't be loaded. */
const DigestHint = lazy(() =>
  import("~/client/features/feed/digest-hint").then(
    ({ DigestHint }) => ({ default: DigestHint }),
    () => ({ default: () => null }),
  ),
);

/** Both addresses show one screen, which stays when a new chat gets its own. */
const ChatRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.chat,
  // Another value begins another draft.
  validateSearch: z.object({ draft: z.unknown().optional() }),
  component: lazyScreen(["chat", "voice"], async () => {
    const { ChatScreen } = await import("~/client/features/chat/chat-screen");
    return () => <ChatScreen newChatHint={<DigestHint />} />;
  }),
});

const NewChatRoute = createRoute({ getParentRoute: () => ChatRoute, path: "/" });
const ChatSessionRoute = createRoute({ getParentRoute: () => ChatRoute, path: "/$sessionId" });

export const chatBranch = ChatRoute.addChildren([NewChatRoute, ChatSessionRoute]);
