import { deviceKeys } from "~/client/stores/device-storage";

export const chatRecordPrefix = "orvik-chat:";

export const isChatRecord = (key: string): boolean => key.startsWith(chatRecordPrefix);

/** Whether the device has anything of a chat, so that its store has something to take up. */
export const hasKeptChats = (): boolean => deviceKeys().some(isChatRecord);
