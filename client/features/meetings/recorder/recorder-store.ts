import { create } from "zustand";
import { idleRecorder, type RecorderEvent, type RecorderState, recorderAfter } from "./phases";

/** Where the page's one recorder stands. It lives as long as the page, and nothing of it is kept. */
export const RecorderStore = create<RecorderState>(() => idleRecorder);

/** Lets something happen to the recorder. Returns whether it could. */
export function happen(event: RecorderEvent): boolean {
  const before = RecorderStore.getState();
  RecorderStore.setState(recorderAfter(before, event), true);
  return RecorderStore.getState() !== before;
}
