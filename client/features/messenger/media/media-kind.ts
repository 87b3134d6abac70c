import type { TextKey } from "~/client/i18n/catalogue";
import type { MessengerMedia } from "~/client/shared/chats/chats-api";

type Media = Pick<MessengerMedia, "kind" | "mime" | "filename">;

export const isAnimatedSticker = ({ kind, mime, filename }: Media): boolean =>
  kind === "sticker" && (mime === "application/x-tgsticker" || filename.endsWith(".tgs"));

export const isPlayableVideo = ({ mime }: Media): boolean => mime === "video/mp4" || mime === "video/webm";

export const isImageMessageMedia = ({ kind, mime }: Media): boolean =>
  kind === "photo" || mime.startsWith("image/");

export const isVoiceMedia = ({ kind, mime }: Media): boolean =>
  (kind === "voice" || kind === "audio") && mime.startsWith("audio/");

/** Plays at once and without end, as a moving picture. */
export const isLoopingMedia = ({ kind }: Media): boolean => kind === "sticker" || kind === "gif";

/** Stands in the chat by itself, without a bubble. */
export const isBareMedia = ({ kind }: Media): boolean =>
  kind === "sticker" || kind === "gif" || kind === "video_note";

/** What a file is called where it isn't shown, such as "Voice message". */
export const mediaKindKey = ({ kind }: Pick<Media, "kind">): TextKey => `messenger:media.${kind}`;
