import { create } from "zustand";
import type { OffLimitsTarget } from "../off-limits-api";

/** The ways to choose what becomes off-limits, in the order of the dialog's tabs. */
export const OFF_LIMITS_TABS = ["chat", "sender", "label"] as const;
export type OffLimitsTab = (typeof OFF_LIMITS_TABS)[number];

type OffLimitsRequest = { type: "confirm"; target: OffLimitsTarget } | { type: "add"; tab: OffLimitsTab };

interface OffLimitsDialogState {
  request: OffLimitsRequest | null;
  /** Stays while its dialog fades away. */
  lastTarget: OffLimitsTarget | null;
  open: (request: OffLimitsRequest) => void;
  close: () => void;
}

/** What menus ask for, whose dialogs stand above them. */
export const OffLimitsDialogStore = create<OffLimitsDialogState>()((set) => ({
  request: null,
  lastTarget: null,
  open: (request) => set(request.type === "confirm" ? { request, lastTarget: request.target } : { request }),
  close: () => set({ request: null }),
}));
