/*
 * Shows a recording as a player, with its transcript beneath once there is one. The transcript
 * isn't kept in the component: the mutation writes its answer into the query cache under a key of
 * chat and message, and a query that never fetches reads it from there. The button goes away as
 * soon as the cache holds a text, even an empty one.
 */
import { skipToken, useQuery } from "@tanstack/react-query";
import { Captions } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { queryClient } from "~/client/base/query-cache";
import { useTranslation } from "~/client/i18n/use-translation";
import { useAudioPlayback } from "~/client/shared/audio/use-audio-playback";
import { VoicePlayer } from "~/client/shared/audio/voice-player";
import { IconButton } from "~/client/ui/icon-button";
import { useTranscribeTelegramMessage } from "../messenger-api";
import { type MediaViewProps, type MessagePlace, useMessageMediaUrl } from "./message-file";

/** Something spoken or played, and on request what is said in it. */
export function VoiceNote({ media, fill: _, ...place }: MediaViewProps) {
  const { t } = useTranslation("messenger");
  const playback = useAudioPlayback(useMessageMediaUrl(place));
  // `undefined` means that no transcript is there yet, an empty string that nothing was said. The
  // checks below must keep the two apart.
  const { transcript, isPending, transcribe } = useVoiceTranscript(place);
  return (
    <div className="min-w-0 max-w-full pt-1">
      <div className="flex items-center gap-1">
        <VoicePlayer playback={playback} fallbackDuration={media.duration ?? 0} />
        {transcript === undefined && (
          <IconButton
            icon={Captions}
            label={t(isPending ? "media.transcribing" : "media.transcribe")}
            variant="ghost"
            size="icon-sm"
            busy={isPending}
            onClick={transcribe}
            className="text-muted"
          />
        )}
      </div>
      <p role="status" dir="auto" className="mt-1 max-w-80 whitespace-pre-wrap break-words empty:hidden">
        {isPending ? t("media.transcribing") : transcript === "" ? t("media.transcriptEmpty") : transcript}
      </p>
    </div>
  );
}

/** What is said in a recording, as soon as somebody has asked for it. It stays while the chat is at hand. */
function useVoiceTranscript(place: MessagePlace) {
  // `skipToken` keeps this query from fetching; it only watches the cache entry, so `setQueryData`
  // below renders the component again.
  const { data: transcript } = useQuery<string>({ queryKey: transcriptKey(place), queryFn: skipToken });
  const { mutate, isPending } = useTranscribeTelegramMessage({
    mutation: {
      onSuccess: ({ text }) => queryClient.setQueryData(transcriptKey(place), text),
      // A failure leaves the cache as it was, so the button stays and one can ask again.
      onError: (error) => showFailure(error),
    },
  });
  return { transcript, isPending, transcribe: () => mutate(place) };
}

/**
 * Reader and writer must share this key.
 */
const transcriptKey = ({ chatId, messageId }: MessagePlace) => ["transcript", chatId, messageId];
