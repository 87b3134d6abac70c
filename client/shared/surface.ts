import { createContext, useContext } from "react";

/** Where cards and chats are drawn: in the full application, or in the small one that a messenger shows. */
export interface Surface {
  /** Where a question to the assistant about a card leads. */
  askChatPath: string;
  /** The way from the small application to the full one; null in the full one itself. */
  fullApp: { href: (path: string) => string; open: (path: string) => void } | null;
  /** Whether the list of proposals names itself. */
  proposalSectionLabel: boolean;
}

export const SurfaceContext = createContext<Surface>({
  askChatPath: "/chat",
  fullApp: null,
  proposalSectionLabel: true,
});

export const useSurface = () => useContext(SurfaceContext);
