import { createContext, useContext } from "react";
import { screenPaths } from "~/client/base/paths";

/** Where cards and chats are drawn: in the full application, or in the small one that a messenger shows. */
export interface Surface {
  /** Where a question to the assistant about a card leads. */
  askChatPath: string;
  /** The way from the small application to the full one; null in the full one itself. */
  fullApp: { href: (path: string) => string; open: (path: string) => void } | null;
  /** Whether the list of proposals has a head of its own, with its name and what can be done to all of it. */
  proposalSectionLabel: boolean;
}

export const SurfaceContext = createContext<Surface>({
  askChatPath: screenPaths.chat,
  fullApp: null,
  proposalSectionLabel: true,
});

export const useSurface = () => useContext(SurfaceContext);

/** The conversation that the small application shows. Its files are to be had in the full one alone. */
export const MiniAppConversationContext = createContext<string | null>(null);

export const useMiniAppConversation = () => useContext(MiniAppConversationContext);
