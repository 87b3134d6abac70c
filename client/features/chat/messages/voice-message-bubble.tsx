/*
 * Shows a spoken message of the user as a player for its recording, with the transcript folded
 * away below. The player gets its state from the playback hook by mediaId, while the transcript
 * comes in as a prop, so unfolding it only changes local state.
 */
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useVoicePlayback } from "~/client/shared/audio/use-voice-playback";
import { VoicePlayer } from "~/client/shared/audio/voice-player";
import { Button } from "~/client/ui/button";
import { Collapsible, CollapsibleContent, CollapsibleTrigger } from "~/client/ui/collapsible";
import { UserBubble } from "./user-bubble";

interface VoiceMessageBubbleProps {
  mediaId: string;
  transcript: string;
  queued: boolean;
}

/** What the user said, and on request in writing. */
export function VoiceMessageBubble({ mediaId, transcript, queued }: VoiceMessageBubbleProps) {
  const { t } = useTranslation("voice");
  // Closed at first. The same flag opens the fold and picks the wording of the button, so the two
  // can't disagree.
  const [isOpen, setOpen] = useState(false);
  return (
    <UserBubble queued={queued} className="w-88">
      <VoicePlayer playback={useVoicePlayback(mediaId)} />
      <Collapsible open={isOpen} onOpenChange={setOpen}>
        <CollapsibleTrigger asChild>
          <Button variant="link" size="sm" className="h-7 px-0 text-muted">
            {t(isOpen ? "hideTranscript" : "showTranscript")}
          </Button>
        </CollapsibleTrigger>
        <CollapsibleContent dir="auto" className="wrap-anywhere whitespace-pre-wrap pb-1">
          {transcript}
        </CollapsibleContent>
      </Collapsible>
    </UserBubble>
  );
}
