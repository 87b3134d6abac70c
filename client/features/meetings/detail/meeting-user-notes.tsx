import { useEffect } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { keepTyped } from "~/client/shared/typed-values";
import { Button } from "~/client/ui/button";
import { singlePress } from "~/client/ui/stray-presses";
import { Textarea } from "~/client/ui/textarea";
import type { Meeting } from "../meetings-api";
import { MeetingSection } from "./meeting-section";
import type { MeetingActions } from "./use-meeting-actions";

/** Notes that aren't saved yet, by their meeting. */
const useTypedNotes = keepTyped<string>();

interface MeetingUserNotesProps {
  meeting: Meeting;
  actions: MeetingActions;
}

/** The user's own notes, from which the service can write its notes anew. */
export function MeetingUserNotes({ meeting, actions }: MeetingUserNotesProps) {
  const { t } = useTranslation("meetings");
  const { id, status, user_notes: saved } = meeting;
  const [typed, setTyped] = useTypedNotes(id);
  const text = typed ?? saved;
  const isDirty = text !== saved;
  useEffect(() => {
    // What is saved is no longer the editor's own: notes that come from elsewhere later may take its place.
    if (typed === saved) setTyped(undefined);
  });
  return (
    <MeetingSection title={t("detail.yourNotes")}>
      <Textarea
        aria-label={t("detail.yourNotes")}
        dir="auto"
        rows={5}
        value={text}
        onChange={({ target }) => setTyped(target.value)}
      />
      <div className="mt-3 flex flex-wrap gap-2">
        <Button
          variant="outline"
          size="sm"
          aria-disabled={!isDirty || actions.busy}
          onClick={singlePress(() => actions.saveNotes(text))}
        >
          {t("detail.saveNotes")}
        </Button>
        <Button
          size="sm"
          aria-disabled={isDirty || status === "processing" || actions.busy}
          onClick={singlePress(actions.rewrite)}
        >
          {t("detail.rewrite")}
        </Button>
      </div>
    </MeetingSection>
  );
}
