import { create } from "zustand";
import { onUserLeft } from "~/client/base/session";

interface TelegramBotPromptState {
  open: boolean;
  show: () => void;
  hide: () => void;
}

/** Whether the user is asked to add ORVIK's bot, which is worth most right after Telegram was connected. */
export const TelegramBotPromptStore = create<TelegramBotPromptState>()((set) => ({
  open: false,
  show: () => set({ open: true }),
  hide: () => set({ open: false }),
}));

onUserLeft(TelegramBotPromptStore.getState().hide);
