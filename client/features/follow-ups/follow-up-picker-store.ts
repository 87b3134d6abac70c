import { create } from "zustand";
import type { FollowUpKind, FollowUpTarget } from "./follow-ups-api";

export interface FollowUpQuestion {
  kind: FollowUpKind;
  target: FollowUpTarget;
  /** Runs once the timer is set. */
  onSet?: (() => void) | undefined;
}

interface FollowUpPickerState {
  /** What the user is asked a time for. */
  request: FollowUpQuestion | null;
  open: (request: FollowUpQuestion) => void;
  close: () => void;
}

/** Menus come and go with their rows, so that the dialog they open stands above them. */
export const FollowUpPickerStore = create<FollowUpPickerState>()((set) => ({
  request: null,
  open: (request) => set({ request }),
  close: () => set({ request: null }),
}));
