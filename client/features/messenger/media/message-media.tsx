import type { MessengerMedia, MessengerMessage } from "~/client/shared/chats/chats-api";
import { AnimatedSticker } from "./animated-sticker";
import { FileChip } from "./file-chip";
import { isAnimatedSticker, isImageMessageMedia, isPlayableVideo, isVoiceMedia } from "./media-kind";
import { MessageImage } from "./message-image";
import { MessageVideo } from "./message-video";
import { VideoNote } from "./video-note";
import { VoiceNote } from "./voice-note";

interface MessageMediaProps {
  chatId: string;
  message: Pick<MessengerMessage, "id" | "media">;
  /** Covers the cell that it stands in, as in an album. */
  fill?: boolean;
}

/** The picture, film, recording or file of a message, each as what it is. */
export function MessageMedia({ chatId, message: { id, media }, fill = false }: MessageMediaProps) {
  if (!media) return null;
  const View = viewOf(media);
  return <View chatId={chatId} messageId={id} media={media} fill={fill} />;
}

function viewOf(media: MessengerMedia) {
  if (isAnimatedSticker(media)) return AnimatedSticker;
  if (media.kind === "video_note" && isPlayableVideo(media)) return VideoNote;
  if (isImageMessageMedia(media)) return MessageImage;
  if (isPlayableVideo(media)) return MessageVideo;
  return isVoiceMedia(media) ? VoiceNote : FileChip;
}
