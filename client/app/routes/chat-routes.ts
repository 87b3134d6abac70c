import { createRoute } from "@tanstack/react-router";
import { z } from "zod";
import { screenPaths } from "~/client/shared/circle/screens";
import { AppRoute } from "./app-route";
import { lazyScreen } from "./lazy-screen";

/** Both addresses show one screen, which stays when a new chat gets its own. */
const ChatRoute = createRoute({
  getParentRoute: () => AppRoute,
  path: screenPaths.chat,
  // Another value begins another draft.
  validateSearch: z.object({ draft: z.unknown().optional() }),
  component: lazyScreen(
    ["chat", "voice"],
    async () => (await import("~/client/features/chat/chat-screen")).ChatScreen,
  ),
});

const NewChatRoute = createRoute({ getParentRoute: () => ChatRoute, path: "/" });
const ChatSessionRoute = createRoute({ getParentRoute: () => ChatRoute, path: "/$sessionId" });

export const chatBranch = ChatRoute.addChildren([NewChatRoute, ChatSessionRoute]);
