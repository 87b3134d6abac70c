/*
 * Turns a press into an offer for the recorder. The calendar is read when the button appears, so a
 * press waits only for the list of running applications; the two are then joined by meetingOffer
 * and proposed.
 */
import { Mic } from "lucide-react";
import { useState } from "react";
import { useCalendarEvents } from "~/client/features/calendar/calendar-api";
import { useTranslation } from "~/client/i18n/use-translation";
import { requirePlatformBridge } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import { Button } from "~/client/ui/button";
import { isRecorderFree } from "../recorder/phases";
import { useMeetingRecorder } from "../recorder/use-meeting-recorder";
import { MEETING_EVENT_LAG_MINUTES, meetingOffer, pickCalendarEventNow } from "./meeting-offer";

const lagMs = MEETING_EVENT_LAG_MINUTES * 60_000;

/** Offers notes of the call that the user is in, by their own calendar whatever circle is open. */
export function TakeNotesButton() {
  const { t } = useTranslation("meetings");
  const recorder = useMeetingRecorder();
  // Made once per mount: new dates in each render would change what the query asks for. Mounted at
  // 14:00, it spans 13:50 to 14:10.
  const [window] = useState(() => ({
    from: new Date(Date.now() - lagMs),
    to: new Date(Date.now() + lagMs),
  }));
  const { data: calendar } = useCalendarEvents(window, { request: { circle: "own" } });

  // A calendar that hasn't loaded counts as empty, so the offer is still made, only without an
  // event. A failure to list applications proposes nothing and goes to reportError.
  async function takeNotes() {
    const { apps } = await requirePlatformBridge().meetings.listApps();
    // The time is taken at the press, not from the window above.
    const event = pickCalendarEventNow(calendar?.items ?? [], new Date());
    recorder.propose(meetingOffer(event, apps, t("untitled")));
  }

  return (
    <Button
      size="sm"
      aria-disabled={!isRecorderFree(recorder)}
      onClick={() => void takeNotes().catch(reportError)}
    >
      <Mic aria-hidden />
      {t("takeNotes")}
    </Button>
  );
}
