import { create } from "zustand";

/** What opens over any screen, from the sidebar, the top bar or a shortcut. */
type FrameDialog = "search" | "bug-report";

interface FrameDialogs {
  open: FrameDialog | null;
  show: (dialog: FrameDialog) => void;
  close: () => void;
}

/** Kept above the sidebar, whose controls come and go with the window's width. */
export const FrameDialogStore = create<FrameDialogs>()((set) => ({
  open: null,
  show: (open) => set({ open }),
  close: () => set({ open: null }),
}));
