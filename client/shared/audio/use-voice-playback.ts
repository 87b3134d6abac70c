import { useMediaObjectUrl } from "~/client/api/media-object-url";
import { useAudioPlayback } from "./use-audio-playback";

/** Plays a recording that the service keeps. */
export const useVoicePlayback = (mediaId: string) => useAudioPlayback(useMediaObjectUrl(mediaId));
